namespace Skirmora.ConquerObjects;

/// <summary>
/// A stone whose runes light up for the army that stands there long enough. It gives no prize, but some quests count how often the player
/// conquers one.
/// </summary>
public sealed class RuneStone(Sprite sprite) : ConquerObject
{
    static readonly Picture Lit = Pictures.Find(Signs.RuneStone), Dark = Pictures.Find("rune-stone/off");

    public override Type ObjectType => Type.RuneStone;
    public override float TimeToConquer => Balancing.Instance.ConquerTimeRuneStone;
    public override float TimeCoolDown => Balancing.Instance.CoolDownRuneStone;

    protected override void UseObjectEffect()
    {
        if (IsOwnersPeer)
            WonPrize.Show(Signs.RuneStone, 0, Object.Position);
    }

    protected override void ShowState() => sprite.Picture = ConquerState == ConquerState.CoolDown ? Lit : Dark;
}

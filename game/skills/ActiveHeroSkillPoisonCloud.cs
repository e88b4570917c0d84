namespace Skirmora.ActiveSkills;

/// <summary>Boatongo's army leaves clouds of poison behind it.</summary>
public sealed class ActiveHeroSkillPoisonCloud(ActiveSkillData card) : ActiveSkill(card)
{
    const int StarsForMore = 3;

    /// <summary>How many clouds of the last use this peer has seen, and when the last one was dropped.</summary>
    int clouds;
    double lastCloudAt = double.NegativeInfinity;

    /// <summary>How many clouds this peer's army still has to drop.</summary>
    int left;

    /// <summary>Raised with the id of an army that has dropped a cloud.</summary>
    public static Signal<int> OnHeroVoodooPoisonCloudDropped { get; } = new();

    Action DropNext => field ??= DropCloud;

    int Amount =>
        (int)(Balancing.Instance.HeroPoisonCloudSpawnAmount * (Card.Stars == StarsForMore ? Balancing.Instance.HeroPoisonCloudSpawnAmountMultiplier : 1));

    /// <summary>
    /// Whether more clouds of the last use are due. An army that has fallen drops none, so nobody waits for them longer than twice their time.
    /// </summary>
    bool IsDropping => clouds < Amount && Multiplayer.SaidAt < lastCloudAt + 2 * Balancing.Instance.HeroPoisonCloudSpawnFrequency;

    /// <summary>The properties of this army's clouds.</summary>
    public PoisonCloudZone.Record GetCloud()
    {
        var factors = Army.SwarmUpgrades;
        return new(
            (int)(Card.Damage * factors.PoisonDamage), Card.Duration * factors.PoisonLifeTime, Card.Optional * factors.PoisonSize,
            Balancing.Instance.HeroPoisonCloudTimeTillActive, Army.GetGroupID());
    }

    /// <summary>Whether another cloud can be honest.</summary>
    public bool MayDrop => IsDropping || !IsTooEarly;

    /// <summary>A potion can end the cool-down before the last cloud was dropped.</summary>
    public override bool CanUseSkill() => base.CanUseSkill() && !IsDropping;

    /// <summary>Every peer has seen one of the clouds.</summary>
    public void NoteCloud()
    {
        if (!IsDropping)
        {
            clouds = 0;
            NoteUse();
        }
        clouds++;
        lastCloudAt = Multiplayer.SaidAt;
    }

    /// <summary>The cool-down begins with the first cloud.</summary>
    protected override void Use(Vector3? target)
    {
        left = Amount;
        DropCloud();
    }

    /// <summary>The golden goat doesn't attack, and after the round there is nobody to attack.</summary>
    bool MayGoOn => Army.IsAlive() && !Army.IsGoldenGoat && Multiplayer.Client.Room.IsJoined;

    void DropCloud()
    {
        if (left-- <= 0 || !MayGoOn)
            return;
        var cloud = GetCloud();
        UnitCreator.Instance?.CreatePoisonCloudZone(
            Army.GetBombDropPointBehindSwarms(), cloud.Damage, cloud.LifeTime, cloud.Radius, cloud.TimeToActivate, cloud.ArmyId);
        OnHeroVoodooPoisonCloudDropped.Raise(Army.GetGroupID());
        After(Balancing.Instance.HeroPoisonCloudSpawnFrequency, DropNext);
    }
}

namespace Skirmora.Quillfen.Sound;

/// <summary>Plays an army's steps, and the reply of the player's army to an order to move.</summary>
public sealed class ArmyMovementAudio : Component, IFrame
{
    static readonly SoundId[] ArmyTapSounds = [SoundId.VikingTap01, SoundId.VikingTap02, SoundId.VikingTap03, SoundId.VikingTap04];

    SwarmGroupController army = null!;
    MarchSound? march;
    double lastArmyMovementResponseTime = double.NegativeInfinity;

    protected override void Created()
    {
        army = Object.Get<SwarmGroupController>()!;
        if (AudioLocator.GetAudio().CreateLoop(SoundId.Running) is { } steps)
            march = new(army, steps);
    }

    protected override void Activated() => Hear(SwarmGroupController.OnNewSwarmGroupMoveOrder, HandleOnNewSwarmGroupMoveOrder);

    protected override void Deactivated() => march?.Stop();

    public void Frame() => march?.Frame(Time.Delta);

    void HandleOnNewSwarmGroupMoveOrder(int groupId, Vector3 targetPosition)
    {
        if (groupId != army.GetGroupID() || army != SwarmGroupController.Instance
            || Time.Now < lastArmyMovementResponseTime + Balancing.Instance.MinTimeBetweenArmyResponseSounds)
            return;
        lastArmyMovementResponseTime = Time.Now;
        if (Dice.Effects.Chance(0.5f))
            AudioLocator.GetAudio().PlaySound(Dice.Effects.Pick(ArmyTapSounds));
        else
            Player.Instance?.GetNationHeroByID(army.HeroId)?.PlayHeroMoveOrderSound();
    }
}

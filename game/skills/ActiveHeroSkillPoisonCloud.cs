namespace Skirmora.ActiveSkills;

/// <summary>Boatongo's army leaves clouds of poison behind.</summary>
public sealed class ActiveHeroSkillPoisonCloud(ActiveSkillData card) : ActiveSkill(card)
{
    const int StarsForMore = 3;

    /// <summary>How many clouds this peer has counted since the skill was last used, and when the latest one was dropped.</summary>
    int clouds;
    double lastCloudAt = double.NegativeInfinity;

    /// <summary>How many clouds are still to be dropped. Only used on the peer that runs the army.</summary>
    int left;

    /// <summary>Raised with the id of an army that has dropped a cloud.</summary>
    public static Signal<int> OnHeroVoodooPoisonCloudDropped { get; } = new();

    Action DropNext => field ??= DropCloud;

    int Amount =>
        (int)(Balancing.Instance.HeroPoisonCloudSpawnAmount * (Card.Stars == StarsForMore ? Balancing.Instance.HeroPoisonCloudSpawnAmountMultiplier : 1));

    /// <summary>
    /// Whether the army is still dropping clouds from the last use of the skill. If no cloud follows within twice the usual interval, the army has
    /// probably died.
    /// </summary>
    bool IsDropping => clouds < Amount && Multiplayer.SaidAt < lastCloudAt + 2 * Balancing.Instance.HeroPoisonCloudSpawnFrequency;

    /// <summary>The values with which this army's clouds are created.</summary>
    public PoisonCloudZone.Record GetCloud()
    {
        var factors = Army.SwarmUpgrades;
        return new(
            (int)(Card.Damage * factors.PoisonDamage), Card.Duration * factors.PoisonLifeTime, Card.Optional * factors.PoisonSize,
            Balancing.Instance.HeroPoisonCloudTimeTillActive, Army.GetGroupID());
    }

    /// <summary>Whether the army is allowed to drop another cloud now. Peers ignore clouds that aren't allowed.</summary>
    public bool MayDrop => IsDropping || !IsTooEarly;

    /// <summary>False while clouds are still being dropped, even if a potion has ended the cool-down.</summary>
    public override bool CanUseSkill() => base.CanUseSkill() && !IsDropping;

    /// <summary>Counts a cloud, on every peer. The first one starts the cool-down.</summary>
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

    /// <summary>Drops the first cloud, which also starts the cool-down.</summary>
    protected override void Use(Vector3? target)
    {
        left = Amount;
        DropCloud();
    }

    /// <summary>Whether this peer drops more clouds: not for the golden goat, nor after leaving the room or handing the bots to a new master.</summary>
    bool MayGoOn => Army.IsOwner() && Army.IsAlive() && !Army.IsGoldenGoat && Multiplayer.Client.Room.IsJoined;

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

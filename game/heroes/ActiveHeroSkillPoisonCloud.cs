namespace Skirmora.ActiveSkills;

/// <summary>Boatongo's army leaves clouds of poison behind it.</summary>
public sealed class ActiveHeroSkillPoisonCloud(ActiveSkillData card) : ActiveSkill(card)
{
    const int StarsForMore = 3;

    /// <summary>Clouds of the last use that this peer has seen.</summary>
    int clouds;

    /// <summary>The army with that id has dropped a cloud.</summary>
    public static Signal<int> OnHeroVoodooPoisonCloudDropped { get; } = new();

    int Amount =>
        (int)(Balancing.Instance.HeroPoisonCloudSpawnAmount * (Card.Stars == StarsForMore ? Balancing.Instance.HeroPoisonCloudSpawnAmountMultiplier : 1));

    /// <summary>What a cloud of this army is like.</summary>
    public PoisonCloudZone.Record GetCloud()
    {
        var factors = Army.SwarmUpgrades;
        return new(
            (int)(Card.Damage * factors.PoisonDamage), Card.Duration * factors.PoisonLifeTime, Card.Optional * factors.PoisonSize,
            Balancing.Instance.HeroPoisonCloudTimeTillActive, Army.GetGroupID());
    }

    /// <summary>Whether another cloud can be honest.</summary>
    public bool MayDrop => !IsTooEarly || clouds < Amount;

    /// <summary>Every peer has seen one of the clouds.</summary>
    public void NoteCloud(float age)
    {
        clouds = SkillState == ActiveSkillState.CoolDown && clouds < Amount ? clouds + 1 : 1;
        NoteUse(age);
    }

    protected override void Use(Vector3? target)
    {
        clouds = 0;
        StartCoolDown();
        Run(DropClouds());
    }

    IEnumerator<Wait> DropClouds()
    {
        for (var left = Amount; left > 0 && Army.IsAlive(); left--)
        {
            var cloud = GetCloud();
            UnitCreator.Instance?.CreatePoisonCloudZone(
                Army.GetBombDropPointBehindSwarms(), cloud.Damage, cloud.LifeTime, cloud.Radius, cloud.TimeToActivate, cloud.ArmyId);
            OnHeroVoodooPoisonCloudDropped.Raise(Army.GetGroupID());
            yield return Wait.Seconds(Balancing.Instance.HeroPoisonCloudSpawnFrequency);
        }
    }
}

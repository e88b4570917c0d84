namespace Skirmora.SwarmLogic;

/// <summary>A cloud of poison that an army leaves behind. Every second it kills some soldiers of each enemy inside.</summary>
public sealed class PoisonCloudZone(Particles cloud, Ring mark) : AttackZone
{
    public const string Name = "PoisonCloudZone";

    const float Interval = 1, SecondsToFade = 2;

    static readonly Action<PoisonCloudZone> PoisonAll = static cloud => cloud.Poison();

    /// <summary>How long the cloud lasts, and how old it will be at its next hit, in seconds.</summary>
    float lifeTime, age;

    /// <summary>The values that the cloud is created with.</summary>
    /// <param name="LifeTime">Seconds until the cloud ends.</param>
    /// <param name="TimeToActivate">Seconds until the cloud first kills soldiers.</param>
    public readonly record struct Record(int Damage, float LifeTime, float Radius, float TimeToActivate, int ArmyId)
    {
        public ReadOnlySpan<Value> Write() => LendRow(Damage, LifeTime, Radius, TimeToActivate, ArmyId);

        public static Record? Read(SharedObject made) =>
            made.Values is [var damage, var life, var radius, var start, var army]
            && damage.TryGet(out int soldiers) && life.TryGet(out float end) && radius.TryGet(out float units)
            && start.TryGet(out float begin) && army.TryGet(out int armyId)
                ? new(soldiers, end, units, begin, armyId)
                : null;
    }

    /// <summary>The greatest distance from its army at which a cloud can be dropped, in units.</summary>
    const float LongestDrop = 70;

    /// <summary>
    /// Whether a peer may create this cloud: only near its own army, no more clouds than one use creates, and no stronger than its card allows.
    /// </summary>
    public static bool IsHonest(SharedObject made)
    {
        if (Record.Read(made) is not { } cloud || made.Attacker(cloud.ArmyId) is not { } army
            || army.HeroSkill is not ActiveHeroSkillPoisonCloud { MayDrop: true } skill)
            return false;
        var honest = skill.GetCloud();
        return cloud.Damage >= 0 && cloud.Damage <= honest.Damage && cloud.Radius > 0 && cloud.Radius <= honest.Radius
            && cloud.LifeTime > 0 && cloud.LifeTime <= honest.LifeTime
            && cloud.TimeToActivate >= honest.TimeToActivate && cloud.TimeToActivate < 60
            && made.IsNear(army, LongestDrop);
    }

    protected override void Begin()
    {
        if (Record.Read(Shared) is not { } record)
            return;
        (Damage, ArmyId) = (record.Damage, record.ArmyId);
        Object.LocalScale = new(record.Radius);
        (mark.Color, mark.Fill) = (ArmyColor, Color.Of(0x7A3FB0).WithAlpha(0.3f));
        (Army?.HeroSkill as ActiveHeroSkillPoisonCloud)?.NoteCloud();
        (lifeTime, age) = (record.LifeTime, Math.Max(Age, record.TimeToActivate));
        AfterStart(record.TimeToActivate, PoisonAll);
    }

    protected override void Enter(SwarmController swarm)
    {
        if (swarm.GetGroupId() != ArmyId)
            base.Enter(swarm);
    }

    protected override void Touch(BombImpactZone bomb)
    {
    }

    void Poison()
    {
        if (age < lifeTime)
        {
            HitTargets(HitByType.PoisonCloud);
            age += Interval;
            After(Interval, PoisonAll);
            return;
        }
        cloud.StopEmitting();
        mark.IsEnabled = false;
        After(SecondsToFade, static (PoisonCloudZone cloud) => cloud.End());
    }
}

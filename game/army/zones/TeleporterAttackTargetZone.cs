namespace Skirmora.SwarmLogic;

/// <summary>The area around an army that has landed after a leap. Enemies who don't leave it in time are hit.</summary>
public sealed class TeleporterAttackTargetZone(Ring mark, Ring countdown) : HeroStrikeZone(mark, countdown)
{
    public const string Name = "TeleporterAttackTargetZone";

    /// <summary>Whether a peer may create this attack: only for its own army, once per leap, and no stronger than its card allows.</summary>
    public static bool IsHonest(SharedObject made) =>
        Record.Read(made) is { } zone && made.Attacker(zone.ArmyId) is { } army
        && army.HeroSkill is ActiveHeroSkillTeleport { StrikePoint: { } point } skill
        && zone.IsWithin(skill.GetActiveSkillData().Damage, Balancing.Instance.HeroTeleporterAttackRadius, ActiveHeroSkillTeleport.Delay)
        && Vector3.Distance(made.Position, point) < 1;

    protected override void Begin()
    {
        base.Begin();
        if (Army?.HeroSkill is ActiveHeroSkillTeleport skill)
            skill.StrikePoint = null;
    }

    protected override void Enter(SwarmController swarm)
    {
        if (swarm.GetGroupId() != ArmyId)
            base.Enter(swarm);
    }

    protected override void Strike()
    {
        HitTargets(HitByType.Landing);
        SetOffBombs();
        End();
    }
}

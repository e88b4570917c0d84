using PoolType = Skirmora.BoidPool.PoolType;

namespace Skirmora.ActiveSkills;

/// <summary>Gives each swarm of an army a dragon, which breathes fire in the direction that the swarm is going.</summary>
public sealed class ActiveSkillDragon(ActiveSkillData card) : ActiveSkill(card)
{
    /// <summary>Above the soldiers' heads.</summary>
    const float Height = 7;

    /// <summary>How many fireballs the last use has made: one for each swarm.</summary>
    int fireballs;

    /// <summary>Whether another fireball can be honest.</summary>
    public bool MayBreatheFire => !IsTooEarly || fireballs < Balancing.Instance.MaxSplitAmount;

    /// <summary>Every peer has seen one of the dragons breathe fire.</summary>
    public void NoteFire()
    {
        fireballs = IsTooEarly ? fireballs + 1 : 1;
        NoteUse();
    }

    protected override void Use(Vector3? target)
    {
        foreach (var swarm in Army.GetSwarms())
            BreatheFire(swarm);
        StartCoolDown();
        ReduceSkillHealth();
    }

    void BreatheFire(SwarmController swarm)
    {
        var heading = swarm.GetSwarmDirection();
        // A swarm that hasn't walked yet faces the middle of the field.
        if (heading == Vector3.Zero)
            heading = (-swarm.GetSwarmPosition()).Direction();
        if (heading == Vector3.Zero)
            heading = Vector3.UnitZ;
        var mouth = swarm.GetSpecialBoidPosition(PoolType.Dragon) with { Y = Height };
        UnitCreator.Instance?.CreateDragonAttackTargetZone(mouth, heading, Card.Damage, Card.Speed, Army.GetGroupID());
        swarm.SetAnimationToBoids(SwarmController.SwarmAnimation.Fire, heading);
    }
}

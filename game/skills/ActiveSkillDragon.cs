using PoolType = Skirmora.BoidPool.PoolType;

namespace Skirmora.ActiveSkills;

/// <summary>Gives each swarm of an army a dragon, which breathes fire in the swarm's direction.</summary>
public sealed class ActiveSkillDragon(ActiveSkillData card) : ActiveSkill(card)
{
    /// <summary>The height of the dragon's mouth, in units.</summary>
    const float Height = 7;

    /// <summary>How many fireballs this peer has counted since the skill was last used. Each swarm shoots one.</summary>
    int fireballs;

    /// <summary>Whether the army is allowed to shoot another fireball now. Peers ignore fireballs that aren't allowed.</summary>
    public bool MayBreatheFire => !IsTooEarly || fireballs < Balancing.Instance.MaxSplitAmount;

    /// <summary>Counts a fireball, on every peer.</summary>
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
        // A swarm that hasn't walked yet faces the centre of the field.
        if (heading == Vector3.Zero)
            heading = (-swarm.GetSwarmPosition()).Direction();
        if (heading == Vector3.Zero)
            heading = Vector3.UnitZ;
        var mouth = swarm.GetSpecialBoidPosition(PoolType.Dragon) with { Y = Height };
        UnitCreator.Instance?.CreateDragonAttackTargetZone(mouth, heading, Card.Damage, Card.Speed, Army.GetGroupID());
        swarm.SetAnimationToBoids(SwarmController.SwarmAnimation.Fire, heading);
    }
}

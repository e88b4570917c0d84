namespace Skirmora.SwarmLogic;

/// <summary>All that those know of a swarm who draw it. They can look at it, but not change it.</summary>
public interface IDrawnSwarm
{
    Vector3 GetSwarmPosition();
    Vector3 SwarmDirection { get; }

    /// <summary>Degrees. The swarm turns to its direction bit by bit.</summary>
    float FacingAngle { get; }
    float SwarmSpeedPerSecond { get; }
    bool SwarmAtTarget { get; }
    SwarmState CurrentSwarmState { get; }

    float GetRadius();
    int GetSwarmStrength();
    int BoidCount { get; }

    /// <summary>The same with those who have joined, but whom the master hasn't counted yet.</summary>
    int ExpectedBoidCount { get; }

    bool IsOwnPlayerSwarm { get; }
    bool IsHiddenInTrees { get; }
    bool IsGoldenGoat { get; }

    /// <summary>The army can split now, and its swarms have room again.</summary>
    bool MaySplit { get; }
    bool HasHero { get; }

    // What the swarm has from its army.
    Color ArmyColor { get; }
    Figure SoldierFigure { get; }
    BoidPool.PoolType? HeroKind { get; }
    bool HasCompanion(BoidPool.PoolType kind);

    /// <summary>The army has the skill for it.</summary>
    bool CanSplit { get; }

    /// <summary>The army can use that skill now.</summary>
    bool IsReadyFor(ActiveSkillType skill);

    /// <summary>Of the army's card for that skill; 0 when it can't use it.</summary>
    int StarsOf(ActiveSkillType skill);

    /// <summary>Of the bubbles around those who have drunk a potion; none without one.</summary>
    Color? PotionColor { get; }

    /// <summary>Blows that it will take without a loss.</summary>
    int ShieldCount { get; }

    /// <summary>A power star lets it win every fight.</summary>
    bool IsShining { get; }

    /// <summary>The effect of what its hero does to it now; none while he does nothing.</summary>
    FXPool.PoolType? HeroAura { get; }

    /// <summary>Free soldiers come to it from afar.</summary>
    bool IsMagnetic { get; }
}

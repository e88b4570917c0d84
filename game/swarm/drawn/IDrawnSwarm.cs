namespace Skirmora.SwarmLogic;

/// <summary>Everything that drawing code knows about a swarm. It can look at it, but not change it.</summary>
public interface IDrawnSwarm
{
    Vector3 GetSwarmPosition();
    Vector3 SwarmDirection { get; }

    /// <summary>In degrees. The swarm turns towards its direction little by little.</summary>
    float FacingAngle { get; }
    float SwarmSpeedPerSecond { get; }
    bool SwarmAtTarget { get; }
    SwarmState CurrentSwarmState { get; }

    float GetRadius();
    int GetSwarmStrength();
    int BoidCount { get; }

    /// <summary>The same, including soldiers who have joined but aren't in the master's count yet.</summary>
    int ExpectedBoidCount { get; }

    bool IsOwnPlayerSwarm { get; }
    bool IsHiddenInTrees { get; }
    bool IsGoldenGoat { get; }

    /// <summary>Whether the army can split now, so that its swarms have room again.</summary>
    bool MaySplit { get; }
    bool HasHero { get; }

    // Properties of its army.
    Color ArmyColor { get; }
    Figure SoldierFigure { get; }
    BoidPool.PoolType? HeroKind { get; }
    bool HasCompanion(BoidPool.PoolType kind);

    /// <summary>Whether the army has the skill to split.</summary>
    bool CanSplit { get; }

    /// <summary>Whether the army can use this skill now.</summary>
    bool IsReadyFor(ActiveSkillType skill);

    /// <summary>The stars of the army's card for this skill; 0 if it can't use it.</summary>
    int StarsOf(ActiveSkillType skill);

    /// <summary>The colour of the bubbles around an army that has drunk a potion; null without one.</summary>
    Color? PotionColor { get; }

    /// <summary>How many blows it will take without a loss.</summary>
    int ShieldCount { get; }

    /// <summary>Whether a power star makes it win every fight.</summary>
    bool IsShining { get; }

    /// <summary>The effect of its hero's skill on it; null while there is none.</summary>
    FXPool.PoolType? HeroAura { get; }

    /// <summary>Whether free soldiers come to it from afar.</summary>
    bool IsMagnetic { get; }
}

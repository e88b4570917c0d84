namespace Skirmora.SwarmLogic;

/// <summary>A read-only view of a swarm for the code that draws it.</summary>
public interface IDrawnSwarm
{
    Vector3 GetSwarmPosition();
    Vector3 SwarmDirection { get; }

    /// <summary>The angle that the swarm is facing, in degrees. It turns towards its direction gradually.</summary>
    float FacingAngle { get; }
    float SwarmSpeedPerSecond { get; }
    bool SwarmAtTarget { get; }
    SwarmState CurrentSwarmState { get; }

    float GetRadius();
    int GetSwarmStrength();
    int BoidCount { get; }

    /// <summary>The number of soldiers, including those who have joined but aren't in the master's count yet.</summary>
    int ExpectedBoidCount { get; }

    bool IsOwnPlayerSwarm { get; }
    bool IsHiddenInTrees { get; }
    bool IsGoldenGoat { get; }

    /// <summary>Whether the army has swarms that it could split to make room for more soldiers.</summary>
    bool MaySplit { get; }
    bool HasHero { get; }

    // Properties of the swarm's army.
    Color ArmyColor { get; }
    Figure SoldierFigure { get; }
    BoidPool.PoolType? HeroKind { get; }
    bool HasCompanion(BoidPool.PoolType kind);

    /// <summary>Whether the army has the split skill.</summary>
    bool CanSplit { get; }

    /// <summary>Whether the army can use this skill now.</summary>
    bool IsReadyFor(ActiveSkillType skill);

    /// <summary>The stars of the army's card for this skill; 0 if the army can't use the skill.</summary>
    int StarsOf(ActiveSkillType skill);

    /// <summary>The colour of the bubbles around an army that has drunk a potion; null if there is no potion.</summary>
    Color? PotionColor { get; }

    /// <summary>How many more hits the swarm's shields will absorb.</summary>
    int ShieldCount { get; }

    /// <summary>Whether the swarm has an active power star, and so wins every fight.</summary>
    bool IsShining { get; }

    /// <summary>How many seconds the power star and the hero's shield will still protect the swarm.</summary>
    float StarTimeLeft { get; }
    float ShieldTimeLeft { get; }

    /// <summary>The visible effect of the hero's skill on the swarm; null if there is none.</summary>
    FXPool.PoolType? HeroAura { get; }

    /// <summary>Whether the swarm has a magnet, which attracts free soldiers from farther away.</summary>
    bool IsMagnetic { get; }
}

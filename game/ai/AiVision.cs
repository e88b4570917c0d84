using Skirmora.Environments;
using Skirmora.SwarmLogic;

namespace Skirmora;

/// <summary>A bot's eyes and what it remembers of enemies.</summary>
public sealed class AiVision : Component
{
    public enum AiStatus
    {
        On,
        Off,
    }

    /// <summary>Whether a bot leads the army.</summary>
    public AiStatus Status => AiStatus.Off;

    public BotDifficulty BotDifficulty { get; set; } = new();

    /// <summary>What steers the bot.</summary>
    public BehaviorTree? MainAiBehaviorTree { get; set; }

    /// <summary>The enemies that the bot has seen, by the ids of their swarms.</summary>
    public Dictionary<int, KnownEnemySwarm> KnownEnemySwarms { get; } = [];

    public void EnableAi()
    {
    }

    public void DisableAi()
    {
    }

    public void OnObstacleCollision(SwarmController swarm, Obstacle obstacle)
    {
    }

    /// <summary>How near an enemy alerts the bot.</summary>
    public float GetAlertDistance() => 0;

    /// <summary>How far the bot sees.</summary>
    public float GetVisibilityRange() => 0;
}

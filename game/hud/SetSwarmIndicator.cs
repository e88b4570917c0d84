namespace Skirmora.UI;

/// <summary>Makes a swarm's marker pulse while an enemy approaches from behind, where the swarm can't strike back.</summary>
public sealed class SetSwarmIndicator(SwarmBottom marker) : Component
{
    const float CheckInterval = 0.5f;

    /// <summary>A swarm counts as facing another one if its direction is off by less than this many degrees.</summary>
    const float Facing = 45;

    /// <summary>Raised when an enemy approaches the player's army from behind.</summary>
    public static Signal OnFocusStarted { get; } = new();

    Action Check => field ??= CheckEnemies;

    protected override void Activated() => Every(CheckInterval, Check, firstAfter: CheckInterval);
    protected override void Deactivated() => CancelAll();

    void CheckEnemies()
    {
        var swarm = Object.GetInParents<SwarmController>()!;
        if (swarm.ParentGroup?.AiVision is not { } vision)
            return;
        var isInFocus = false;
        foreach (var enemy in vision.KnownEnemySwarms.Values)
        {
            if (!AiVision.IsFacingEnemy(enemy.Swarm, swarm, Facing) || AiVision.IsFacingEnemy(swarm, enemy.Swarm, Facing))
                continue;
            isInFocus = true;
            if (swarm.IsOwnPlayerSwarm)
                OnFocusStarted.Raise();
        }
        marker.SetFocus(isInFocus);
    }
}

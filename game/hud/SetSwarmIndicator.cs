namespace Skirmora.UI;

/// <summary>Warns of swarms that come from behind, where a blow can't be answered: the marker of the swarm in danger pulses.</summary>
public sealed class SetSwarmIndicator(SwarmBottom marker) : Component
{
    const float CheckInterval = 0.5f;

    /// <summary>Within so many degrees one swarm faces another.</summary>
    const float Facing = 45;

    /// <summary>An enemy comes from behind at the player's own army.</summary>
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

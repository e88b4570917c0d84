namespace Skirmora.SwarmLogic;

// What swarms tell the rest of the game. An owner id is the id of the swarm's army unless its line says otherwise.
public sealed partial class SwarmController
{
    /// <summary>A swarm of the local player has come onto the battlefield.</summary>
    public static Signal OnSwarmIsSpawned { get; } = new();

    /// <summary>The swarm that split, and the strength of its shock wave. The army has the new swarm by then.</summary>
    public static Signal<SwarmController, int> OnSwarmSplit { get; } = new();

    /// <summary>A swarm of the local player has another number of soldiers, or the same one anew.</summary>
    public static Signal<SwarmController> OnPlayerSwarmBoidCountChanged { get; } = new();

    /// <summary>The object of a swarm was made on this peer.</summary>
    public static Signal<SwarmController, UnitValues> OnSwarmCreated { get; } = new();

    /// <summary>A swarm hides among trees (true) or is seen again.</summary>
    public static Signal<SwarmController, bool> OnShowHideSwarm { get; } = new();

    /// <summary>Owner id and place of a swarm that walks under one more tree.</summary>
    public static Signal<int, Vector3> OnSwarmBecameHiddenByTrees { get; } = new();

    /// <summary>The number of the player who runs the swarm, and the swarm's place, when it is seen again.</summary>
    public static Signal<int, Vector3> OnSwarmExitHiddenByTrees { get; } = new();

    /// <summary>Owner id and place of a swarm that was joined by free soldiers.</summary>
    public static Signal<int, Vector3> OnSwarmPickedUpMercenaries { get; } = new();

    /// <summary>The id of an army whose only swarm has reached the point where it was to gather.</summary>
    public static Signal<int> OnWholeSwarmGroupStopped { get; } = new();

    /// <summary>A swarm becomes slower (true) or has its old speed back.</summary>
    public static Signal<SwarmController, bool> OnSlowDown { get; } = new();

    public static Signal<SwarmController, bool> OnInvincibleSwarm { get; } = new();

    public static Signal<SwarmController, bool> OnPowerStarSwarm { get; } = new();

    /// <summary>Id and place of a swarm that has left the battlefield.</summary>
    public static Signal<int, Vector3> OnSwarmDestroyed { get; } = new();

    /// <summary>Owner id, whether the level has risen, and the new level of a swarm in view.</summary>
    public static Signal<int, bool, int> OnSwarmStrengthChanged { get; } = new();

    /// <summary>Owner id, and whether the level has risen, of a swarm in view that doesn't split.</summary>
    public static Signal<int, bool> OnSwarmLeveled { get; } = new();

    /// <summary>Owner id and shield charges.</summary>
    public static Signal<int, int> OnSwarmShieldCountChanged { get; } = new();

    /// <summary>A swarm that the local player's army has hit from afar, and the soldiers that it costs.</summary>
    public static Signal<SwarmController, int> OnSwarmHitByRangeAttack { get; } = new();

    /// <summary>The soldiers that a hit from afar, whoever's it was, costs a swarm of the local player.</summary>
    public static Signal<int> OnPlayerSwarmHitFromAfar { get; } = new();

    public static Signal<int> OnSwarmHitByDragon { get; } = new();

    public static Signal<int> OnSwarmHitBySword { get; } = new();

    /// <summary>The army of the goat and the army that it hit.</summary>
    public static Signal<int, int> OnSwarmHitByTerrorGoat { get; } = new();

    /// <summary>The winner and the loser of a fight that everybody is about to see.</summary>
    public static Signal<SwarmController, SwarmController> OnClash { get; } = new();

    /// <summary>A player's swarm has won a fight.</summary>
    public static Signal<int> OnSwarmWinFight { get; } = new();

    /// <summary>A player's swarm has lost a fight hand to hand.</summary>
    public static Signal<int> OnSwarmLooseFight { get; } = new();
}

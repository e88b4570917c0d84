namespace Skirmora.SwarmLogic;

// The signals of swarms. A number that isn't explained is the id of the swarm's army.
public sealed partial class SwarmController
{
    /// <summary>Raised when a swarm of the local player has entered the battlefield.</summary>
    public static Signal OnSwarmIsSpawned { get; } = new();

    /// <summary>Raised with a swarm that has split, and the reach of its shock wave in units. By then the army already has the new swarm.</summary>
    public static Signal<SwarmController, int> OnSwarmSplit { get; } = new();

    /// <summary>Raised when the number of soldiers in a swarm of the local player has been set, even to the same number.</summary>
    public static Signal<SwarmController> OnPlayerSwarmBoidCountChanged { get; } = new();

    /// <summary>Raised when a swarm's object has been created on this peer.</summary>
    public static Signal<SwarmController, UnitValues> OnSwarmCreated { get; } = new();

    /// <summary>Raised when a swarm hides among trees (true) or can be seen again.</summary>
    public static Signal<SwarmController, bool> OnShowHideSwarm { get; } = new();

    /// <summary>Raised each time a swarm has walked under a tree, with its army's id and its place.</summary>
    public static Signal<int, Vector3> OnSwarmBecameHiddenByTrees { get; } = new();

    /// <summary>Raised when a swarm can be seen again, with the number of the player who runs it, and its place.</summary>
    public static Signal<int, Vector3> OnSwarmExitHiddenByTrees { get; } = new();

    /// <summary>Raised when free soldiers have joined a swarm, with its army's id and its place.</summary>
    public static Signal<int, Vector3> OnSwarmPickedUpMercenaries { get; } = new();

    /// <summary>Raised with the id of an army whose only swarm has reached its gathering point.</summary>
    public static Signal<int> OnWholeSwarmGroupStopped { get; } = new();

    /// <summary>Raised when a swarm is slowed down (true) or returns to its old speed.</summary>
    public static Signal<SwarmController, bool> OnSlowDown { get; } = new();

    public static Signal<SwarmController, bool> OnInvincibleSwarm { get; } = new();

    public static Signal<SwarmController, bool> OnPowerStarSwarm { get; } = new();

    /// <summary>Raised with the id and place of a swarm that has left the battlefield.</summary>
    public static Signal<int, Vector3> OnSwarmDestroyed { get; } = new();

    /// <summary>Raised when the level of a swarm in view has changed, with its army's id, whether the level has risen, and the new level.</summary>
    public static Signal<int, bool, int> OnSwarmStrengthChanged { get; } = new();

    /// <summary>
    /// Raised when the level of a swarm in view has changed, unless it is splitting, with its army's id and whether the level has risen.
    /// </summary>
    public static Signal<int, bool> OnSwarmLeveled { get; } = new();

    /// <summary>Raised when a swarm's number of shields is set, with its army's id and that number.</summary>
    public static Signal<int, int> OnSwarmShieldCountChanged { get; } = new();

    /// <summary>Raised when the local player's army has hit a swarm from a distance, with that swarm and the number of soldiers it lost.</summary>
    public static Signal<SwarmController, int> OnSwarmHitByRangeAttack { get; } = new();

    /// <summary>Raised when a swarm of the local player has been hit from a distance, with the number of soldiers it lost.</summary>
    public static Signal<int> OnPlayerSwarmHitFromAfar { get; } = new();

    public static Signal<int> OnSwarmHitByDragon { get; } = new();

    public static Signal<int> OnSwarmHitBySword { get; } = new();

    /// <summary>Raised when a terror goat has hit a swarm, with the id of the goat's army and the id of the army that it hit.</summary>
    public static Signal<int, int> OnSwarmHitByTerrorGoat { get; } = new();

    /// <summary>Raised with the winner and the loser when a fight begins.</summary>
    public static Signal<SwarmController, SwarmController> OnClash { get; } = new();

    /// <summary>Raised when a player's swarm has won a fight.</summary>
    public static Signal<int> OnSwarmWinFight { get; } = new();

    /// <summary>Raised when a player's swarm has lost a direct fight.</summary>
    public static Signal<int> OnSwarmLooseFight { get; } = new();
}

namespace Skirmora.SwarmLogic;

// What swarms tell the rest of the game. An owner id is the id of the swarm's army unless its line says otherwise.
public sealed partial class SwarmController
{
    /// <summary>A swarm of the local player has come onto the battlefield.</summary>
    public static event Action? OnSwarmIsSpawned;

    /// <summary>The swarm that split, and the strength of its shock wave. The army has the new swarm by then.</summary>
    public static event Action<SwarmController, int>? OnSwarmSplit;

    /// <summary>A swarm of the local player has another number of soldiers, or the same one anew.</summary>
    public static event Action<SwarmController>? OnPlayerSwarmBoidCountChanged;

    /// <summary>The object of a swarm was made on this peer.</summary>
    public static event Action<SwarmController, UnitValues>? OnSwarmCreated;

    /// <summary>A swarm hides among trees (true) or is seen again.</summary>
    public static event Action<SwarmController, bool>? OnShowHideSwarm;

    /// <summary>Owner id and place of a swarm that walks under one more tree.</summary>
    public static event Action<int, Vector3>? OnSwarmBecameHiddenByTrees;

    /// <summary>The number of the player who runs the swarm, and the swarm's place, when it is seen again.</summary>
    public static event Action<int, Vector3>? OnSwarmExitHiddenByTrees;

    /// <summary>Owner id and place of a swarm that was joined by free soldiers.</summary>
    public static event Action<int, Vector3>? OnSwarmPickedUpMercenaries;

    /// <summary>The id of an army whose only swarm has reached the point where it was to gather.</summary>
    public static event Action<int>? OnWholeSwarmGroupStopped;

    /// <summary>A swarm becomes slower (true) or has its old speed back.</summary>
    public static event Action<SwarmController, bool>? OnSlowDown;

    public static event Action<SwarmController, bool>? OnInvincibleSwarm;

    public static event Action<SwarmController, bool>? OnPowerStarSwarm;

    /// <summary>Id and place of a swarm that has left the battlefield.</summary>
    public static event Action<int, Vector3>? OnSwarmDestroyed;

    /// <summary>Owner id, whether the level has risen, and the new level of a swarm in view.</summary>
    public static event Action<int, bool, int>? OnSwarmStrengthChanged;

    /// <summary>Owner id, and whether the level has risen, of a swarm in view that doesn't split.</summary>
    public static event Action<int, bool>? OnSwarmLeveled;

    /// <summary>Owner id and shield charges.</summary>
    public static event Action<int, int>? OnSwarmShieldCountChanged;

    /// <summary>A swarm that the local player's army has hit from afar, and the soldiers that it costs.</summary>
    public static event Action<SwarmController, int>? OnSwarmHitByRangeAttack;

    public static event Action<int>? OnSwarmHitByDragon;

    public static event Action<int>? OnSwarmHitBySword;

    /// <summary>The army of the goat and the army that it hit.</summary>
    public static event Action<int, int>? OnSwarmHitByTerrorGoat;

    /// <summary>The winner and the loser of a fight that everybody is about to see.</summary>
    public static event Action<SwarmController, SwarmController>? OnClash;

    /// <summary>A player's swarm has won a fight.</summary>
    public static event Action<int>? OnSwarmWinFight;

    /// <summary>A player's swarm has lost a fight hand to hand.</summary>
    public static event Action<int>? OnSwarmLooseFight;
}

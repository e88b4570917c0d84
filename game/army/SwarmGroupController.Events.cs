using HitByType = Skirmora.SwarmLogic.SwarmController.HitByType;

namespace Skirmora.SwarmLogic;

// What armies tell the rest of the game.
public sealed partial class SwarmGroupController
{
    /// <summary>The split of the army with that id is over.</summary>
    public static event Action<int>? OnGroupSplitEnded;

    /// <summary>A swarm of the local player, the one that beat it, and the soldiers that it lost.</summary>
    public static event Action<SwarmController, SwarmController, int>? OnSwarmReceiveDamage;

    /// <summary>A swarm of the local player, the one that it beat, and the soldiers that it won.</summary>
    public static event Action<SwarmController, SwarmController, int>? OnSwarmDealDamage;

    /// <summary>A swarm of an army that this peer runs is to leave the battlefield.</summary>
    public static event Action<SwarmController>? OnSwarmDeactivate;

    /// <summary>Raised with the victim's and the killer's army ids, whether the victim was a player, and what killed it.</summary>
    public static event Action<int, int, bool, HitByType>? OnPlayerKilled;

    /// <summary>The soldiers of the local player's army before and after.</summary>
    public static event Action<int, int>? OnSwarmGroupSizeChanged;

    /// <summary>Any army's id, its soldiers and its colour.</summary>
    public static event Action<int, int, Color>? OnPlayerSwarmGroupSizeChanged;

    /// <summary>An army's id and the point where it was ordered to go.</summary>
    public static event Action<int, Vector3>? OnNewSwarmGroupMoveOrder;

    /// <summary>An army's id and its middle, in every physics step.</summary>
    public static event Action<int, Vector3>? OnSwarmCenterUpdated;

    /// <summary>An army's id, whether this peer runs it, whether a player leads it, and whether all of it hides among trees.</summary>
    public static event Action<int, bool, bool, bool>? OnShowHideGroup;

    /// <summary>The camera looks at the place where the player's army has died (true), or leaves it.</summary>
    public static event Action<bool>? OnFocusOnDeathPosition;

    /// <summary>The army with that id has other factors.</summary>
    public static event Action<int>? OnSwarmUpgradesChanged;

    /// <summary>An army's strength level, its id, whether this peer runs it, and whether a player leads it.</summary>
    public static event Action<int, int, bool, bool>? OnSwarmGroupStrengthChanged;

    /// <summary>A swarm of this army touches the edge of the field, whose inward direction it is.</summary>
    public event Action<Vector3>? OnBorderCollisionDetected;

    /// <summary>A swarm of this army has come into an area that will be struck.</summary>
    public event Action? OnEnteredRangeAttackZone;
}

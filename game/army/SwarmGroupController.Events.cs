namespace Skirmora.SwarmLogic;

// The signals of armies.
public sealed partial class SwarmGroupController
{
    /// <summary>Raised with an army's id when its split is over.</summary>
    public static Signal<int> OnGroupSplitEnded { get; } = new();

    /// <summary>Raised with a swarm of the local player, the swarm that beat it, and the number of soldiers lost.</summary>
    public static Signal<SwarmController, SwarmController, int> OnSwarmReceiveDamage { get; } = new();

    /// <summary>Raised with a swarm of the local player, the swarm that it beat, and the number of soldiers won.</summary>
    public static Signal<SwarmController, SwarmController, int> OnSwarmDealDamage { get; } = new();

    /// <summary>Raised when a swarm that this peer runs is about to leave the battlefield.</summary>
    public static Signal<SwarmController> OnSwarmDeactivate { get; } = new();

    /// <summary>Raised with the victim's and the killer's army ids, whether the victim was a player, and what killed it.</summary>
    public static Signal<int, int, bool, HitByType> OnPlayerKilled { get; } = new();

    /// <summary>Raised with the old and the new number of soldiers in the local player's army.</summary>
    public static Signal<int, int> OnSwarmGroupSizeChanged { get; } = new();

    /// <summary>Raised when the soldiers of any army have been recounted, with its id, their number and its colour.</summary>
    public static Signal<int, int, Color> OnPlayerSwarmGroupSizeChanged { get; } = new();

    /// <summary>Raised when an army is ordered to move, with its id and the point that it must walk towards.</summary>
    public static Signal<int, Vector3> OnNewSwarmGroupMoveOrder { get; } = new();

    /// <summary>Raised in every physics step with an army's id and its centre.</summary>
    public static Signal<int, Vector3> OnSwarmCenterUpdated { get; } = new();

    /// <summary>Raised with an army's id, whether this peer runs it, whether a player leads it, and whether all of it is hidden among trees.</summary>
    public static Signal<int, bool, bool, bool> OnShowHideGroup { get; } = new();

    /// <summary>Raised when the camera moves to the place where the player's army died (true), or leaves it.</summary>
    public static Signal<bool> OnFocusOnDeathPosition { get; } = new();

    /// <summary>Raised with an army and the number of the emoji that its player has sent, to be shown in the middle of the screen.</summary>
    public static Signal<SwarmGroupController, int> OnEmojiRequested { get; } = new();

    /// <summary>Raised with an army's id when its factors have changed.</summary>
    public static Signal<int> OnSwarmUpgradesChanged { get; } = new();

    /// <summary>Raised with an army's strength level, its id, whether this peer runs it, and whether a player leads it.</summary>
    public static Signal<int, int, bool, bool> OnSwarmGroupStrengthChanged { get; } = new();

    /// <summary>Raised when a swarm of this army touches the edge of the field, with the direction back inside.</summary>
    public Signal<Vector3> OnBorderCollisionDetected { get; } = new();

    /// <summary>Raised when a swarm of this army has entered an area that is about to be hit.</summary>
    public Signal<Circle> OnEnteredRangeAttackZone { get; } = new();

    /// <summary>Raised when an army has used its hero's skill, with the hero's id and the army's position.</summary>
    public static Signal<int, Vector3> OnHeroSkillUsed { get; } = new();

    /// <summary>Raised when a hero has struck a swarm of the local player, with the id of the hero's army.</summary>
    public static Signal<int> OnStruckByHero { get; } = new();

    /// <summary>Raised when the local player's army gets a temporary bonus.</summary>
    public static Signal<TempBuff> OnPowerUpAdded { get; } = new();

    /// <summary>Raised when a temporary bonus of the local player's army ends.</summary>
    public static Signal<BuffEffect.BuffEffectType> OnPowerUpRemoved { get; } = new();
}

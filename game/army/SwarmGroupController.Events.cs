namespace Skirmora.SwarmLogic;

// What armies tell the rest of the game.
public sealed partial class SwarmGroupController
{
    /// <summary>The split of the army with that id is over.</summary>
    public static Signal<int> OnGroupSplitEnded { get; } = new();

    /// <summary>A swarm of the local player, the one that beat it, and the soldiers that it lost.</summary>
    public static Signal<SwarmController, SwarmController, int> OnSwarmReceiveDamage { get; } = new();

    /// <summary>A swarm of the local player, the one that it beat, and the soldiers that it won.</summary>
    public static Signal<SwarmController, SwarmController, int> OnSwarmDealDamage { get; } = new();

    /// <summary>A swarm of an army that this peer runs is about to leave the battlefield.</summary>
    public static Signal<SwarmController> OnSwarmDeactivate { get; } = new();

    /// <summary>Raised with the victim's and the killer's army ids, whether the victim was a player, and what killed it.</summary>
    public static Signal<int, int, bool, HitByType> OnPlayerKilled { get; } = new();

    /// <summary>The soldiers of the local player's army before and after.</summary>
    public static Signal<int, int> OnSwarmGroupSizeChanged { get; } = new();

    /// <summary>Any army's id, its soldiers and its colour.</summary>
    public static Signal<int, int, Color> OnPlayerSwarmGroupSizeChanged { get; } = new();

    /// <summary>An army's id and the point where it was ordered to go.</summary>
    public static Signal<int, Vector3> OnNewSwarmGroupMoveOrder { get; } = new();

    /// <summary>An army's id and its middle, in every physics step.</summary>
    public static Signal<int, Vector3> OnSwarmCenterUpdated { get; } = new();

    /// <summary>An army's id, whether this peer runs it, whether a player leads it, and whether all of it hides among trees.</summary>
    public static Signal<int, bool, bool, bool> OnShowHideGroup { get; } = new();

    /// <summary>The camera turns to the place where the player's army died (true), or leaves it.</summary>
    public static Signal<bool> OnFocusOnDeathPosition { get; } = new();

    /// <summary>An army's player makes the face with that number, to be shown in the middle of the screen.</summary>
    public static Signal<SwarmGroupController, int> OnEmojiRequested { get; } = new();

    /// <summary>The factors of the army with that id have changed.</summary>
    public static Signal<int> OnSwarmUpgradesChanged { get; } = new();

    /// <summary>An army's strength level, its id, whether this peer runs it, and whether a player leads it.</summary>
    public static Signal<int, int, bool, bool> OnSwarmGroupStrengthChanged { get; } = new();

    /// <summary>A swarm of this army touches the edge of the field; raised with the direction inwards.</summary>
    public Signal<Vector3> OnBorderCollisionDetected { get; } = new();

    /// <summary>A swarm of this army has entered an area that will be struck.</summary>
    public Signal<Circle> OnEnteredRangeAttackZone { get; } = new();

    /// <summary>An army has used its hero's skill; raised with the hero's id and where the army is.</summary>
    public static Signal<int, Vector3> OnHeroSkillUsed { get; } = new();

    /// <summary>Raised with the id of a hero's army when the hero has struck one of the swarms of the player at this machine.</summary>
    public static Signal<int> OnStruckByHero { get; } = new();

    /// <summary>Something helps the army of the player at this machine for some seconds.</summary>
    public static Signal<TempBuff> OnPowerUpAdded { get; } = new();

    /// <summary>Something no longer helps the army of the player at this machine.</summary>
    public static Signal<BuffEffect.BuffEffectType> OnPowerUpRemoved { get; } = new();
}

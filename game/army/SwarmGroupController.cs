using SwarmState = Skirmora.SwarmLogic.SwarmController.SwarmState;

namespace Skirmora.SwarmLogic;

/// <summary>
/// The army of a player or a bot: up to four swarms on the battlefield, the others in its pool. Every peer holds a copy. A player's army
/// is run by that player, a bot's by the room's master.
/// </summary>
public sealed partial class SwarmGroupController : Component, IStep, IFrame
{
    readonly List<SwarmController> swarms = [];
    readonly List<SwarmController> swarmPool = [];

    SharedObject shared = null!;
    NetworkSwarmGroup networkSwarmGroup = null!;
    int groupID;
    bool isPlayerGroup;
    SwarmState currentSwarmState;

    /// <summary>The army that the player at this machine leads.</summary>
    public static SwarmGroupController? Instance { get => field.OrNone(); private set; }

    /// <summary>The army's place among the colours of all armies. Each peer gives out colours of its own.</summary>
    public int UsedColorId { get; private set; }
    public Color GroupColor => PlayerColors.Colors[UsedColorId];

    /// <summary>Its soldiers in the army's colour.</summary>
    public Figure SoldierFigure => soldierFigure ??= PlayerColors.SoldierOf(UsedColorId);
    Figure? soldierFigure;

    /// <summary>The hero's id, 0 for none.</summary>
    public int HeroId { get; private set; }

    /// <summary>The hero as he is drawn.</summary>
    public BoidPool.PoolType? HeroKind => (Hero.HeroIds)HeroId switch
    {
        Hero.HeroIds.Vikings_Nurgrim => BoidPool.PoolType.Hero1,
        Hero.HeroIds.Vikings_Mjolnar => BoidPool.PoolType.Hero2,
        Hero.HeroIds.Vikings_Bjoern => BoidPool.PoolType.Hero3,
        Hero.HeroIds.Vikings_Voodoo => BoidPool.PoolType.Hero5,
        Hero.HeroIds.Vikings_Teleporter => BoidPool.PoolType.Hero4,
        Hero.HeroIds.Vikings_TerrorGoat => BoidPool.PoolType.Hero6,
        _ => null,
    };

    /// <summary>The effect of the hero's skill that runs now.</summary>
    public Enums.EffectType CurrentActiveHeroEffectType { get; set; }

    /// <summary>The card of the hero's skill.</summary>
    public ActiveSkillData? HeroSkillData { get; set; }

    // Machines and beasts that go with each swarm.
    public bool HasGoat { get; set; }
    public bool HasDragon { get; set; }
    public bool HasBallista { get; set; }
    public bool HasCatapult { get; set; }

    /// <summary>The army's eyes, and what a bot needs to lead it.</summary>
    public AiVision AiVision { get; private set; } = null!;

    /// <summary>The number of the army's player, or the id that the master reserved for a bot.</summary>
    public int GetGroupID() => groupID;

    /// <summary>A player leads the army, not a bot.</summary>
    public bool IsPlayerGroup() => isPlayerGroup;

    /// <summary>The player who runs the army; for a bot's the master.</summary>
    public RoomPlayer? Owner => shared.Owner;

    /// <summary>This peer runs the army.</summary>
    public bool IsOwner() => shared.IsMine;

    /// <summary>The player at this machine leads the army.</summary>
    public bool IsMine() => isPlayerGroup && shared.IsMine;

    /// <summary>It has a swarm on the battlefield.</summary>
    public bool IsAlive() => swarms.Count > 0;

    /// <summary>The swarms on the battlefield, in the order in which they came there.</summary>
    public List<SwarmController> GetSwarms() => swarms;

    public List<SwarmController> GetSwarmPool() => swarmPool;

    public int GetSwarmCount() => swarms.Count;

    /// <summary>The swarm on the battlefield with that id.</summary>
    public SwarmController? FindSwarm(int swarmID) => Find(swarms, swarmID);

    static SwarmController? Find(List<SwarmController> among, int swarmID)
    {
        for (var i = 0; i < among.Count; i++)
            if (among[i].GetSwarmId() == swarmID)
                return among[i];
        return null;
    }

    public SwarmState GetCurrentSwarmState() => currentSwarmState;

    public void SetCurrentSwarmState(SwarmState state) => currentSwarmState = state;

    public bool IsGoldenGoat => currentSwarmState == SwarmState.GoldenGoat;

    /// <summary>The army is splitting.</summary>
    public bool IsSplitActive
    {
        get;
        set
        {
            if (field && !value)
                OnGroupSplitEnded.Raise(groupID);
            field = value;
        }
    }
}

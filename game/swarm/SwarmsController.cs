namespace Skirmora.SwarmLogic;

/// <summary>Holds all armies of the battle, and decides what happens when swarms touch.</summary>
public sealed partial class SwarmsController : Component, IStep
{
    readonly List<SwarmGroupController> swarmGroups = [];
    readonly HashSet<int> gone = [];

    /// <summary>Raised when the local player's army has arrived.</summary>
    public static Signal OnPlayerSwarmSpawn { get; } = new();

    /// <summary>Raised with an army's id when it arrives (true) or leaves (false).</summary>
    public static Signal<int, bool> OnSwarmGroupActivationChanged { get; } = new();

    public static SwarmsController? Instance { get => field.OrNone(); private set; }

    /// <summary>The id of the army that last wiped out a swarm. It gets the kill if that was the enemy's last swarm.</summary>
    public int LastWinningSwarmGroup { get; set; }

    /// <summary>Whether to show the losses of each fight.</summary>
    public bool ShowFightDamageFeedback { get; init; }

    /// <summary>Whether to show how many free soldiers have joined.</summary>
    public bool ShowBoidPickupFeedback { get; init; }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(GUIController.OnGamePanelOpenClose, HideLabels);
        // While the player's last soldier hits the screen, the winner's label would cover him.
        Hear(SwarmGroupController.OnFocusOnDeathPosition, HideLabels);
        Hear(GameController.OnPrepareCancelGame, HandleOnPrepareCancelGame);
        Hear(Multiplayer.OnMasterChanged, HandleOnMasterChanged);
    }

    void HideLabels(bool isHidden)
    {
        foreach (var army in swarmGroups)
            army.ShowHideSwarmUI(isHidden);
    }

    void HandleOnMasterChanged(RoomPlayer master) => masterWatch.BeginAnew();

    void HandleOnPrepareCancelGame() => FrezzeSwarms(true);

    public void AddGroup(SwarmGroupController swarmGroup)
    {
        swarmGroups.Add(swarmGroup);
        OnSwarmGroupActivationChanged.Raise(swarmGroup.GetGroupID(), true);
    }

    public void RemoveGroup(SwarmGroupController swarmGroup)
    {
        swarmGroups.Remove(swarmGroup);
        gone.Add(swarmGroup.GetGroupID());
        OnSwarmGroupActivationChanged.Raise(swarmGroup.GetGroupID(), false);
    }

    /// <summary>Reports that the local player's army has arrived.</summary>
    internal static void ReportPlayerArmy() => OnPlayerSwarmSpawn.Raise();

    /// <summary>All armies, in order of arrival. This is the original list, not a copy.</summary>
    public List<SwarmGroupController> GetAllSwarmGroups() => swarmGroups;

    public SwarmGroupController? GetSwarmGroupByID(int groupID)
    {
        for (var i = 0; i < swarmGroups.Count; i++)
            if (swarmGroups[i].GetGroupID() == groupID)
                return swarmGroups[i];
        return null;
    }

    /// <summary>
    /// Whether this player may create an army. Each player gets only one: if they could replace it at any time, they would always have all skills
    /// ready and never lose a fight.
    /// </summary>
    public bool MayComeForPlayer(int groupID) => !gone.Contains(groupID);

    /// <summary>The swarm with this id; null if it isn't on the battlefield.</summary>
    public SwarmController? GetSwarmControllerOfSwarmId(int swarmId)
    {
        for (var i = 0; i < swarmGroups.Count; i++)
            if (swarmGroups[i].FindSwarm(swarmId) is { } found)
                return found;
        return null;
    }

    /// <summary>Stops all swarms from avoiding a swarm that is gone.</summary>
    public void RemoveDestroyedSwarmFromStayAwayList(SwarmController gone)
    {
        foreach (var army in swarmGroups)
            foreach (var swarm in army.GetSwarms())
                swarm.StayAwayFromThisSwarms.Remove(gone);
    }

    /// <summary>Stops all swarms, or lets them continue.</summary>
    public void FrezzeSwarms(bool isFreezed)
    {
        foreach (var army in swarmGroups)
            foreach (var swarm in army.GetSwarms())
            {
                swarm.CanMoveSwarm = !isFreezed;
                swarm.SetAnimationToBoids(SwarmAnimation.Idle, Vector3.UnitZ);
            }
    }
}

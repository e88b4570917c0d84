using RequestType = Skirmora.NetworkSwarmGroup.RequestType;

namespace Skirmora.SwarmLogic;

// The master's view of the army is the one that counts. It is sent whenever soldiers, shields or swarms have changed.
public sealed partial class SwarmGroupController
{
    /// <summary>Addresses a first package to all peers.</summary>
    const int Everybody = -1;

    /// <summary>Seconds between two packages that nobody asked for.</summary>
    const float UpdateInterval = 0.5f;

    /// <summary>For so many seconds at most a peer that has split the army waits for the master to do the same.</summary>
    const float SplitPatience = 1;

    /// <summary>The army's state has come to this peer.</summary>
    public bool IsKnown { get; private set; }

    bool isUpdateDue;
    double nextUpdate;
    double splitKnownBy;

    /// <summary>Counts the army anew; the master may tell the others.</summary>
    public void UpdateGroup(RequestType requestType, bool sendGroupPackage)
    {
        UpdateGroupBoidCount();
        UpdateGroupSwarms();
        if (sendGroupPackage && Multiplayer.Client.Room is { IsMaster: true, Players.Count: > 1 })
            networkSwarmGroup.SendGroupUpdate(GetGroupPackage(requestType));
    }

    /// <summary>The number of soldiers has changed in some way: the others hear of it within half a second.</summary>
    void SendDueUpdate()
    {
        if (!isUpdateDue || Time.Now < nextUpdate)
            return;
        isUpdateDue = false;
        nextUpdate = Time.Now + UpdateInterval;
        UpdateGroup(RequestType.Update, true);
    }

    public byte[] GetGroupPackage(RequestType requestType) => new GroupPackage
    {
        Timestamp = networkSwarmGroup.NextTimestamp(),
        RequestType = requestType,
        TargetPoint = Helpers.Vector3ToVector2(currentTargetPosition),
        PotionId = ActiveBuffId,
        SwarmPackages = [.. swarms.Select(swarm => swarm.GetSwarmDataPackage())],
    }.WriteBytes();

    /// <summary>Sends the army's state to a peer that has just come to know it.</summary>
    public void RequestOnGroupUpdateForNewPlayer(int targetId) =>
        networkSwarmGroup.SendInitGroupUpdate(GetGroupPackage(RequestType.Update), targetId);

    /// <summary>The first state of an army. Swarms that it doesn't name stay as they are.</summary>
    public void OnInitGroupUpdate(GroupPackage groupPackage, int targetId)
    {
        if (targetId == Everybody || targetId == Multiplayer.Client.LocalPlayer.Actor)
            Take(groupPackage);
    }

    /// <summary>The master's view: what it doesn't name is no longer on the battlefield.</summary>
    public void OnGroupUpdate(GroupPackage groupPackage)
    {
        if (groupPackage.RequestType == RequestType.Split)
            splitKnownBy = 0;
        // Written before the split reached the master.
        if (Time.Now < splitKnownBy)
            return;
        Take(groupPackage);
        for (var i = swarms.Count - 1; i >= 0; i--)
            if (!groupPackage.SwarmPackages.Exists(package => package.SwarmID == swarms[i].GetSwarmId()))
                RequestDeactivateSwarm(swarms[i].GetSwarmId(), false, SwarmController.HitByType.None, false);
    }

    /// <summary>Called on every peer when swarms of the army have split.</summary>
    public void FinishSplit()
    {
        splitKnownBy = Time.Now + SplitPatience;
        UpdateGroup(RequestType.Split, true);
    }

    void Take(GroupPackage groupPackage)
    {
        foreach (var package in groupPackage.SwarmPackages)
        {
            if (FindSwarm(package.SwarmID) is { } active)
                active.SetSwarmDataPackage(package);
            else if (Find(swarmPool, package.SwarmID) is { } spare)
                Start(spare, package, groupPackage.TargetPoint);
            else
                Log.Warning("Didn't found a swarm in GetSwarmFromGroupPool(), probably deleted?");
        }
        IsKnown = true;
        UpdateGroupBoidCount();
        AddPotionBuff(groupPackage.PotionId);
    }

    void Start(SwarmController spare, SwarmPackage package, Vector2 targetPoint)
    {
        var isFirst = !IsAlive();
        RemoveSwarmFromGroupPool(spare);
        spare.InitPackage(package, targetPoint);
        spare.HasHero = isFirst;
    }

    /// <summary>The room has a new master, to whom the bots now belong.</summary>
    void HandleOnMasterClientSwitched(RoomPlayer newMasterClient)
    {
        isUpdateDue = true;
        if (isPlayerGroup)
            return;
        if (!IsOwner())
        {
            AiVision.DisableAi();
            return;
        }
        SetupSwarmForAi(isOfflinePlayerOverride: false);
        // The old master may have left while this bot waited to come back.
        if (!IsAlive() && !IsPending(DelayedBotRespawn))
            After(BotRespawnDelay, DelayedBotRespawn);
    }

    /// <summary>The army has lost the swarm with its hero: he goes with another one.</summary>
    void TransferGroupHero()
    {
        if (IsAlive())
            swarms[^1].HasHero = true;
    }
}

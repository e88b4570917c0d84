namespace Skirmora.SwarmLogic;

/// <summary>
/// Keeps the army's copies alike. The master's view is the one that counts: it is sent whenever soldiers, shields or swarms have changed.
/// </summary>
public sealed class ArmySync(SwarmGroupController army, ArmySwarms swarms, ArmyMovement movement, ArmyPotion potion)
{
    /// <summary>Addresses a first package to all peers.</summary>
    public const int Everybody = -1;

    /// <summary>Seconds between two packages that nobody asked for.</summary>
    const float UpdateInterval = 0.5f;

    double nextUpdate;

    /// <summary>What the master says until then it may have written before it heard of the last split. It answers each, and this waits for that.</summary>
    double splitKnownBy;

    /// <summary>This peer has come, or was cut off, and the master hasn't answered yet.</summary>
    bool isAsking;

    /// <summary>Those of the state that is being sent.</summary>
    readonly List<SwarmPackage> packages = [];

    Action AskLater => field ??= Ask;

    /// <summary>The army's state has come to this peer.</summary>
    public bool IsKnown { get; private set; }

    /// <summary>The number of soldiers has changed in some way: the others hear of it within half a second.</summary>
    public bool IsDue { get; set; }

    /// <summary>
    /// This peer has come, or was cut off and its game has gone on alone: armies may have fallen or returned, drunk or won something without it, or for
    /// it alone. What the master answers to that counts once.
    /// </summary>
    public void Ask()
    {
        isAsking = !Multiplayer.Client.Room.IsMaster;
        if (!isAsking)
            return;
        army.CurrentPowerUpManager.AwaitAnswer();
        army.Network.SendRequestOnGroupInit(Multiplayer.Client.LocalPlayer.Actor);
    }

    /// <summary>The last master may never have heard the question.</summary>
    public void AskAgain()
    {
        if (isAsking)
            Ask();
    }

    /// <summary>Called in every physics step.</summary>
    public void SendDue()
    {
        if (!IsDue || Time.Now < nextUpdate)
            return;
        IsDue = false;
        nextUpdate = Time.Now + UpdateInterval;
        army.UpdateGroup(RequestType.Update, true);
    }

    /// <summary>Sends the army's state to the other peers, if this one is the master.</summary>
    public void Send(RequestType requestType)
    {
        if (Multiplayer.Client.Room is { IsMaster: true, Players.Count: > 1 })
            army.Network.SendGroupUpdate(Lend(requestType));
    }

    /// <summary>Sends the army's state to a peer that has just come to know it.</summary>
    public void SendFirst(int targetId) => army.Network.SendInitGroupUpdate(Lend(RequestType.Update), targetId);

    /// <summary>The army's state as it is sent. The next one takes its place.</summary>
    public byte[] Lend(RequestType requestType)
    {
        // Whoever hears of the army for the first time sees the hero in the first swarm.
        packages.Clear();
        foreach (var swarm in swarms.Active)
            packages.Insert(swarm.HasHero ? 0 : packages.Count, swarm.GetSwarmDataPackage());
        var package = new GroupPackage
        {
            Timestamp = army.Network.NextTimestamp(),
            RequestType = requestType,
            TargetPoint = Helpers.Vector3ToVector2(movement.Target),
            PotionId = potion.Id,
            PotionNumber = potion.Number,
            SwarmPackages = packages,
        };
        army.CurrentPowerUpManager.WriteTo(ref package);
        return package.LendBytes();
    }

    /// <summary>Called on every peer when swarms of the army have split.</summary>
    public void AwaitSplit() => splitKnownBy = Multiplayer.SaidAt + Multiplayer.Tolerance;

    /// <summary>
    /// The first state of an army, or the master's answer to a question: who asked has heard since of all that the others do, and the master before of
    /// all that was done until then.
    /// </summary>
    public void TakeFirst(GroupPackage groupPackage, int targetId)
    {
        if (targetId != Everybody && targetId != Multiplayer.Client.LocalPlayer.Actor)
            return;
        var isAnswer = isAsking && targetId != Everybody;
        if (isAnswer && IsOutdated(groupPackage))
            army.AnswerSoon(AskLater);
        else if (isAnswer)
        {
            isAsking = false;
            army.CurrentPowerUpManager.ReadFrom(groupPackage);
            potion.Learn(groupPackage.PotionId, groupPackage.PotionNumber, isAnswer: true);
        }
        // Swarms that the first state doesn't name stay as they are.
        if (isAnswer && IsKnown)
            Take(groupPackage);
        else
            Read(groupPackage);
    }

    /// <summary>The master hadn't heard yet of the army's last potion, or of its split.</summary>
    bool IsOutdated(GroupPackage groupPackage) => potion.IsNewerThan(groupPackage.PotionNumber) || Multiplayer.SaidAt < splitKnownBy;

    /// <summary>The master's view: what it doesn't name is no longer on the battlefield.</summary>
    public void Take(GroupPackage groupPackage)
    {
        if (groupPackage.RequestType == RequestType.Split)
            splitKnownBy = 0;
        if (Multiplayer.SaidAt < splitKnownBy)
            return;
        Read(groupPackage);
        for (var i = swarms.Active.Count - 1; i >= 0; i--)
            if (!Names(groupPackage, swarms.Active[i].GetSwarmId()))
                army.RequestDeactivateSwarm(swarms.Active[i].GetSwarmId(), false, SwarmController.HitByType.None, false);
    }

    static bool Names(GroupPackage groupPackage, int swarmId)
    {
        foreach (var package in groupPackage.SwarmPackages)
            if (package.SwarmID == swarmId)
                return true;
        return false;
    }

    void Read(GroupPackage groupPackage)
    {
        foreach (var package in groupPackage.SwarmPackages)
        {
            if (swarms.FindActive(package.SwarmID) is { } active)
                active.SetSwarmDataPackage(package);
            else if (swarms.FindSpare(package.SwarmID) is { } spare)
                Deploy(spare, package, groupPackage.TargetPoint);
            else
                Log.Warning("Didn't found a swarm in GetSwarmFromGroupPool(), probably deleted?");
        }
        IsKnown = true;
        army.UpdateGroupBoidCount();
        potion.Learn(groupPackage.PotionId, groupPackage.PotionNumber, isAnswer: false);
    }

    void Deploy(SwarmController spare, SwarmPackage package, Vector2 targetPoint)
    {
        var isFirst = !army.IsAlive();
        swarms.Deploy(spare);
        spare.InitPackage(package, targetPoint);
        spare.HasHero = isFirst;
    }
}

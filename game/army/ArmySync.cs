namespace Skirmora.SwarmLogic;

/// <summary>
/// Keeps the army's copies in sync. The master sends the army's state whenever soldiers, shields or swarms have changed, and the other peers adopt
/// it.
/// </summary>
public sealed class ArmySync(SwarmGroupController army, ArmySwarms swarms, ArmyMovement movement, ArmyPotion potion)
{
    /// <summary>Sent instead of a request's number when the army's initial state goes to all peers, without any of them having asked.</summary>
    public const int Everybody = -1;

    /// <summary>
    /// A request's number is its player's number plus a multiple of this. No player's number is this high, so no two requests share a number.
    /// </summary>
    const int BetweenQuestions = 10_000;

    /// <summary>Minimum seconds between two regular updates.</summary>
    const float UpdateInterval = 0.5f;

    double nextUpdate;

    /// <summary>
    /// Until this time, the master's updates are ignored, because it may not know of the last split yet. This ends early when the master answers the
    /// split.
    /// </summary>
    double splitKnownBy;

    int questions;

    /// <summary>
    /// The number of this peer's unanswered request for the army's state; null once the master has answered. Answers to earlier requests are ignored.
    /// </summary>
    int? question;

    /// <summary>Whether the army's player has acted since this peer asked. If so, the master's answer may be out of date.</summary>
    bool hasActed;

    /// <summary>The swarms in the package that is being written. The list is reused.</summary>
    readonly List<SwarmPackage> packages = [];

    Action AskLater => field ??= Ask;

    /// <summary>Whether the army's state has reached this peer.</summary>
    public bool IsKnown { get; private set; }

    /// <summary>Whether an update must be sent within the next half second.</summary>
    public bool IsDue { get; set; }

    /// <summary>
    /// Asks the master for the army's state, after this peer has joined or was cut off: it may have missed deaths, respawns, potions and power-ups,
    /// or seen some that never happened.
    /// </summary>
    public void Ask()
    {
        (question, hasActed) = (null, false);
        if (Multiplayer.Client.Room.IsMaster)
            return;
        question = Multiplayer.Client.LocalPlayer.Actor + BetweenQuestions * ++questions;
        army.Network.SendRequestOnGroupInit(question.Value);
    }

    /// <summary>
    /// Called on every peer when the army's player has done something that changes the army's state. What the master itself has done is always included in
    /// its answer.
    /// </summary>
    public void NoteAct() => hasActed |= army.Owner != Multiplayer.Client.Room.Master;

    /// <summary>Repeats an unanswered request for the army's state, because the previous master may never have received it.</summary>
    public void AskAgain()
    {
        if (question == null)
            return;
        Ask();
        // If this peer has become master itself, nobody can answer any more. If it has seen the army die, perhaps alone, the army now dies for all.
        if (question == null && IsKnown && !army.IsAlive())
            army.Network.SendDestroyOnMerge(0, army.GetLastKnownPlace(), SwarmController.HitByType.None, isLastManStandingRespawnKill: false);
    }

    /// <summary>Sends an update if one is due. Called in every physics step.</summary>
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

    /// <summary>Sends the army's initial state, or answers a peer's request for its state.</summary>
    public void SendFirst(int question) => army.Network.SendInitGroupUpdate(Lend(RequestType.Update), question);

    /// <summary>The army's state as bytes. The next call overwrites them.</summary>
    public byte[] Lend(RequestType requestType)
    {
        // The hero's swarm goes first: a peer that doesn't know the army yet puts the hero in the first swarm.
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

    /// <summary>Ignores the master's updates until it has answered the split. Called on every peer.</summary>
    public void AwaitSplit()
    {
        NoteAct();
        splitKnownBy = Multiplayer.SaidAt + Multiplayer.Tolerance;
    }

    /// <summary>Receives an army's initial state, or the master's reply to a request for its state.</summary>
    public void TakeFirst(GroupPackage groupPackage, int answered)
    {
        var isAnswer = answered == question;
        if (isAnswer && !hasActed)
        {
            question = null;
            potion.Learn(groupPackage.PotionId, groupPackage.PotionNumber);
            army.CurrentPowerUpManager.ReadFrom(groupPackage);
            TakeAll(groupPackage);
            return;
        }
        if (isAnswer)
            army.AnswerSoon(AskLater);
        // Adopts the swarms in the package but, unlike above, doesn't remove any others.
        if (answered == Everybody || isAnswer && !IsKnown)
            Read(groupPackage);
    }

    /// <summary>Receives the master's update.</summary>
    public void Take(GroupPackage groupPackage)
    {
        if (groupPackage.RequestType == RequestType.Split)
            splitKnownBy = 0;
        if (Multiplayer.SaidAt >= splitKnownBy)
            TakeAll(groupPackage);
    }

    /// <summary>Adopts the master's state, and removes all swarms that it doesn't contain.</summary>
    void TakeAll(GroupPackage groupPackage)
    {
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
                Log.Debug($"There is no spare swarm with the id {package.SwarmID}.");
        }
        IsKnown = true;
        army.UpdateGroupBoidCount();
        // The peer that runs the army ignores the potion in the master's message, because its own record is more up to date.
        if (!army.IsOwner())
            potion.Correct(groupPackage.PotionId, groupPackage.PotionNumber);
    }

    void Deploy(SwarmController spare, SwarmPackage package, Vector2 targetPoint)
    {
        var isFirst = !army.IsAlive();
        swarms.Deploy(spare);
        spare.InitPackage(package, targetPoint);
        spare.HasHero = isFirst;
    }
}

namespace Skirmora.SwarmLogic;

/// <summary>
/// Keeps the army's copies the same. The master's view is the one that counts: it is sent whenever soldiers, shields or swarms have changed.
/// </summary>
public sealed class ArmySync(SwarmGroupController army, ArmySwarms swarms, ArmyMovement movement, ArmyPotion potion)
{
    /// <summary>Addresses a first package to all peers, whatever they asked.</summary>
    public const int Everybody = -1;

    /// <summary>Higher than any player's number, so that no two players ask the same question.</summary>
    const int BetweenQuestions = 10_000;

    /// <summary>Seconds between two packages that nobody asked for.</summary>
    const float UpdateInterval = 0.5f;

    double nextUpdate;

    /// <summary>
    /// Until then the master may still send what it wrote before it heard of the last split. It answers every split, and this peer waits for the
    /// answer.
    /// </summary>
    double splitKnownBy;

    int questions;

    /// <summary>
    /// The last question of this peer since it joined, or was cut off; null once the master has answered. Answers to earlier ones are outdated.
    /// </summary>
    int? question;

    /// <summary>Whether the army's player has done something since this peer asked, which the master may not have known when it answered.</summary>
    bool hasActed;

    /// <summary>The swarms in the state that is being sent.</summary>
    readonly List<SwarmPackage> packages = [];

    Action AskLater => field ??= Ask;

    /// <summary>Whether the army's state has reached this peer.</summary>
    public bool IsKnown { get; private set; }

    /// <summary>Whether the number of soldiers has changed, so that the others must hear about it within half a second.</summary>
    public bool IsDue { get; set; }

    /// <summary>
    /// This peer has joined, or was cut off and its game went on alone: armies may have fallen or respawned, drunk or won something without it, or
    /// only for it. What the master answers counts, once.
    /// </summary>
    public void Ask()
    {
        (question, hasActed) = (null, false);
        if (Multiplayer.Client.Room.IsMaster)
            return;
        question = Multiplayer.Client.LocalPlayer.Actor + BetweenQuestions * ++questions;
        army.Network.SendRequestOnGroupInit(question.Value);
    }

    /// <summary>Called on every peer when the army's player has done something that changes what the army has.</summary>
    public void NoteAct() => hasActed = true;

    /// <summary>The last master may never have heard the question.</summary>
    public void AskAgain()
    {
        if (question != null)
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

    /// <summary>Sends the army's first state, or answers a peer's question.</summary>
    public void SendFirst(int question) => army.Network.SendInitGroupUpdate(Lend(RequestType.Update), question);

    /// <summary>The army's state as it is sent. The next one overwrites it.</summary>
    public byte[] Lend(RequestType requestType)
    {
        // A peer that hears of the army for the first time puts the hero in the first swarm.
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
    public void AwaitSplit()
    {
        NoteAct();
        splitKnownBy = Multiplayer.SaidAt + Multiplayer.Tolerance;
    }

    /// <summary>The first state of an army, or the master's answer to a question.</summary>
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
        // Swarms that it doesn't name stay as they are.
        if (answered == Everybody || isAnswer && !IsKnown)
            Read(groupPackage);
    }

    /// <summary>The master's view after a change.</summary>
    public void Take(GroupPackage groupPackage)
    {
        if (groupPackage.RequestType == RequestType.Split)
            splitKnownBy = 0;
        if (Multiplayer.SaidAt >= splitKnownBy)
            TakeAll(groupPackage);
    }

    /// <summary>What the master doesn't name is no longer on the battlefield.</summary>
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
                Log.Warning("Didn't found a swarm in GetSwarmFromGroupPool(), probably deleted?");
        }
        IsKnown = true;
        army.UpdateGroupBoidCount();
        // The peer that runs the army knows best what it has drunk.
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

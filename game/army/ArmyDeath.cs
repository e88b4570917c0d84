namespace Skirmora.SwarmLogic;

/// <summary>Takes swarms off the battlefield, and handles the army's death when the last one is gone.</summary>
public sealed class ArmyDeath(SwarmGroupController army, ArmySwarms swarms, ArmyRespawn respawn)
{
    /// <summary>
    /// If the master reports a death within this many seconds of a respawn, the report is late, and is about the previous death. The time must be
    /// short, because players can really kill their own army soon after a respawn.
    /// </summary>
    const float ShortestLife = 1;

    /// <summary>
    /// An invincible army can't die, but messages may be late. The master is only reported if it announces more than this many such deaths.
    /// </summary>
    const int HonestMistakes = 2;

    /// <summary>When this peer last counted the army's death, by the clock that all peers share.</summary>
    double diedAt = double.NegativeInfinity;

    /// <summary>Whether the army hasn't respawned since.</summary>
    bool isCounted;

    /// <summary>When the army stops being invincible after its last respawn, by the clock that all peers share.</summary>
    double safeUntil = double.NegativeInfinity;

    /// <summary>How many times the current master has announced this army's death while it was invincible.</summary>
    int impossibleFalls;
    RoomPlayer? blamed;

    /// <summary>The id of the army that last struck this one.</summary>
    public int Attacker { get; set; }

    /// <summary>When the army last respawned, by the clock that all peers share.</summary>
    public double LivesSince { get; private set; } = double.NegativeInfinity;

    /// <summary>When this peer last saw the army alive, by the clock that all peers share.</summary>
    public double LivedUntil { get; private set; } = double.NegativeInfinity;

    /// <summary>Takes a swarm off the battlefield, on every peer. Only the master's call counts; on other peers it changes nothing.</summary>
    public void SendTakeAway(SwarmController swarm, bool isSwarmMerge, HitByType hitByType, bool isLastManStandingRespawnKill)
    {
        if (army.IsOwner())
            SwarmGroupController.OnSwarmDeactivate.Raise(swarm);
        army.Network.SendDeactivateSwarm(swarm.GetSwarmId(), isSwarmMerge, hitByType, isLastManStandingRespawnKill);
    }

    public void TakeAway(int swarmID, bool isSwarmMerge, HitByType hitByType, bool isLastManStandingRespawnKill)
    {
        // The swarm may have been removed already. An army dies only once, even if its last swarm is hit several times.
        if (swarms.FindActive(swarmID) is not { } swarm)
            return;
        var deathPosition = swarm.GetSwarmPosition();
        var hasFallen = !isSwarmMerge && !isLastManStandingRespawnKill;
        if (hasFallen && swarm.IsVisible)
            FXPool.Instance?.Play(FXPool.PoolType.DeathCloudFx, deathPosition);
        if (hitByType != HitByType.None && !isLastManStandingRespawnKill && swarm.IsVisible)
            FXPool.Instance?.Play(FXPool.PoolType.DeathCycleFx, deathPosition)?.Get<DeathCycleFx>()!.Init(swarm);
        swarm.NoteEnd(hasFallen);
        if (hasFallen)
            swarm.Troop.Fall(isLast: swarms.Active.Count == 1);
        var hadHero = swarm.HasHero;
        swarm.DeactivateSwarm();
        swarms.Park(swarm);
        if (!army.IsAlive())
            DoubtFall();
        // The hero moves to another swarm.
        if (hadHero && army.IsAlive())
            swarms.Active[^1].HasHero = true;
        if (Multiplayer.Client.Room.IsMaster && !army.IsAlive())
            army.Network.SendDestroyOnMerge(
                SwarmsController.Instance?.LastWinningSwarmGroup ?? 0, deathPosition, hitByType, isLastManStandingRespawnKill);
    }

    /// <summary>Called when the army has respawned: it can die again, but is invincible at first.</summary>
    public void Forget()
    {
        (isCounted, LivesSince) = (false, ToldAt);
        safeUntil = LivesSince + respawn.InvincibleTime - Multiplayer.Tolerance;
    }

    static double ToldAt => Multiplayer.Client.Room.ToldAt;

    /// <summary>
    /// Reports a master that keeps announcing the death of an invincible army. A peer that was cut off after the respawn doesn't, because the master
    /// may not have heard of that respawn.
    /// </summary>
    void DoubtFall()
    {
        var room = Multiplayer.Client.Room;
        if (!army.IsMine() || room.IsMaster || ToldAt >= safeUntil || room.HeardAgainAt >= LivesSince)
            return;
        if (blamed != room.Master)
            (blamed, impossibleFalls) = (room.Master, 0);
        if (++impossibleFalls > HonestMistakes)
            room.ReportMaster();
    }

    /// <summary>Called in every physics step.</summary>
    public void Step()
    {
        // An army loses its invincibility when it becomes the golden goat or uses a power-up.
        if (army.IsGoldenGoat || army.CurrentPowerUpManager.IsPowerUpActive)
            safeUntil = double.NegativeInfinity;
        if (army.IsAlive())
            (isCounted, LivedUntil) = (false, Multiplayer.Client.Time);
        else if (IsForgotten)
            army.RequestDestroyOnMerge(0, army.GetLastKnownPlace(), HitByType.None, isLastManStandingRespawnKill: false);
    }

    /// <summary>
    /// Whether the player's army is gone although the master never announced its death. Without the announcement the player couldn't respawn.
    /// </summary>
    bool IsForgotten =>
        !isCounted && army.IsMine() && double.IsFinite(LivedUntil) && Multiplayer.Client.Time > LivedUntil + Multiplayer.PatienceWithDecision
        && !ContestRules.Now.MustWaitAfterDeath;

    /// <summary>
    /// Whether the army can die now. If it has only just respawned, the master's message is about its previous death, unless the others may not have seen that.
    /// </summary>
    public bool CanDie => isCounted ? MayHaveLived && !army.IsMine() : MayHaveLived || ToldAt >= LivesSince + ShortestLife;

    /// <summary>Whether the others may not have seen the death that this peer last counted, because it was cut off then.</summary>
    bool MayHaveLived => diedAt < Multiplayer.Client.Room.HeardAgainAt && ToldAt > Multiplayer.Client.Room.HeardAgainAt;

    /// <summary>Kills the army, updates the scores and shows the death.</summary>
    public void Die(int winnerId, Vector3 place, HitByType hitByType)
    {
        (diedAt, isCounted) = (ToldAt, true);
        // Only the last attacker can be the winner, whatever the master says. A peer that is catching up believes the master, because it may have
        // missed the attack.
        if (winnerId != Attacker && winnerId != army.GetGroupID() && !Multiplayer.Client.Room.IsMaster && !Multiplayer.IsCatchingUp)
            winnerId = 0;
        if (army.IsAlive())
            DoubtFall();
        // The army may still have swarms on this peer. They must be gone before it can respawn.
        swarms.ParkAll();
        var killer = SwarmsController.Instance?.GetSwarmGroupByID(winnerId);
        // Count the killer's soldiers now: if it has killed the golden goat, it is about to become the goat and lose most of them.
        var soldiers = killer?.GetGroupBoidCount() ?? 0;
        killer?.After(Troop.LastBlow + 0.2f, killer.Cheer);
        SwarmGroupController.OnPlayerKilled.Raise(army.GetGroupID(), winnerId, army.IsPlayerGroup(), hitByType);
        // The victory is shown after the contest has counted it, because the contest's winner is announced first.
        if (winnerId == Multiplayer.Client.LocalPlayer.Actor && winnerId != army.GetGroupID())
            CountKill();
        else if (army.IsMine() && winnerId == army.GetGroupID() && hitByType != HitByType.None)
            GUIController.Instance?.ShowOwnAttack();
        Score(killer);
        FXPool.Instance?.Play(FXPool.PoolType.TombStoneFx, place)?.Get<Tombstone>()!.Init(army.GroupColor, ownStone: army.IsMine());
        if (!army.IsOwner())
            return;
        if (army.IsPlayerGroup())
            army.Run(PlayDeathAnimation(winnerId, soldiers, place));
        else
            army.After(SecondsOfDeath(winnerId), Rest);
    }

    /// <summary>An army that the local player has beaten stays dead a little longer.</summary>
    static float SecondsOfDeath(int winnerId) => winnerId == Multiplayer.Client.LocalPlayer.Actor ? 4 : 3;

    Action Rest => field ??= RestBot;

    /// <summary>Stops the bot until it respawns, unless it already has, or a player has taken over the army in the meantime.</summary>
    void RestBot()
    {
        if (army.IsPlayerGroup() || army.IsAlive())
            return;
        army.AiVision.DisableAi();
        respawn.AwaitBot();
    }

    void CountKill()
    {
        if (MatchRules.Now.IsRanked)
            GameController.Instance?.RegisterKill();
        if (Balancing.Instance.XpForKillActive)
            GameController.Instance?.RegisterAndGiveXpGain(Balancing.Instance.XpKillPlayer);
        GUIController.Instance?.ShowKilledPlayer(army.GetPlayerName());
    }

    void Score(SwarmGroupController? killer)
    {
        if (killer != army)
            killer?.Points.AddKill();
        army.Points.AddDeath();
    }

    /// <summary>Shows players where their army died, then who killed it.</summary>
    /// <param name="soldiers">How many soldiers the killer had at that moment.</param>
    IEnumerator<Wait> PlayDeathAnimation(int winnerId, int soldiers, Vector3 place)
    {
        MainUIController.Instance?.HidePotionWheel();
        CameraController.Instance?.ZoomToLastSwarm(place);
        SwarmGroupController.OnFocusOnDeathPosition.Raise(true);
        yield return Wait.Seconds(SecondsOfDeath(winnerId));
        ShowKiller(SwarmsController.Instance?.GetSwarmGroupByID(winnerId), soldiers);
    }

    void ShowKiller(SwarmGroupController? killer, int soldiers)
    {
        if (killer != null)
            CameraController.Instance?.FollowSwarm(killer, isEnemy: true);
        killer ??= army;
        GUIController.Instance?.ShowKilledByAndRespawnDelayed(PlayerOf(killer), killer, soldiers);
        SwarmGroupController.OnFocusOnDeathPosition.Raise(false);
        if (MatchRules.Now.IsRanked)
            GameController.Instance?.RegisterDeath();
    }

    /// <summary>The army's player. For a bot, a made-up player with the bot's name.</summary>
    static RoomPlayer PlayerOf(SwarmGroupController army) =>
        army is { Owner: { } player } && army.IsPlayerGroup() ? player : LeaderboardController.MakeBotPlayer(army.GetPlayerName());
}

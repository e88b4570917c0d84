namespace Skirmora.SwarmLogic;

/// <summary>How swarms leave the battlefield, and what follows when the last one has.</summary>
public sealed class ArmyDeath(SwarmGroupController army, ArmySwarms swarms, ArmyRespawn respawn)
{
    /// <summary>
    /// The master has heard of a return after this many seconds: a death that it reports earlier is still the previous one. No longer than this,
    /// because players who end their own army soon after a return really do die.
    /// </summary>
    const float ShortestLife = 1;

    /// <summary>How many times an army may fall while nobody can harm it: such news may be late.</summary>
    const int HonestMistakes = 2;

    bool isDead;

    /// <summary>The shared time until which the last return protects the army.</summary>
    double safeUntil = double.NegativeInfinity;

    /// <summary>How many times the army has fallen while nobody could harm it, according to this master.</summary>
    int impossibleFalls;
    RoomPlayer? blamed;

    /// <summary>The army that struck this one last.</summary>
    public int Attacker { get; set; }

    /// <summary>The shared time of the last return.</summary>
    public double LivesSince { get; private set; } = double.NegativeInfinity;

    /// <summary>The shared time at which it last had a swarm on the battlefield, as this peer sees it.</summary>
    public double LivedUntil { get; private set; } = double.NegativeInfinity;

    public void AskToTakeAway(SwarmController swarm, bool isSwarmMerge, HitByType hitByType, bool isLastManStandingRespawnKill)
    {
        if (army.IsOwner())
            SwarmGroupController.OnSwarmDeactivate.Raise(swarm);
        army.Network.SendDeactivateSwarm(swarm.GetSwarmId(), isSwarmMerge, hitByType, isLastManStandingRespawnKill);
    }

    public void TakeAway(int swarmID, bool isSwarmMerge, HitByType hitByType, bool isLastManStandingRespawnKill)
    {
        // An army dies once, however often its last swarm is hit.
        if (swarms.FindActive(swarmID) is not { } swarm)
            return;
        var deathPosition = swarm.GetSwarmPosition();
        if (!isSwarmMerge && !isLastManStandingRespawnKill && swarm.IsVisible)
            FXPool.Instance?.Play(FXPool.PoolType.DeathCloudFx, deathPosition);
        if (hitByType != HitByType.None && !isLastManStandingRespawnKill && swarm.IsVisible)
            FXPool.Instance?.Play(FXPool.PoolType.DeathCycleFx, deathPosition)?.Get<DeathCycleFx>()!.Init(swarm);
        if (!isSwarmMerge && !isLastManStandingRespawnKill)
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

    /// <summary>The army has come back.</summary>
    public void Forget()
    {
        (isDead, LivesSince) = (false, ToldAt);
        safeUntil = LivesSince + respawn.InvincibleTime - Multiplayer.Tolerance;
    }

    static double ToldAt => Multiplayer.Client.Room.ToldAt;

    /// <summary>
    /// A master could keep telling armies that they have no swarm left. A peer that was cut off since the return has no reason to doubt it:
    /// the master may not have heard of that return.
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
        // An army that is the golden goat or has a power-up active gives up the protection of its return.
        if (army.IsGoldenGoat || army.CurrentPowerUpManager.IsPowerUpActive)
            safeUntil = double.NegativeInfinity;
        if (army.IsAlive())
            (isDead, LivedUntil) = (false, Multiplayer.Client.Time);
        else if (IsForgotten)
            army.RequestDestroyOnMerge(0, army.GetLastKnownPlace(), HitByType.None, isLastManStandingRespawnKill: false);
    }

    /// <summary>The player has lost their army but would never be asked back, because the master keeps quiet about it.</summary>
    bool IsForgotten =>
        !isDead && army.IsMine() && double.IsFinite(LivedUntil) && Multiplayer.Client.Time > LivedUntil + Multiplayer.PatienceWithDecision
        && !ContestRules.Now.MustWaitAfterDeath;

    /// <summary>An army dies once, however often the master says so.</summary>
    public bool CanDie => !isDead && ToldAt >= LivesSince + ShortestLife;

    /// <summary>The army is dead.</summary>
    public void Die(int winnerId, Vector3 place, HitByType hitByType)
    {
        isDead = true;
        // No army has beaten one that it hasn't struck, whatever the master says. A peer that is catching up may have missed the blow.
        if (winnerId != Attacker && winnerId != army.GetGroupID() && !Multiplayer.Client.Room.IsMaster && !Multiplayer.IsCatchingUp)
            winnerId = 0;
        if (army.IsAlive())
            DoubtFall();
        // An army that still had a swarm couldn't come back.
        swarms.ParkAll();
        if (winnerId == Multiplayer.Client.LocalPlayer.Actor && winnerId != army.GetGroupID())
            CountKill();
        else if (army.IsMine() && winnerId == army.GetGroupID() && hitByType != HitByType.None)
            GUIController.Instance?.ShowOwnAttack();
        var killer = SwarmsController.Instance?.GetSwarmGroupByID(winnerId);
        // An army that has caught the golden goat is about to become it, and then has hardly any soldiers.
        var soldiers = killer?.GetGroupBoidCount() ?? 0;
        killer?.After(Troop.LastBlow + 0.2f, killer.Cheer);
        SwarmGroupController.OnPlayerKilled.Raise(army.GetGroupID(), winnerId, army.IsPlayerGroup(), hitByType);
        Score(killer);
        FXPool.Instance?.Play(FXPool.PoolType.TombStoneFx, place)?.Get<Tombstone>()!.Init(army.GroupColor, ownStone: army.IsMine());
        if (!army.IsOwner())
            return;
        if (army.IsPlayerGroup())
            army.Run(PlayDeathAnimation(winnerId, soldiers, place));
        else
            army.After(SecondsOfDeath(winnerId), Rest);
    }

    /// <summary>An army that the player has beaten lies there a little longer.</summary>
    static float SecondsOfDeath(int winnerId) => winnerId == Multiplayer.Client.LocalPlayer.Actor ? 4 : 3;

    Action Rest => field ??= RestBot;

    /// <summary>A player may have come in the meantime.</summary>
    void RestBot()
    {
        if (army.IsPlayerGroup())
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

    /// <summary>What players see when their army is dead.</summary>
    /// <param name="soldiers">How many the killer won with; some may have fallen since.</param>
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

    /// <summary>Who leads an army: its player, or a record that stands for its bot.</summary>
    static RoomPlayer PlayerOf(SwarmGroupController army) =>
        army is { Owner: { } player } && army.IsPlayerGroup() ? player : LeaderboardController.MakeBotPlayer(army.GetPlayerName());
}

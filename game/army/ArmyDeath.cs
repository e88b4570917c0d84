using HitByType = Skirmora.SwarmLogic.SwarmController.HitByType;

namespace Skirmora.SwarmLogic;

/// <summary>How swarms leave the battlefield, and what follows when the last one has.</summary>
public sealed class ArmyDeath(SwarmGroupController army, ArmySwarms swarms, ArmyRespawn respawn)
{
    /// <summary>Nobody dies so soon after coming back: such news are of the death before.</summary>
    const float ShortestLife = 1;

    /// <summary>For so many seconds after its fall an army's last deeds may still come from far away. No army comes back sooner.</summary>
    const float ShortestDeath = 2;

    /// <summary>So much shorter a death may seem to other peers.</summary>
    const float Tolerance = 1;

    /// <summary>A master that takes an army away without calling it dead would keep its player waiting for ever.</summary>
    const float PatienceWithMaster = 5;

    bool isDead;
    double livesSince = double.NegativeInfinity;
    double stoodAt = double.NegativeInfinity;
    double diedAt, missedSince;

    /// <summary>The army stands on the battlefield, or did so a moment ago.</summary>
    public bool HasJustStood => army.IsAlive() || Time.Now < stoodAt + ShortestDeath;

    /// <summary>The army is dead, or at least gone, and has been so for a moment. The master may have called it dead while it still stands.</summary>
    public bool MayComeBack =>
        (isDead || !army.IsAlive()) && Time.Now >= (isDead ? diedAt : stoodAt) + ShortestDeath - (army.IsOwner() ? 0 : Tolerance);

    /// <summary>Called in every physics step.</summary>
    public void Step()
    {
        if (army.IsAlive())
            stoodAt = Time.Now;
        var isMissed = !army.IsAlive() && !isDead && stoodAt > 0 && army.IsOwner() && !Multiplayer.Client.Room.IsMaster
            && LiveMissionController.Instance?.GetCurrentLiveMissionType() != LiveMissionType.LastManStanding;
        if (!isMissed)
            missedSince = Time.Now;
        else if (Time.Now >= missedSince + PatienceWithMaster)
            Die(winnerId: 0, army.GetLastKnownPlace(), HitByType.None);
    }

    static bool IsRanked =>
        (GameState.Instance?.CurrentPlayMode ?? GameState.PlayMode.Battle) is GameState.PlayMode.Battle or GameState.PlayMode.Endless;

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
        // The hero goes with another one.
        if (hadHero && army.IsAlive())
            swarms.Active[^1].HasHero = true;
        if (Multiplayer.Client.Room.IsMaster && !army.IsAlive())
            army.Network.SendDestroyOnMerge(
                SwarmsController.Instance?.LastWinningSwarmGroup ?? 0, deathPosition, hitByType, isLastManStandingRespawnKill);
    }

    /// <summary>The army has come back.</summary>
    public void Forget() => (isDead, livesSince) = (false, Time.Now);

    /// <summary>The army is dead. It dies once, however often the master says so.</summary>
    public void Die(int winnerId, Vector3 place, HitByType hitByType)
    {
        if (isDead || Time.Now < livesSince + ShortestLife)
            return;
        isDead = true;
        diedAt = Time.Now;
        if (winnerId == Multiplayer.Client.LocalPlayer.Actor && winnerId != army.GetGroupID())
            CountKill();
        else if (army.IsMine() && winnerId == army.GetGroupID() && hitByType != HitByType.None)
            GUIController.Instance?.ShowOwnAttack();
        var killer = SwarmsController.Instance?.GetSwarmGroupByID(winnerId);
        killer?.After(Troop.LastBlow + 0.2f, () => killer.GetSwarms().ForEach(static swarm => swarm.Troop.Cheer()));
        SwarmGroupController.OnPlayerKilled.Raise(army.GetGroupID(), winnerId, army.IsPlayerGroup(), hitByType);
        Score(killer);
        FXPool.Instance?.Play(FXPool.PoolType.TombStoneFx, place)?.Get<Tombstone>()!.Init(army.GroupColor, ownStone: army.IsMine());
        if (army.IsOwner())
            army.Run(PlayDeathAnimation(winnerId, place));
    }

    void CountKill()
    {
        if (IsRanked)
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

    /// <summary>What the one sees who runs the dead army.</summary>
    IEnumerator<Wait> PlayDeathAnimation(int winnerId, Vector3 place)
    {
        var isWinner = winnerId == Multiplayer.Client.LocalPlayer.Actor;
        var isOwnDeath = army.IsPlayerGroup() && (!isWinner || winnerId == army.GetGroupID());
        var killers = SwarmsController.Instance?.GetSwarmGroupByID(winnerId)?.GetGroupBoidCount() ?? 0;
        if (isOwnDeath)
        {
            MainUIController.Instance?.HidePotionWheel();
            CameraController.Instance?.ZoomToLastSwarm(place);
            SwarmGroupController.OnFocusOnDeathPosition.Raise(true);
        }
        yield return Wait.Seconds(isWinner ? 4 : 3);
        if (isOwnDeath)
            ShowKiller(SwarmsController.Instance?.GetSwarmGroupByID(winnerId), killers);
        if (army.IsPlayerGroup())
            yield break;
        army.AiVision.DisableAi();
        respawn.AwaitBot();
    }

    /// <param name="soldiers">With so many the killer has won; some may have fallen meanwhile.</param>
    void ShowKiller(SwarmGroupController? killer, int soldiers)
    {
        if (killer != null)
            CameraController.Instance?.FollowSwarm(killer, isEnemy: true);
        killer ??= army;
        GUIController.Instance?.ShowKilledByAndRespawnDelayed(PlayerOf(killer), killer, soldiers);
        SwarmGroupController.OnFocusOnDeathPosition.Raise(false);
        if (IsRanked)
            GameController.Instance?.RegisterDeath();
    }

    /// <summary>Who leads an army: its player, or a record that stands for its bot.</summary>
    static RoomPlayer PlayerOf(SwarmGroupController army) =>
        army is { Owner: { } player } && army.IsPlayerGroup() ? player : LeaderboardController.MakeBotPlayer(army.GetPlayerName());
}

using HitByType = Skirmora.SwarmLogic.SwarmController.HitByType;
using PointIncreaseSource = Skirmora.LeaderboardController.PointIncreaseSource;

namespace Skirmora.SwarmLogic;

// How swarms leave the battlefield, and what follows when the last one has.
public sealed partial class SwarmGroupController
{
    /// <summary>Asks the master to take a swarm off the battlefield.</summary>
    public void DeactivateSwarm(SwarmController swarm, bool isSwarmMerge, HitByType hitByType, bool isLastManStandingRespawnKill)
    {
        if (IsOwner())
            OnSwarmDeactivate.Raise(swarm);
        networkSwarmGroup.SendDeactivateSwarm(swarm.GetSwarmId(), isSwarmMerge, hitByType, isLastManStandingRespawnKill);
    }

    /// <summary>The last man standing is looked for: whoever came back since has to go again.</summary>
    public void DeactivateRespawnedSwarm()
    {
        foreach (var swarm in swarms.ToArray())
            DeactivateSwarm(swarm, false, HitByType.None, true);
    }

    public void RequestDeactivateSwarm(int swarmID, bool isSwarmMerge, HitByType hitByType, bool isLastManStandingRespawnKill)
    {
        // An army dies once, however often its last swarm is hit.
        if (FindSwarm(swarmID) is not { } swarm)
            return;
        var deathPosition = swarm.GetSwarmPosition();
        if (!isSwarmMerge && !isLastManStandingRespawnKill && swarm.IsVisible)
            FXPool.Instance?.Play(FXPool.PoolType.DeathCloudFx, deathPosition);
        if (hitByType != HitByType.None && !isLastManStandingRespawnKill && swarm.IsVisible)
            FXPool.Instance?.Play(FXPool.PoolType.DeathCycleFx, deathPosition)?.Get<DeathCycleFx>()!.Init(swarm);
        if (!isSwarmMerge && !isLastManStandingRespawnKill)
            swarm.Troop.Fall(isLast: swarms.Count == 1);
        var hadHero = swarm.HasHero;
        swarm.DeactivateSwarm();
        AddSwarmToGroupPool(swarm);
        if (hadHero)
            TransferGroupHero();
        if (Multiplayer.Client.Room.IsMaster && !IsAlive())
            networkSwarmGroup.SendDestroyOnMerge(
                SwarmsController.Instance?.LastWinningSwarmGroup ?? 0, deathPosition, hitByType, isLastManStandingRespawnKill);
    }

    /// <summary>The army is dead.</summary>
    public void RequestDestroyOnMerge(int winnerId, Vector3 lastSwarmPositon, HitByType hitByType, bool isLastManStandingRespawnKill)
    {
        if (!isLastManStandingRespawnKill)
        {
            if (winnerId == Multiplayer.Client.LocalPlayer.Actor)
                CountKill();
            ActiveBuffId = 0;
            SwarmsController.Instance?.GetSwarmGroupByID(winnerId)?.CheerAfterLastBlow();
            OnPlayerKilled.Raise(groupID, winnerId, isPlayerGroup, hitByType);
            if (Multiplayer.Client.Room.IsMaster)
                ScoreDeath(SwarmsController.Instance?.GetSwarmGroupByID(winnerId));
            if (IsOwner())
                Run(PlayDeathAnimation(winnerId, lastSwarmPositon));
        }
        if (IsOwner())
            SwarmIndicatorController.Instance?.RemoveSwarmInidicator(groupID);
    }

    void CheerAfterLastBlow() => After(Troop.LastBlow + 0.2f, () => swarms.ForEach(static swarm => swarm.Troop.Cheer()));

    void CountKill()
    {
        if (IsRanked)
            GameController.Instance?.RegisterKill();
        if (Balancing.Instance.XpForKillActive)
            GameController.Instance?.RegisterAndGiveXpGain(Balancing.Instance.XpKillPlayer);
        GUIController.Instance?.ShowKilledPlayer(GetPlayerName());
    }

    static bool IsRanked => (GameState.Instance?.CurrentPlayMode ?? GameState.PlayMode.Battle) is GameState.PlayMode.Battle or GameState.PlayMode.Endless;

    void ScoreDeath(SwarmGroupController? killer)
    {
        if (killer != this)
            killer?.AddScore(Balancing.Instance.PointsPerKill, kill: 1, death: 0, PointIncreaseSource.EnemyKilled);
        AddScore(0, kill: 0, death: 1, PointIncreaseSource.Mercenary);
    }

    /// <summary>What the one sees who runs the dead army.</summary>
    IEnumerator<Wait> PlayDeathAnimation(int winnerId, Vector3 lastSwarmPositon)
    {
        var isWinner = winnerId == Multiplayer.Client.LocalPlayer.Actor;
        var isOwnDeath = isPlayerGroup && (!isWinner || winnerId == groupID);
        if (isOwnDeath)
        {
            MainUIController.Instance?.HidePotionWheel();
            CameraController.Instance?.ZoomToLastSwarm(lastSwarmPositon);
            OnFocusOnDeathPosition.Raise(true);
        }
        FXPool.Instance?.Play(FXPool.PoolType.TombStoneFx, lastSwarmPositon);
        yield return Wait.Seconds(isWinner ? 4 : 3);
        if (isOwnDeath)
            ShowKiller(SwarmsController.Instance?.GetSwarmGroupByID(winnerId));
        if (isPlayerGroup)
            yield break;
        AiVision.DisableAi();
        After(BotRespawnDelay, DelayedBotRespawn);
    }

    void ShowKiller(SwarmGroupController? killer)
    {
        if (killer != null)
            CameraController.Instance?.FollowSwarm(killer, isEnemy: true);
        killer ??= this;
        GUIController.Instance?.ShowKilledByAndRespawnDelayed(killer.AsRoomPlayer, killer);
        OnFocusOnDeathPosition.Raise(false);
        if (IsRanked)
            GameController.Instance?.RegisterDeath();
    }

    /// <summary>The army's player, or a record that stands for its bot.</summary>
    RoomPlayer AsRoomPlayer =>
        isPlayerGroup && shared.Owner is { } owner ? owner : LeaderboardController.MakeBotPlayer(GetPlayerName());
}

using GameMusic = Skirmora.Quillfen.Sound.AudioController.GameMusic;

namespace Skirmora.Quillfen.Sound;

// Sounds of the battle. Most are only played for the player's own army, or for what happens in view.
public sealed partial class AudioEventHandler
{
    /// <summary>The music becomes urgent when a player has this share of the points needed to win.</summary>
    const float CloseToVictory = 0.5f;

    bool aPlayerIsCloseToVictory;

    static bool IsOwn(int armyId) => armyId == Multiplayer.Client.LocalPlayer.Actor;

    /// <summary>
    /// Whether the player should hear what happens to this army. Always true in scripted battles; otherwise only for the player's own army.
    /// </summary>
    static bool Concerns(int armyId) => IsOwn(armyId) || !MatchRules.Now.IsWholeRound;

    void HandleOnMatchCountdownStarted()
    {
        if (!MatchRules.Now.IsWholeRound)
            return;
        Audio.BlendMusicAudioSourceVolume(GameMusic.MainTheme, 0, 1);
        Play(SoundId.BattleCountdown);
    }

    void HandleOnMatchCountdownEnded(bool afterRespawn) => Play(SoundId.BattleStart);

    void HandleOnLeaderboardChanged(Dictionary<RoomPlayer, PlayerScore> scores)
    {
        if (aPlayerIsCloseToVictory || MatchRules.Now.IsEndless)
            return;
        foreach (var score in scores.Values)
            aPlayerIsCloseToVictory |= score.Score >= Balancing.Instance.PointsNeededToWinRound * CloseToVictory;
        if (aPlayerIsCloseToVictory)
            DynamicMusicController.Instance?.Play(SoundId.BattleTheme02);
    }

    void HandleOnCancelGame(bool forceCancel, bool skipWaitingTime)
    {
        Audio.BlendMusicAudioSourceVolume(GameMusic.BattleTheme, 0, 1);
        DynamicMusicController.Instance?.PlayMenuMusic(SoundId.MainMenuMusic);
    }

    void HandleOnEnemyArmyCollision(SwarmController swarm1, SwarmController swarm2, Vector3 contactPoint)
    {
        if (Helpers.EventOnScreen(contactPoint))
            PlayRandomHitSound();
    }

    static void PlayRandomHitSound() => PlayOneOf(SoundId.HitSound1, SoundId.HitSound2, SoundId.HitSound3, SoundId.HitSkull);

    void HandleOnPlayerKilled(int victimId, int killerId, bool victimWasPlayer, HitByType hitByType)
    {
        if (IsOwn(victimId))
            Play(SoundId.VikingDeath);
        else if (IsOwn(killerId))
            Play(SoundId.VikingKill);
    }

    void HandleOnSwarmWinFight(int ownerId)
    {
        if (!Concerns(ownerId))
            return;
        PlayRandomHitSound();
        PlayOneOf(SoundId.VikingCheer01, SoundId.VikingCheer02);
    }

    void HandleOnSwarmLooseFight(int ownerId)
    {
        if (Concerns(ownerId))
            PlayOneOf(SoundId.VikingLoss01, SoundId.VikingLoss02);
    }

    void HandleOnSwarmHitByDragon(int ownerId) => PlayHeavyHit(ownerId);
    void HandleOnSwarmHitBySword(int ownerId) => PlayHeavyHit(ownerId);

    static void PlayHeavyHit(int ownerId)
    {
        if (Concerns(ownerId))
            Play(SoundId.HitSkull);
    }

    void HandleOnSwarmHitByTerrorGoat(int attackerId, int victimId)
    {
        if (IsOwn(attackerId) || IsOwn(victimId))
            Play(SoundId.HitSkull);
    }

    void HandleOnSwarmSplit(SwarmController swarm, int shockWaveScale)
    {
        if (swarm.IsMine() && swarm.IsPlayerSwarm() && Helpers.EventOnScreen(swarm.GetSwarmPosition()))
            Play(SoundId.VikingSplit);
    }

    void HandleOnRangeAttackInitialized(int groupId, bool isMine, bool isPlayerGroup)
    {
        if (IsOwn(groupId))
            Play(SoundId.ArrowDraw);
    }

    void HandleOnRangeAttackAborted(int groupId, bool isMine, bool isPlayerGroup)
    {
        if (IsOwn(groupId))
            Play(SoundId.ArrowCancel);
    }

    void HandleOnRangeAttackFired(Vector3 origin, int groupId, bool isMine, bool isPlayerGroup)
    {
        if (Helpers.EventOnScreen(origin))
            Play(SoundId.ArrowShot);
    }

    void HandleOnRangeAttackArrowsHitTargetArea(int ownerId, Vector3 position) => PlayImpact(SoundId.ArrowHit, ownerId, position);
    void HandleOnBombExploded(int ownerId, Vector3 position) => PlayImpact(SoundId.BombXplosion, ownerId, position);

    static void PlayImpact(SoundId sound, int ownerId, Vector3 position)
    {
        if (IsOwn(ownerId) || Helpers.EventOnScreen(position))
            Play(sound);
    }

    void HandleOnSkillUsed(int groupId, ActiveSkillType skill)
    {
        if (Concerns(groupId) && SkillKind.Of(skill)?.Sound is { } sound)
            Play(sound);
    }

    void HandleOnSwarmPickedUpMercenaries(int ownerId, Vector3 position)
    {
        if (IsOwn(ownerId))
            Play(SoundId.PickupSoldier);
    }

    void HandleOnSwarmStrengthChanged(int ownerId, bool increased, int newStrength)
    {
        if (increased && IsOwn(ownerId))
            Play(SoundId.VikingStrength);
    }

    void HandleOnSwarmLeveled(int groupId, bool grow)
    {
        if (grow && IsOwn(groupId))
            Play(SoundId.XPReward);
    }

    void HandleOnSwarmBecameHiddenByTrees(int ownerId, Vector3 position)
    {
        if (IsOwn(ownerId) && Dice.Effects.Chance(0.35f))
            PlayOneOf(SoundId.Trees1, SoundId.Trees2);
    }

    void HandleOnPowerUpUsed(SwarmGroupController army, PowerUp.PowerUpType powerUp, Vector3 origin)
    {
        if (Helpers.EventOnScreen(origin) && PowerUpKind.Of(powerUp)?.Sound is { } sound)
            Play(sound);
    }

    void HandleOnPowerStarSwarm(SwarmController swarm, bool isActive)
    {
        if (!IsOwn(swarm.GetGroupId()))
            return;
        if (isActive)
            DynamicMusicController.Instance?.Play(SoundId.PowerStar);
        else if (swarm.ParentGroup?.GetSwarms().Exists(static other => other.CurrentSubSwarmState == SubSwarmState.PowerStar) != true)
            DynamicMusicController.Instance?.End(SoundId.PowerStar);
    }
}

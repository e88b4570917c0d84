namespace Skirmora.Quillfen.Sound;

// Sounds of the heroes in a battle.
public sealed partial class AudioEventHandler
{
    /// <summary>Plays the sound of three heroes' skills. Those of the other heroes have their own handlers.</summary>
    void HandleOnHeroSkillUsed(int heroId, Vector3 position)
    {
        if ((Hero.HeroIds)heroId is Hero.HeroIds.Vikings_Nurgrim or Hero.HeroIds.Vikings_Mjolnar or Hero.HeroIds.Vikings_Bjoern
            && Helpers.EventOnScreen(position))
            Player.Instance?.GetNationHeroByID(heroId)?.PlayHeroSkillSound();
    }

    void HandleOnHeroVoodooPoisonCloudDropped(int groupId)
    {
        if (!IsOwn(groupId))
            return;
        Play(SoundId.HeroVoodooMusic);
        PlayOneOf(SoundId.HeroVoodooSpell1, SoundId.HeroVoodooSpell2, SoundId.HeroVoodooSpell3);
    }

    void HandleOnHeroTeleport(int groupId, bool appear)
    {
        if (Concerns(groupId))
            Play(appear
                ? Dice.Effects.Pick([SoundId.HeroTeleporterAppear1, SoundId.HeroTeleporterAppear2, SoundId.HeroTeleporterAppear3])
                : SoundId.HeroTeleporterDisappear);
    }

    void HandleOnZoomOutCameraForTeleporter(int zoomFactor) => Play(SoundId.HeroTeleporterZoomOut);

    void HandleOnHeroRangeAttackInitialized(Vector3 origin, bool isMine, bool isPlayerGroup)
    {
        if (Helpers.EventOnScreen(origin))
            Play(SoundId.MjolnarActivated);
    }

    void HandleOnHeroRangeAttackFired(Vector3 origin, int groupId, bool isMine, bool isPlayerGroup)
    {
        if (Helpers.EventOnScreen(origin))
            Play(SoundId.MjolnarLightning);
    }

    void HandleOnTerrorGoatStateChanged(TerrorGoat terrorGoat, int groupId, bool isActive)
    {
        if (!IsOwn(groupId))
            return;
        if (!isActive)
        {
            EndTerrorGoatMusic();
            return;
        }
        PlayOneOf(SoundId.HeroTerrorGoatActivated1, SoundId.HeroTerrorGoatActivated2);
        After(1, StartTerrorGoatMusic);
    }

    static void StartTerrorGoatMusic() => DynamicMusicController.Instance?.Play(SoundId.HeroTerrorGoatMusic);

    void EndTerrorGoatMusic()
    {
        Cancel(StartTerrorGoatMusic);
        DynamicMusicController.Instance?.End(SoundId.HeroTerrorGoatMusic);
    }

    void HandleOnTerrorGoatBombExplosionStarted(int ownerId, Vector3 position)
    {
        if (IsOwn(ownerId) || Helpers.EventOnScreen(position))
            Play(SoundId.BombXplosion);
        if (IsOwn(ownerId))
            EndTerrorGoatMusic();
    }
}

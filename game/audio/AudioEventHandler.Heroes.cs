namespace Skirmora.Quillfen.Sound;

// What heroes do in a battle.
public sealed partial class AudioEventHandler
{
    void HandleOnHeroSkillUsed(int heroId, Vector3 position)
    {
        if (Helpers.EventOnScreen(position) && FindVoice((Hero.HeroIds)heroId) is { } voice)
            Play(voice);
    }

    /// <summary>What the others do has a sound of its own.</summary>
    static SoundId? FindVoice(Hero.HeroIds hero) => hero switch
    {
        Hero.HeroIds.Vikings_Nurgrim => SoundId.HeroNurgrimSkill,
        Hero.HeroIds.Vikings_Bjoern => SoundId.HeroBjornSkill,
        _ => null,
    };

    void HandleOnHeroVoodooPoisonCloudDropped(int groupId)
    {
        if (IsOwn(groupId))
            Play(Dice.Effects.Pick([SoundId.HeroVoodooSpell1, SoundId.HeroVoodooSpell2, SoundId.HeroVoodooSpell3]));
    }

    void HandleOnHeroTeleport(int groupId, bool appear)
    {
        if (IsOwn(groupId))
            Play(appear
                ? Dice.Effects.Pick([SoundId.HeroTeleporterAppear1, SoundId.HeroTeleporterAppear2, SoundId.HeroTeleporterAppear3])
                : SoundId.HeroTeleporterDisappear);
    }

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
        if (isActive && IsOwn(groupId))
            Play(Dice.Effects.Pick([SoundId.HeroTerrorGoatActivated1, SoundId.HeroTerrorGoatActivated2]));
    }

    void HandleOnTerrorGoatBombExplosionStarted(int ownerId, Vector3 position)
    {
        if (IsOwn(ownerId) || Helpers.EventOnScreen(position))
            Play(SoundId.BombXplosion);
    }
}

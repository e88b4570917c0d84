namespace Skirmora.Heroes;

/// <summary>The voices of the heroes.</summary>
public static class HeroSounds
{
    /// <param name="Equipt">Played when the hero becomes the leader.</param>
    /// <param name="MoveOrders">The hero's answers to orders in battle.</param>
    public sealed record HeroSoundSet(SoundId Selected, SoundId Equipt, SoundId Skill, SoundId LevelUp, SoundId[] MoveOrders);

    static readonly Dictionary<Hero.HeroIds, HeroSoundSet> Sets = new()
    {
        [Hero.HeroIds.Vikings_Nurgrim] = new(SoundId.HeroNurgrimSelect, SoundId.HeroNurgrimEquip, SoundId.HeroNurgrimSkill, SoundId.HeroNurgrimLevelUp,
            [SoundId.HeroNurgrimTap01, SoundId.HeroNurgrimTap02, SoundId.HeroNurgrimTap03, SoundId.HeroNurgrimTap04]),
        [Hero.HeroIds.Vikings_Mjolnar] = new(SoundId.HeroMjolnarSelect, SoundId.HeroMjolnarEquip, SoundId.HeroMjolnarSkill, SoundId.HeroMjolnarLevelUp,
            [SoundId.HeroMjolnarLevelUp, SoundId.HeroMjolnarTap02, SoundId.HeroMjolnarTap03, SoundId.HeroMjolnarTap04]),
        [Hero.HeroIds.Vikings_Bjoern] = new(SoundId.HeroBjornSelect, SoundId.HeroBjornEquip, SoundId.HeroBjornSkill, SoundId.HeroBjornLevelUp,
            [SoundId.HeroBjornTap01, SoundId.HeroBjornTap02, SoundId.HeroBjornTap03, SoundId.HeroBjornTap04]),
        [Hero.HeroIds.Vikings_Voodoo] = new(SoundId.HeroVoodooSelect, SoundId.HeroVoodooEquip, SoundId.HeroVoodooSkill, SoundId.HeroVoodooLevelUp,
            [SoundId.HeroVoodooLevelUp, SoundId.HeroVoodooTap01, SoundId.HeroVoodooTap02, SoundId.HeroVoodooTap03]),
        [Hero.HeroIds.Vikings_Teleporter] = new(
            SoundId.HeroTeleporterSelect, SoundId.HeroTeleporterEquip, SoundId.HeroTeleporterSkill, SoundId.HeroTeleporterLevelUp,
            [SoundId.HeroTeleporterLevelUp, SoundId.HeroTeleporterTap01, SoundId.HeroTeleporterTap02, SoundId.HeroTeleporterTap03]),
        [Hero.HeroIds.Vikings_TerrorGoat] = new(
            SoundId.HeroTerrorGoatSelect, SoundId.HeroTerrorGoatEquip, SoundId.HeroTerrorGoatSkill, SoundId.HeroTerrorGoatLevelUp,
            [SoundId.HeroTerrorGoatLevelUp, SoundId.HeroTerrorGoatTap01, SoundId.HeroTerrorGoatTap02, SoundId.HeroTerrorGoatTap03]),
    };

    /// <summary>The sounds of a hero; null if the id is unknown.</summary>
    public static HeroSoundSet? GetHeroSoundSet(int id)
    {
        if (Sets.TryGetValue((Hero.HeroIds)id, out var sounds))
            return sounds;
        Log.Warning($"No HeroSoundSet defined for HeroID {id}");
        return null;
    }

    /// <summary>Plays the sound of the hero's skill, and then his voice.</summary>
    public static void PlayEntrance(int id)
    {
        var (noises, voice) = (Hero.HeroIds)id switch
        {
            Hero.HeroIds.Vikings_Nurgrim => ([SoundId.BombXplosion], SoundId.HeroNurgrimSkill),
            Hero.HeroIds.Vikings_Bjoern => ([SoundId.HeroBjornSkill], SoundId.HeroBjornTap01),
            Hero.HeroIds.Vikings_Mjolnar => ([SoundId.MjolnarActivated, SoundId.MjolnarLightning], SoundId.HeroMjolnarTap03),
            Hero.HeroIds.Vikings_Voodoo => ([SoundId.HeroVoodooSkill], SoundId.HeroVoodooTap01),
            Hero.HeroIds.Vikings_Teleporter => ([SoundId.HeroTeleporterSkill], SoundId.HeroTeleporterTap01),
            Hero.HeroIds.Vikings_TerrorGoat => ([SoundId.HeroTerrorGoatSkill], SoundId.HeroTerrorGoatTap01),
            _ => ((SoundId[])[], SoundId.Horn1),
        };
        AudioLocator.GetAudio().PlayDelayedSound(voice, 0.5f);
        foreach (var noise in noises)
            AudioLocator.GetAudio().PlaySound(noise);
    }
}

using static Skirmora.SoundId;

namespace Skirmora.Heroes;

/// <summary>The voices of the heroes.</summary>
public static class HeroSounds
{
    /// <summary>What is heard of one hero.</summary>
    /// <param name="Selected">The player looks at him in the menu.</param>
    /// <param name="Equipt">He takes the lead.</param>
    /// <param name="MoveOrders">His answers to orders in battle.</param>
    public sealed record HeroSoundSet(SoundId Selected, SoundId Equipt, IReadOnlyList<SoundId> MoveOrders, SoundId Skill, SoundId LevelUp);

    public static readonly HeroSoundSet BjoernSoundSet = new(
        HeroBjornSelect, HeroBjornEquip, [HeroBjornTap01, HeroBjornTap02, HeroBjornTap03, HeroBjornTap04], HeroBjornSkill, HeroBjornLevelUp);

    public static readonly HeroSoundSet NurgrimSoundSet = new(
        HeroNurgrimSelect, HeroNurgrimEquip, [HeroNurgrimTap01, HeroNurgrimTap02, HeroNurgrimTap03, HeroNurgrimTap04], HeroNurgrimSkill, HeroNurgrimLevelUp);

    public static readonly HeroSoundSet MjoelnarSoundSet = new(
        HeroMjolnarSelect, HeroMjolnarEquip, [HeroMjolnarLevelUp, HeroMjolnarTap02, HeroMjolnarTap03, HeroMjolnarTap04], HeroMjolnarSkill, HeroMjolnarLevelUp);

    public static readonly HeroSoundSet TeleporterSoundSet = new(
        HeroTeleporterSelect, HeroTeleporterEquip, [HeroTeleporterLevelUp, HeroTeleporterTap01, HeroTeleporterTap02, HeroTeleporterTap03],
        HeroTeleporterSkill, HeroTeleporterLevelUp);

    public static readonly HeroSoundSet VoodooSoundSet = new(
        HeroVoodooSelect, HeroVoodooEquip, [HeroVoodooLevelUp, HeroVoodooTap01, HeroVoodooTap02, HeroVoodooTap03], HeroVoodooSkill, HeroVoodooLevelUp);

    public static readonly HeroSoundSet TerrorGoatSoundSet = new(
        HeroTerrorGoatSelect, HeroTerrorGoatEquip, [HeroTerrorGoatLevelUp, HeroTerrorGoatTap01, HeroTerrorGoatTap02, HeroTerrorGoatTap03],
        HeroTerrorGoatSkill, HeroTerrorGoatLevelUp);

    public static HeroSoundSet? GetHeroSoundSet(int id)
    {
        if (Enum.IsDefined((Hero.HeroIds)id) && id > 0)
            return GetHeroSoundSet((Hero.HeroIds)id);
        Log.Warning($"No HeroSoundSet defined for HeroID {id}");
        return null;
    }

    public static HeroSoundSet? GetHeroSoundSet(Hero.HeroIds hero)
    {
        switch (hero)
        {
            case Hero.HeroIds.Vikings_Nurgrim: return NurgrimSoundSet;
            case Hero.HeroIds.Vikings_Mjolnar: return MjoelnarSoundSet;
            case Hero.HeroIds.Vikings_Bjoern: return BjoernSoundSet;
            case Hero.HeroIds.Vikings_Voodoo: return VoodooSoundSet;
            case Hero.HeroIds.Vikings_Teleporter: return TeleporterSoundSet;
            case Hero.HeroIds.Vikings_TerrorGoat: return TerrorGoatSoundSet;
            default:
                Log.Warning($"No HeroSoundSet defined for Hero {hero}");
                return null;
        }
    }

    extension(Hero hero)
    {
        public void PlayHeroSelectedSound() => Play(hero, static voice => voice.Selected);
        public void PlayHeroEquiptSound() => Play(hero, static voice => voice.Equipt);
        public void PlayHeroSkillSound() => Play(hero, static voice => voice.Skill);
        public void PlayHeroLevelUpSound() => Play(hero, static voice => voice.LevelUp);
        public void PlayHeroMoveOrderSound() => Play(hero, static voice => voice.MoveOrders[Dice.Effects.Int(0, voice.MoveOrders.Count)]);
    }

    static void Play(Hero hero, Func<HeroSoundSet, SoundId> choose)
    {
        if (GetHeroSoundSet(hero.Id) is { } voice)
            AudioLocator.GetAudio().PlaySound(choose(voice));
    }
}

using static Skirmora.ActiveSkills.ActiveSkillType;

namespace Skirmora.ActiveSkills;

/// <summary>A kind of skill, with everything that others need to know about it. Its texts have its type in their keys.</summary>
/// <param name="Color">The colour of its card and its button.</param>
/// <param name="Sign">The picture that stands for it.</param>
/// <param name="Receive">Declares the remote calls of the army's owner for it; null for a skill that only creates objects or is permanent.</param>
/// <param name="Goal">The kind of goal that a use counts towards in quests.</param>
/// <param name="Sound">The sound of a use, unless its effects make their own.</param>
/// <param name="IsLasting">Whether it works for as long as the army has its card, and so has no button.</param>
/// <param name="DoesMoreWithStars">Whether cards with two or more stars do something new, and don't only have higher numbers.</param>
public sealed record SkillKind(
    ActiveSkillType Type, string Color, string Sign, Func<ActiveSkillData, ActiveSkill> Make, Action<ArmySkills>? Receive,
    MissionTarget? Goal = null, SoundId? Sound = null, bool IsLasting = false, bool DoesMoreWithStars = false)
{
    public static readonly SkillKind[] All =
    [
        new(ActiveSkillType.RangeAttack, "blue", "icon/high-shot", card => new ActiveSkillRangeAttack(card), ActiveSkillRangeAttack.Receive, MissionTarget.RangeFire),
        new(Schild, "green", "icon/viking-shield", card => new ActiveSkillShield(card), ActiveSkillShield.Receive),
        new(Split, "orange", "icon/split-arrows", card => new ActiveSkillSplit(card), ActiveSkillSplit.Receive, MissionTarget.Split),
        new(Dragon, "purple", "icon/spiked-dragon-head", card => new ActiveSkillDragon(card), Receive: null, Sound: SoundId.DragonFire),
        new(Sword, "red", "icon/rune-sword", card => new ActiveSkillSword(card), ActiveSkillSword.Receive, Sound: SoundId.Swoosh),
        new(Speed, "yellow", "icon/sprint", card => new ActiveSkillSpeed(card), Receive: null, IsLasting: true),

        // The skills of heroes. Their goals in quests and their sounds belong to the hero.
        new(WildStrike, "red", "icon/ram", card => new ActiveHeroSkillWildStrike(card), InstantHeroSkill.Receive),
        new(LightningStrike, "blue", "icon/high-voltage", card => new ActiveHeroSkillLightningStrike(card), ActiveHeroSkillLightningStrike.Receive),
        new(ProtectiveShield, "orange", "icon/heart-shield", card => new ActiveHeroSkillProtectiveShield(card), InstantHeroSkill.Receive, DoesMoreWithStars: true),
        new(PoisonCloud, "green", "icon/poison-cloud", card => new ActiveHeroSkillPoisonCloud(card), Receive: null),
        new(Teleporter, "purple", "icon/magic-portal", card => new ActiveHeroSkillTeleport(card), ActiveHeroSkillTeleport.Receive, DoesMoreWithStars: true),
        new(ActiveSkillType.TerrorGoat, "red", "icon/goat", card => new ActiveHeroSkillTerrorGoat(card), Receive: null, DoesMoreWithStars: true),
    ];

    static readonly Dictionary<ActiveSkillType, SkillKind> ByType = All.ToDictionary(kind => kind.Type);

    /// <summary>The face of the card in battle.</summary>
    public string Face => IsLasting ? "skill/lasting" : $"skill/{Color}/normal";

    public bool BelongsToHero => Type >= WildStrike;

    /// <summary>Null for a type that stands for no skill, or that a newer version has saved.</summary>
    public static SkillKind? Of(ActiveSkillType type) => ByType.GetValueOrDefault(type);
}

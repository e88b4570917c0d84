using static Skirmora.ActiveSkills.ActiveSkillType;

namespace Skirmora.ActiveSkills;

/// <summary>A kind of skill and its properties. Its title and description are looked up by its type.</summary>
/// <param name="Color">The colour of the skill's card and button.</param>
/// <param name="Sign">The skill's icon.</param>
/// <param name="Receive">Declares the skill's remote calls; null if it has none.</param>
/// <param name="Goal">The quest goal that each use counts towards.</param>
/// <param name="Sound">The sound when the skill is used; null if its effects have their own.</param>
/// <param name="IsLasting">Whether the skill is permanent: it works for as long as the army has the card, and has no button.</param>
/// <param name="DoesMoreWithStars">Whether cards with more stars have an additional effect, not just higher values.</param>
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

        // The skills of heroes. Their quest goals and sounds are defined with the hero.
        new(WildStrike, "red", "icon/crossed-axes", card => new ActiveHeroSkillWildStrike(card), InstantHeroSkill.Receive),
        new(LightningStrike, "blue", "icon/high-voltage", card => new ActiveHeroSkillLightningStrike(card), ActiveHeroSkillLightningStrike.Receive),
        new(ProtectiveShield, "orange", "icon/heart-shield", card => new ActiveHeroSkillProtectiveShield(card), InstantHeroSkill.Receive, DoesMoreWithStars: true),
        new(PoisonCloud, "green", "icon/poison-cloud", card => new ActiveHeroSkillPoisonCloud(card), Receive: null),
        new(Teleporter, "purple", "icon/magic-portal", card => new ActiveHeroSkillTeleport(card), ActiveHeroSkillTeleport.Receive, DoesMoreWithStars: true),
        new(ActiveSkillType.TerrorGoat, "red", "icon/goat", card => new ActiveHeroSkillTerrorGoat(card), Receive: null, DoesMoreWithStars: true),
    ];

    static readonly Dictionary<ActiveSkillType, SkillKind> ByType = All.ToDictionary(kind => kind.Type);

    /// <summary>The picture of the card in battle.</summary>
    public string Face => IsLasting ? "skill/lasting" : $"skill/{Color}/normal";

    public bool BelongsToHero => Type >= WildStrike;

    /// <summary>Finds the kind of skill by its type. Null for "None", or for a type that was added in a newer version.</summary>
    public static SkillKind? Of(ActiveSkillType type) => ByType.GetValueOrDefault(type);
}

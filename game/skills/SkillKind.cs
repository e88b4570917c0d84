using static Skirmora.ActiveSkills.ActiveSkillType;

namespace Skirmora.ActiveSkills;

/// <summary>A kind of skill, with all that others have to know of it. Its texts have its type in their keys.</summary>
/// <param name="Color">Of its card and its button.</param>
/// <param name="Sign">The picture by which one knows it.</param>
/// <param name="Receive">Declares what an army's owner tells everybody about it; none for a skill that only makes things or lasts.</param>
/// <param name="Goal">What a use counts as in quests.</param>
/// <param name="Sound">Of a use, as far as nothing is heard of what it does.</param>
/// <param name="IsLasting">It works for as long as the army has its card. So it has no button.</param>
/// <param name="DoesMoreWithStars">From two stars on there is more to say about it than other numbers.</param>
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

        // Those of heroes. What quests count of them and how they sound belongs to the hero.
        new(WildStrike, "red", "icon/ram", card => new ActiveHeroSkillWildStrike(card), InstantHeroSkill.Receive),
        new(LightningStrike, "blue", "icon/high-voltage", card => new ActiveHeroSkillLightningStrike(card), ActiveHeroSkillLightningStrike.Receive),
        new(ProtectiveShield, "orange", "icon/heart-shield", card => new ActiveHeroSkillProtectiveShield(card), InstantHeroSkill.Receive, DoesMoreWithStars: true),
        new(PoisonCloud, "green", "icon/poison-cloud", card => new ActiveHeroSkillPoisonCloud(card), Receive: null),
        new(Teleporter, "purple", "icon/magic-portal", card => new ActiveHeroSkillTeleport(card), ActiveHeroSkillTeleport.Receive, DoesMoreWithStars: true),
        new(ActiveSkillType.TerrorGoat, "red", "icon/goat", card => new ActiveHeroSkillTerrorGoat(card), Receive: null, DoesMoreWithStars: true),
    ];

    static readonly Dictionary<ActiveSkillType, SkillKind> ByType = All.ToDictionary(kind => kind.Type);

    /// <summary>The card in battle.</summary>
    public string Face => IsLasting ? "skill/lasting" : $"skill/{Color}/normal";

    public bool IsHeros => Type >= WildStrike;

    /// <summary>None for a type that stands for none, or that a newer program has saved.</summary>
    public static SkillKind? Of(ActiveSkillType type) => ByType.GetValueOrDefault(type);
}

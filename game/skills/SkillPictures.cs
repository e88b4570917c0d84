namespace Skirmora.UI;

/// <summary>By what one knows a skill at a glance: its sign, and the colour of its card.</summary>
public static class SkillPictures
{
    public static string ColorOf(ActiveSkillType skill) => skill switch
    {
        ActiveSkillType.RangeAttack => "blue",
        ActiveSkillType.Schild => "green",
        ActiveSkillType.Split => "orange",
        ActiveSkillType.Dragon => "purple",
        ActiveSkillType.Sword => "red",
        ActiveSkillType.WildStrike => "red",
        ActiveSkillType.LightningStrike => "blue",
        ActiveSkillType.ProtectiveShield => "orange",
        ActiveSkillType.PoisonCloud => "green",
        ActiveSkillType.Teleporter => "purple",
        ActiveSkillType.TerrorGoat => "red",
        _ => "yellow",
    };

    /// <summary>The card in battle. Who has a button there can press it; the lasting skill works by itself.</summary>
    public static string FaceOf(ActiveSkillType skill) => skill == ActiveSkillType.Speed ? "skill/lasting" : $"skill/{ColorOf(skill)}/normal";

    public static string SignOf(ActiveSkillType skill) => skill switch
    {
        ActiveSkillType.RangeAttack => "icon/high-shot",
        ActiveSkillType.Schild => "icon/viking-shield",
        ActiveSkillType.Split => "icon/split-arrows",
        ActiveSkillType.Dragon => "icon/spiked-dragon-head",
        ActiveSkillType.Sword => "icon/rune-sword",
        ActiveSkillType.WildStrike => "icon/ram",
        ActiveSkillType.LightningStrike => "icon/high-voltage",
        ActiveSkillType.ProtectiveShield => "icon/heart-shield",
        ActiveSkillType.PoisonCloud => "icon/poison-cloud",
        ActiveSkillType.Teleporter => "icon/magic-portal",
        ActiveSkillType.TerrorGoat => "icon/goat",
        _ => "icon/sprint",
    };
}

namespace Skirmora;

/// <summary>The properties of bots of one strength. Each bot has its own copy.</summary>
public sealed class BotDifficulty
{
    public AiStrength Strength { get; set; } = AiStrength.Easy;
    public AiSkillSet SkillSet { get; set; } = new();

    /// <summary>The lowest and the highest level of the bot's forge upgrades.</summary>
    public Vector2 NationUpgradeMinMaxLevel { get; set; }

    /// <summary>The lowest and the highest level of the bot's hero.</summary>
    public Vector2 HeroUpgradeMinMaxLevel { get; set; }

    public BotDifficulty Clone()
    {
        var clone = (BotDifficulty)MemberwiseClone();
        clone.SkillSet = SkillSet.Clone();
        return clone;
    }
}

namespace Skirmora;

/// <summary>The bots that a player meets from this level on.</summary>
public sealed class PlayerLevel
{
    public int Level { get; set; }
    public BotAiLevelProbability[] AvailableAis { get; set; } = [];
}

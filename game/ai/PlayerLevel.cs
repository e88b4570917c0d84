namespace Skirmora;

/// <summary>Which bots a player meets from a level on.</summary>
public sealed class PlayerLevel
{
    public int Level { get; set; }
    public BotAiLevelProbability[] AvailableAis { get; set; } = [];
}

namespace Skirmora;

/// <summary>The probability that a bot has this strength, from 0 to 1.</summary>
public sealed class BotAiLevelProbability
{
    public AiStrength Level { get; set; } = AiStrength.Easy;
    public float Probability { get; set; }
}

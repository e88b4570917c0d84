namespace Skirmora;

/// <summary>How often bots of one strength appear, from 0 to 1.</summary>
public sealed class BotAiLevelProbability
{
    public AiStrength Level { get; set; } = AiStrength.Easy;
    public float Probability { get; set; }
}

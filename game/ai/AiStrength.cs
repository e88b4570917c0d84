namespace Skirmora;

/// <summary>How well a bot plays.</summary>
public enum AiStrength
{
    VeryEasy,
    Easy,
    Medium,
    Hard,
    VeryHard,
}

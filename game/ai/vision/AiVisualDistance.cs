namespace Skirmora;

/// <summary>The zones around a bot's army, from the outermost.</summary>
public enum AiVisualDistance
{
    Visibility,
    Alert,
    Danger,
}

namespace Skirmora;

/// <summary>The zones around a bot's army, the outermost first.</summary>
public enum AiVisualDistance
{
    Visibility,
    Alert,
    Danger,
}

namespace Skirmora.Engine;

/// <summary>The typefaces of the game.</summary>
public enum Font
{
    /// <summary>For running text.</summary>
    Text,

    /// <summary>For titles, buttons and numbers that stand out.</summary>
    Title,
}

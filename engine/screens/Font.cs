namespace Skirmora.Engine;

/// <summary>The typefaces of the game.</summary>
public enum Font
{
    /// <summary>For everything that is read.</summary>
    Text,

    /// <summary>For titles, buttons and numbers that stand out.</summary>
    Title,
}

namespace Skirmora;

/// <summary>Features for the game's developers.</summary>
public static class DebugController
{
    /// <summary>Whether the player is a developer, who gets more panels and uses the development servers. Only set from the command line.</summary>
    public static bool IsDebugBuild { get; set; }

    /// <summary>Raised for each line that is drawn, with its start and end, its colour, and how many seconds it stays.</summary>
    public static Signal<Vector3, Vector3, Color, float> OnLineDrawn { get; } = new();

    public static void DrawLine(Vector3 from, Vector3 to, Color color, float seconds) => OnLineDrawn.Raise(from, to, color, seconds);
}

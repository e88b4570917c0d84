namespace Skirmora;

/// <summary>What only the game's developers get to see.</summary>
public static class DebugController
{
    /// <summary>A developer plays, who has further panels and uses the servers for development. Only the command line says so.</summary>
    public static bool IsDebugBuild { get; set; }

    /// <summary>Whoever wants to see the lines: from, to, their colour, and the seconds for which they stay.</summary>
    public static Signal<Vector3, Vector3, Color, float> OnLineDrawn { get; } = new();

    public static void DrawLine(Vector3 from, Vector3 to, Color color, float seconds) => OnLineDrawn.Raise(from, to, color, seconds);
}

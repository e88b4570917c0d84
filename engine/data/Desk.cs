namespace Skirmora.Engine;

/// <summary>The desktop around the game's window. The window or a test keeps this up to date.</summary>
public static class Desk
{
    static Desk() => App.OnRestart(static () => isInFront = true);

    static bool isInFront = true;

    /// <summary>Whether the game's window is the one in front.</summary>
    public static bool IsInFront
    {
        get => isInFront;
        set
        {
            if (isInFront == value)
                return;
            isInFront = value;
            if (value)
                OnCameToFront.Raise();
        }
    }

    public static Signal OnCameToFront { get; } = new();

    /// <summary>Shows a desktop notification with this text, replacing the game's last one. An empty text removes it.</summary>
    public static Action<string> Notify { get; set; } = static _ => { };
}

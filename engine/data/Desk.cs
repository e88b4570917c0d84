namespace Skirmora.Engine;

/// <summary>What lies around the game's window, which keeps this up to date. Without a window a test does.</summary>
public static class Desk
{
    static Desk() => App.OnRestart(static () => isInFront = true);

    static bool isInFront = true;

    /// <summary>Whether the player looks at the game, and not at another window.</summary>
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

    /// <summary>Shows a text as the game's notification, in place of the last one. An empty text takes that away.</summary>
    public static Action<string> Notify { get; set; } = static _ => { };
}

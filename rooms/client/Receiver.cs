namespace Skirmora.Rooms;

/// <summary>Who may make a remote call, and what it does.</summary>
/// <param name="Name">The call's name.</param>
/// <param name="From">Whose calls are accepted.</param>
/// <param name="Values">The types of its values; the sender may come before them.</param>
/// <param name="Run">Runs the call if its values have the right types.</param>
sealed record Receiver(string Name, From From, Type[] Values, Receiver.Handler Run)
{
    public delegate bool Handler(Arguments arguments);

    /// <summary>The number that stands for a name in messages, the same on every machine.</summary>
    public static int Key(string name)
    {
        var key = 2166136261u;
        foreach (var letter in name)
            key = unchecked((key ^ letter) * 16777619);
        return (int)key;
    }
}

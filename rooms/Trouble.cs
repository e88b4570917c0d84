namespace Skirmora.Rooms;

/// <summary>A bad network to play over, for tests and developers. It takes effect at once.</summary>
public sealed class Trouble
{
    /// <summary>Seconds that a message takes, one way.</summary>
    public double Delay { get; set; }

    /// <summary>Up to so many seconds more, anew for each message.</summary>
    public double Jitter { get; set; }

    /// <summary>The part of the messages (0 to 1) that gets lost and is sent again, holding up those behind it.</summary>
    public double Loss { get; set; }
}

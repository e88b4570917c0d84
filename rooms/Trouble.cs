namespace Skirmora.Rooms;

/// <summary>Simulates a bad network, for tests and developers. It takes effect at once.</summary>
public sealed class Trouble
{
    /// <summary>Seconds that a message takes, one way.</summary>
    public double Delay { get; set; }

    /// <summary>Up to this many seconds more, chosen again for each message.</summary>
    public double Jitter { get; set; }

    /// <summary>The share of messages (0 to 1) that get lost and are sent again, which delays those behind them.</summary>
    public double Loss { get; set; }
}

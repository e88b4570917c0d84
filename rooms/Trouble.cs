namespace Skirmora.Rooms;

/// <summary>Simulates a bad network, for tests and developers. It takes effect at once.</summary>
public sealed class Trouble
{
    /// <summary>Seconds that a message takes, one way.</summary>
    public double Delay { get; set; }

    /// <summary>The longest random delay that is added to a message, in seconds.</summary>
    public double Jitter { get; set; }

    /// <summary>The fraction of messages that are lost and sent again, which delays those behind them.</summary>
    public double Loss { get; set; }
}

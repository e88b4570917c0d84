namespace Skirmora;

/// <summary>Tells how the game is played.</summary>
/// <remarks>To come.</remarks>
public sealed class AnalyticsController : Component
{
    public static AnalyticsController? Instance => null;

    /// <summary>Whether developers play here.</summary>
    public static bool IsTestDevice() => false;

    public void LogEvent(string eventName)
    {
    }

    public void LogEvent(string eventName, IReadOnlyDictionary<string, string> properties)
    {
    }

    public void SetUserProperty(string property, string value)
    {
    }

    public void LogCurrencySink(RewardType type, int value, SinkType sinkReason)
    {
    }
}

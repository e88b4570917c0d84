namespace Skirmora;

/// <summary>Hunts for the leader of a match.</summary>
/// <remarks>To come.</remarks>
public sealed class EventController : Component
{
    public static EventController? Instance => null;

    /// <summary>Draws what may happen in the next match.</summary>
    public void GenerateEventPoolForMatch()
    {
    }

    public List<int> GetAvailableEventIds() => [];

    public void SetAvailableEventsForRound(List<int> eventIds)
    {
    }
}

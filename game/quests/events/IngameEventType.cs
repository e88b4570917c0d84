namespace Skirmora;

/// <summary>The kinds of events in a match.</summary>
public enum IngameEventType
{
    HeadHunter,
}

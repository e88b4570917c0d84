namespace Skirmora;

/// <summary>What may happen in a match.</summary>
public enum IngameEventType
{
    HeadHunter,
}

using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Measures how long a summoned hero stays.</summary>
/// <remarks>To come.</remarks>
public sealed class HeroTimer
{
    /// <summary>Raised with the id of the hero who leaves.</summary>
    public static Signal<int> OnHeroTimerEnded { get; } = new();

    /// <summary>Starts the hero's time, unless it runs for the same card already.</summary>
    public void SetOrUpdateTimer(int skillId)
    {
    }

    public JsonObject Serialize() => [];

    public void Deserialize(JsonNode? json)
    {
    }
}

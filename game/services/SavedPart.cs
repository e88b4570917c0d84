using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>How one controller is loaded and saved.</summary>
/// <param name="Section">The name of its record in a <see cref="SaveGame"/>.</param>
/// <param name="Load">Loads the given record or, if that is null, the data stored on this machine.</param>
/// <param name="Save">Stores the data, and returns it as a record if other machines need it.</param>
sealed record SavedPart(string Section, Action<JsonObject?> Load, Func<JsonObject?> Save)
{
    /// <summary>What the player owns according to the record.</summary>
    public Func<JsonObject, IEnumerable<Belonging>> Owned { get; init; } = static _ => [];

    /// <summary>Whether the player has another record on each server.</summary>
    public bool IsOfServer { get; init; }
}

using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>How one controller is loaded and saved.</summary>
/// <param name="Section">The name of its record in a <see cref="SaveGame"/>.</param>
/// <param name="Owned">
/// What the player owns according to that record. A state from another machine only replaces this one without a question if none of it would be lost. So
/// leave out whatever changes by itself or when a screen opens. Anything that costs something from a purse may be left out, too.
/// </param>
/// <param name="Load">Loads the given record or, if that is null, the data stored on this machine.</param>
/// <param name="Save">Stores the data on this machine, and returns it as a record.</param>
sealed record SavedPart(string Section, Func<JsonObject, IEnumerable<Belonging>> Owned, Action<JsonObject?> Load, Func<JsonObject?> Save);

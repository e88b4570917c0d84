using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>How one controller is loaded and saved.</summary>
/// <param name="Section">The name of its record in a <see cref="SaveGame"/>.</param>
/// <param name="Changes">When that record changes.</param>
/// <param name="Load">Loads the given record or, if that is null, the data stored on this machine.</param>
/// <param name="Save">Stores the data on this machine, and returns it as a record.</param>
sealed record SavedPart(string Section, Changes Changes, Action<JsonObject?> Load, Func<JsonObject?> Save);

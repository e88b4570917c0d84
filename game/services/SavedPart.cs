using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>How one controller is loaded and saved.</summary>
/// <param name="Section">The name of its record in a <see cref="SaveGame"/>.</param>
/// <param name="Load">Takes over the given record, or without one the state stored on this machine.</param>
/// <param name="Save">Stores the state on this machine, with <see cref="SavedRecord"/>, and returns it as a record.</param>
sealed record SavedPart(string Section, Action<JsonObject?> Load, Func<JsonObject?> Save);

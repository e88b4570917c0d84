using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>A controller's part in loading and saving.</summary>
/// <param name="Section">The name of its record in a <see cref="SaveGame"/>.</param>
/// <param name="Load">Takes the given record, or without one what this machine remembers.</param>
/// <param name="Save">Remembers the state on this machine, with <see cref="SavedRecord"/>, and returns it as a record.</param>
sealed record SavedPart(string Section, Action<JsonObject?> Load, Func<JsonObject?> Save);

using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The names of bots. Peers refer to a name by its index, so new names must be added at the end.</summary>
public static class BotData
{
    static readonly JsonNode? Names = Content.ReadJson("data/bots.json");

    public static IReadOnlyList<string> BotPlayers { get; } = Read("BotPlayers");

    /// <summary>The names of the bots in a training match.</summary>
    public static IReadOnlyList<string> TrainingBotPlayers { get; } = Read("TrainingBotPlayers");

    static string[] Read(string list) => [.. (Names.List(list) ?? []).Select(name => name.AsText())];
}

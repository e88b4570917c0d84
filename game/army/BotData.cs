using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The names of bots. Peers name a bot by its place in these lists, so new names go to the end.</summary>
public static class BotData
{
    static readonly JsonNode? Names = Content.ReadJson("data/bots.json");

    public static IReadOnlyList<string> BotPlayers { get; } = Read("BotPlayers");

    /// <summary>The opponents of a training match.</summary>
    public static IReadOnlyList<string> TrainingBotPlayers { get; } = Read("TrainingBotPlayers");

    static string[] Read(string list) => [.. (Names.List(list) ?? []).Select(name => name.AsText())];
}

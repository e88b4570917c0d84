using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>
/// The tuning numbers that the server's owner gives to all players: the file "balancing.json" in the data folder. It only contains those that the
/// owner changes. The others are added from the game's own file, because clients would replace missing ones with the defaults in the code.
/// </summary>
sealed class Tuning(Settings settings, ILogger<Tuning> log)
{
    /// <summary>The path at which clients request the numbers.</summary>
    public const string Path = "/skirmora/cp/balancing.json";

    /// <summary>The key for the newest version of the game. Only older clients are forced to update. The key isn't sent to clients.</summary>
    const string Newest = "NewestVersion";

    const string ForceUpdate = "ForceUpdate";

    /// <summary>The game's default numbers.</summary>
    public static readonly JsonObject Usual = GameFile.Read("balancing.json");

    readonly OwnersFile<JsonObject, Numbers> file = new(settings, "balancing.json", log, new(null, 0, null), Read);

    /// <summary>The numbers for clients older than the newest version, its index, and the numbers for all others; null if the owner has written none.</summary>
    sealed record Numbers(string? ForOld, int Newest, string? ForOthers);

    static Numbers Read(JsonObject values)
    {
        foreach (var (name, usual) in Usual)
            if (!values.TryAdd(name, usual?.DeepClone()) && KindOf(values[name]) != KindOf(usual))
                throw new JsonException($"'{name}' isn't of the same kind as in the game's own file.");
        var newest = values[Newest]?.ToString() ?? "";
        values.Remove(Newest);
        var forOld = Write(values);
        if (values[ForceUpdate]?.GetValueKind() != JsonValueKind.True)
            return new(forOld, 0, forOld);
        // A typing mistake would otherwise keep everybody out.
        if (IndexOf(newest) is not { } index)
            throw new JsonException($"With '{ForceUpdate}', '{Newest}' must be a version from the rooms/TrackedBundleVersion.cs that this server was built with.");
        values[ForceUpdate] = false;
        return new(forOld, index, Write(values));
    }

    static int? IndexOf(string version) => TrackedBundleVersion.Instance.History.FirstOrDefault(known => known.Version == version)?.Index;

    static JsonValueKind? KindOf(JsonNode? value) => value?.GetValueKind() is var kind && kind == JsonValueKind.False ? JsonValueKind.True : kind;

    /// <summary>Writes ' instead of ", as clients expect. A ' inside a text is written as its character code.</summary>
    static string Write(JsonObject values) => values.ToJsonString().Replace('"', '\'');

    /// <summary>Reads the file if it has changed, so that mistakes are logged.</summary>
    public void Check() => _ = file.Content;

    // While the file can't be used, clients keep the last numbers that they received. A version that this server doesn't know counts as newer: players may get
    // the next one before the owner updates the server.
    public Task Send(HttpContext context) => file.Content is { } numbers
        ? PlayerRequests.Send(context, StatusCodes.Status200OK, IndexOf($"{context.Request.Query["version"]}") < numbers.Newest ? numbers.ForOld : numbers.ForOthers)
        : PlayerRequests.Send(context, StatusCodes.Status503ServiceUnavailable);
}

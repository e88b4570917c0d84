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

    /// <summary>The key for the newest game version. Only older clients are forced to update. The key isn't sent to clients.</summary>
    const string Newest = "NewestVersion";

    const string ForceUpdate = "ForceUpdate";

    /// <summary>The game's default numbers.</summary>
    public static readonly JsonObject Usual = GameFile.Read("balancing.json");

    readonly OwnersFile<JsonObject, Numbers> file = new(settings, "balancing.json", log, new(null, "", null), Read);

    /// <summary>The numbers for older clients, the newest version, and the numbers for its clients. There are none if the owner has written none.</summary>
    sealed record Numbers(string? ForAll, string Newest, string? ForNewest);

    static Numbers Read(JsonObject values)
    {
        foreach (var (name, usual) in Usual)
            if (!values.TryAdd(name, usual?.DeepClone()) && KindOf(values[name]) != KindOf(usual))
                throw new JsonException($"'{name}' isn't of the same kind as in the game's own file.");
        var newest = values[Newest]?.ToString() ?? "";
        values.Remove(Newest);
        var forAll = Write(values);
        if (values[ForceUpdate]?.GetValueKind() != JsonValueKind.True)
            return new(forAll, newest, forAll);
        if (newest == "")
            throw new JsonException($"Besides '{ForceUpdate}' it needs '{Newest}', or nobody could play any more.");
        values[ForceUpdate] = false;
        return new(forAll, newest, Write(values));
    }

    static JsonValueKind? KindOf(JsonNode? value) => value?.GetValueKind() is var kind && kind == JsonValueKind.False ? JsonValueKind.True : kind;

    /// <summary>Writes ' instead of ", as clients expect. A ' inside a text is written as its character code.</summary>
    static string Write(JsonObject values) => values.ToJsonString().Replace('"', '\'');

    /// <summary>Reads the file if it has changed, so that mistakes are logged.</summary>
    public void Check() => _ = file.Content;

    // While the file can't be used, clients keep the last numbers that they received.
    public Task Send(HttpContext context) => file.Content is { } numbers
        ? PlayerRequests.Send(context, StatusCodes.Status200OK, IsOld($"{context.Request.Query["version"]}", numbers.Newest) ? numbers.ForAll : numbers.ForNewest)
        : PlayerRequests.Send(context, StatusCodes.Status503ServiceUnavailable);

    /// <summary>Whether the client's version is older than the owner's newest. Players may get the next one before the owner changes that number.</summary>
    static bool IsOld(string version, string newest) =>
        Version.TryParse(version, out var theirs) && Version.TryParse(newest, out var last) ? theirs < last : version != newest;
}

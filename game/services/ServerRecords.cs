using System.Text;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// What the player has on each server, such as a place in its league. Only the records from the present server are in use; the others wait until the
/// player returns there.
/// </summary>
public sealed class ServerRecords
{
    public const string Section = "Servers";

    /// <summary>How many addresses of one server are remembered. The player's machines may know it by different ones.</summary>
    const int MostAddresses = 10;

    /// <summary>How many bytes the other servers' records take up in the saved game. A server accepts 256 KB for all of it.</summary>
    const int MostBytes = 64 << 10;

    /// <summary>The other servers' records, by the addresses of each.</summary>
    readonly OrderedDictionary<string, JsonObject> others = [];

    /// <summary>The present server's addresses, separated by spaces.</summary>
    string addresses = "";

    /// <summary>The records from the present server, by section.</summary>
    public Dictionary<string, JsonObject?> Here { get; } = [];

    /// <param name="given">The records in a saved game; null to load those stored on this machine.</param>
    /// <param name="isFromHere">
    /// Whether the present server has sent the saved game. If so, its last server is this one, even under an address that this machine doesn't know.
    /// </param>
    public void Load(JsonObject? given, bool isFromHere)
    {
        others.Clear();
        SavedRecord.Load(given, Section, saved =>
        {
            foreach (var (server, records) in saved)
                if (records is JsonObject)
                    others.Add(server, (JsonObject)records.DeepClone());
        });
        var here = others.Keys.FirstOrDefault(server => isFromHere || Servers.AreHere(server.Split(' ')), "");
        addresses = AddAddresses(here.Split(' ', StringSplitOptions.RemoveEmptyEntries), Servers.HereOnAnyMachine);
        Here.Clear();
        if (others.Remove(here, out var own))
            foreach (var (section, record) in own)
                Here[section] = record as JsonObject;
        DropLongest();
    }

    /// <summary>Adds the server's present addresses. If there are too many, those that it hasn't had for the longest time go.</summary>
    static string AddAddresses(string[] known, string[] present) =>
        string.Join(' ', present.All(known.Contains) ? known : known.Except(present).Concat(present).TakeLast(MostAddresses));

    /// <summary>Keeps the saved game short enough for a server. No server can push out the others, because the longest records go first.</summary>
    void DropLongest()
    {
        var room = MostBytes;
        foreach (var (length, server) in others.Select(server => (Encoding.UTF8.GetByteCount(Json.Write(server.Value)), server.Key)).Order().ToArray())
            if ((room -= length) < 0)
                others.Remove(server);
    }

    /// <summary>Stores all records on this machine, and returns them for the saved game, the present server's first.</summary>
    public JsonObject Save()
    {
        var saved = new JsonObject { [addresses] = new JsonObject(Here.Select(record => KeyValuePair.Create(record.Key, record.Value?.DeepClone()))) };
        foreach (var (server, records) in others)
            saved.TryAdd(server, records.DeepClone());
        return SavedRecord.Save(Section, saved);
    }
}

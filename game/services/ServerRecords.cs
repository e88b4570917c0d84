using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// What the player has on each server, such as a place in its league. Only the records from the present server are in use; the others wait until the
/// player returns there.
/// </summary>
public sealed class ServerRecords
{
    public const string Section = "Servers";

    /// <summary>How many addresses of one server are remembered, and how long each may be. The player's machines may know it by different ones.</summary>
    const int MostAddresses = 10, LongestAddress = 300;

    /// <summary>How many bytes the other servers' records take up in the saved game. A server accepts 256 KB for all of it.</summary>
    const int MostBytes = 64 << 10;

    /// <summary>With this key, each server's records name the saved game in which they last changed.</summary>
    const string ChangedKey = "ChangedIn";

    /// <summary>The records from each server, by its addresses.</summary>
    readonly OrderedDictionary<string, JsonObject> all = [];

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
        all.Clear();
        SavedRecord.Load(given, Section, saved =>
        {
            foreach (var (server, records) in saved)
                if (records is JsonObject)
                    all.Add(server, (JsonObject)records.DeepClone());
        });
        var here = all.Keys.FirstOrDefault(server => isFromHere || Servers.AreHere(server.Split(' ')), "");
        addresses = AddAddresses([.. here.Split(' ').Where(static address => address.Length is > 0 and <= LongestAddress)], Servers.HereOnAnyMachine);
        all.Remove(here, out var own);
        all.Remove(addresses);
        all.Insert(0, addresses, own ?? []);
        DropLongest();
        Open();
    }

    void Open()
    {
        Here.Clear();
        foreach (var (section, record) in all[addresses])
            if (record is JsonObject)
                Here[section] = (JsonObject)record;
    }

    /// <summary>Adds the server's present addresses. If there are too many, those that it hasn't had for the longest time go.</summary>
    static string AddAddresses(string[] known, string[] present) =>
        string.Join(' ', present.All(known.Contains) && known.Length <= MostAddresses ? known : known.Except(present).Concat(present).TakeLast(MostAddresses));

    /// <summary>Keeps the saved game short enough for a server. No server can push out the others, because the longest records go first.</summary>
    void DropLongest()
    {
        var room = MostBytes;
        if (Json.CountBytes(all[addresses]) > room)
            all[addresses] = [];
        foreach (var (length, server) in all.Where(server => server.Key != addresses)
            .Select(static server => (Json.CountBytes(server.Key) + Json.CountBytes(server.Value), server.Key)).Order().ToArray())
            if ((room -= length) < 0)
                all.Remove(server);
    }

    /// <summary>Takes over the records of each server where the player has been with another saved game since, but not with this one.</summary>
    /// <param name="own">The names of this saved game.</param>
    public void Update(Lineage own, SaveGame other)
    {
        foreach (var (server, records) in other.Sections.GetValueOrDefault(Section) ?? [])
        {
            var known = all.Keys.FirstOrDefault(known => known.Split(' ').Intersect(server.Split(' ')).Any(), server);
            if (records is JsonObject && !own.Contains(records.Text(ChangedKey))
                && (!all.TryGetValue(known, out var present) || other.Lineage.Contains(present.Text(ChangedKey))))
                all[known] = (JsonObject)records.DeepClone();
        }
        DropLongest();
        Open();
    }

    /// <summary>Stores all records on this machine, and returns them for the saved game, the present server's first.</summary>
    /// <param name="name">The saved game's name if anything has changed.</param>
    public JsonObject Save(string name)
    {
        var last = all[addresses];
        var records = new JsonObject(Here.Select(record => KeyValuePair.Create(record.Key, record.Value?.DeepClone()))) { [ChangedKey] = last.Text(ChangedKey) };
        NewerContent.Add(records, last);
        if (!JsonNode.DeepEquals(records, last))
            records[ChangedKey] = name;
        all[addresses] = records;
        return SavedRecord.Save(Section, new(all.Select(server => KeyValuePair.Create(server.Key, (JsonNode?)server.Value.DeepClone()))));
    }
}

using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// What this machine remembers about the states on the player's servers. Each state has a random name, and gets a new one when the player has won,
/// received or spent something. The names tell which of two states descends from the other, even if they are on different servers. The methods that
/// begin with "After" return what to remember next.
/// </summary>
/// <param name="Name">The name of the state that this machine last sent or loaded.</param>
/// <param name="Belongings">The fingerprint of what the player owned in that state.</param>
/// <param name="Played">The play time of that state when it was sent or loaded.</param>
/// <param name="Kept">The state that each server had when this machine last heard of it, by the server and the player there.</param>
/// <param name="Origins">The names of the states from which this machine's state descends, the latest last.</param>
/// <param name="Root">The name of the state since which the player had only received gifts when this machine last sent or loaded one.</param>
/// <param name="Progress">The fingerprint of everything but gifts at that time.</param>
sealed record CloudStates(
    string Name, string Belongings, long Played, IReadOnlyList<(string Owner, string State)> Kept, IReadOnlyList<string> Origins, string Root, string Progress)
{
    const string Key = "CloudStates", BelongingsKey = "Owned", FormerKey = "Belongings", ProgressKey = "Progress", KeptKey = "Kept", VersionKey = "Version";

    /// <summary>How many names are kept. Old names are needed if the server is restored from a backup.</summary>
    const int MostOrigins = 100;

    /// <summary>How many servers are remembered.</summary>
    const int MostServers = 20;

    const int LongestName = 64;

    /// <summary>Differs in each build, so that a version that counts something new can't have the same one.</summary>
    static readonly string Version = $"{typeof(CloudStates).Module.ModuleVersionId}";

    public static CloudStates Remembered
    {
        get
        {
            var record = Json.Parse(Settings.Text(Key), out _);
            return new(record.Text("Name"), record.Text(BelongingsKey), record.Long("Played"), ReadKept(record), Split(record.Text("Origins")),
                record.Text("Root", record.Text("Name")), record.Text(ProgressKey));
        }
    }

    /// <summary>Older versions only remembered the server that had the latest state.</summary>
    static (string, string)[] ReadKept(JsonNode? record) =>
        record.Object(KeptKey) is { } kept ? [.. kept.Select(server => (server.Key, server.Value.AsText()))]
        : record.Text("Owner") is not "" and var owner ? [(owner, record.Text("Name"))]
        : [];

    /// <summary>Whether the fingerprints are from another version, which may have counted other things.</summary>
    public static bool AreFormer => Json.Parse(Settings.Text(Key), out _) is JsonObject record && record.Text(VersionKey) != Version;

    /// <summary>
    /// Replaces former fingerprints, except for those that still fit. If the player may have won anything since then, there are none, so that it
    /// still counts.
    /// </summary>
    /// <param name="own">This machine's state as it was loaded, before anything can change it.</param>
    public static void Renew(SaveGame own)
    {
        var record = Json.Parse(Settings.Text(Key), out _);
        // The play time isn't saved in a battle, so it can't tell whether one was interrupted.
        var isSame = record.Long("Played") == own.PlayedTime && GameController.Instance is not { IsUnpaid: true }
            || record.Text(FormerKey) == FormerFingerprint.Of(own);
        string Replace(string former, string renewed) => former == renewed || isSame && former != "" ? renewed : "";
        (Remembered with
        {
            Belongings = Replace(record.Text(FormerKey, record.Text(BelongingsKey)), own.Belongings),
            Progress = Replace(record.Text(ProgressKey), own.Progress),
        }).Remember();
    }

    /// <summary>Forgets everything, because this install now belongs to a different player.</summary>
    public static void Forget() => Settings.Delete(Key);

    public static IReadOnlyList<string> Split(string names) => [.. names.Split(' ').Where(static name => name.Length is > 0 and <= LongestName).TakeLast(MostOrigins)];

    public void Remember() => SavedRecord.Save(Key, new()
    {
        ["Name"] = Name,
        [BelongingsKey] = Belongings,
        ["Played"] = Played,
        [KeptKey] = new JsonObject(Kept.Select(kept => KeyValuePair.Create(kept.Owner, (JsonNode?)kept.State))),
        ["Origins"] = string.Join(' ', Origins),
        ["Root"] = Root,
        [ProgressKey] = Progress,
        [VersionKey] = Version,
    });

    /// <summary>Whether the player owns something that the server may not know about.</summary>
    public bool AreBehind(SaveGame own, string owner) => Belongings != own.Belongings || !Kept.Contains((owner, Name));

    /// <summary>For sending this machine's state, which gets a new name if the player's belongings have changed.</summary>
    public CloudStates AfterSending(SaveGame own)
    {
        if (Belongings == own.Belongings)
            return this with { Played = own.PlayedTime, Progress = own.Progress };
        var name = $"{Guid.NewGuid():N}";
        return new(name, own.Belongings, own.PlayedTime, Kept, Add(Origins, name), Progress == own.Progress ? Root : name, own.Progress);
    }

    /// <summary>For a server that has this machine's state or an earlier one.</summary>
    public CloudStates AfterMeeting(string state, string owner) => this with { Kept = Note(owner, state), Origins = Add(Origins, state) };

    /// <summary>For a server that has no state.</summary>
    public CloudStates AfterLoss(string owner) => this with { Kept = [.. Kept.Where(kept => kept.Owner != owner)] };

    /// <summary>For making this machine's state a descendant of the other one, which it can then replace.</summary>
    public CloudStates AfterOutgrowing(SaveGame other) => this with { Belongings = "", Origins = Add([.. other.Origins, .. Origins], other.Name) };

    /// <summary>For a state that this machine has loaded and outgrown.</summary>
    /// <param name="hasMore">Whether gifts were added to it.</param>
    public CloudStates AfterTaking(SaveGame other, SaveGame own, string owner, bool hasMore) =>
        new(other.Name, hasMore ? "" : own.Belongings, other.PlayedTime, Note(owner, other.Name), Origins, other.Root != "" ? other.Root : other.Name, own.Progress);

    (string, string)[] Note(string owner, string state) => [.. Kept.Where(kept => kept.Owner != owner).TakeLast(MostServers - 1), (owner, state)];

    /// <summary>
    /// Adds a name to the origins and drops the oldest, but none that a server still had when the player left it. Otherwise, players who return there
    /// after a long time would have to choose between two states.
    /// </summary>
    IReadOnlyList<string> Add(IEnumerable<string> names, string last)
    {
        var older = names.Where(name => name != last).Distinct().ToLookup(name => Kept.Any(kept => kept.State == name));
        return [.. older[false].Concat(older[true]).TakeLast(MostOrigins - 1), last];
    }

    /// <summary>
    /// Whether the other state is newer and contains everything that this machine's state does, except for gifts. Play time only counts if the names can't
    /// decide, because it also grows while the player is only in the menu.
    /// </summary>
    /// <param name="owner">The server that has the other state, and the player there.</param>
    public bool AreContainedIn(SaveGame other, SaveGame own, string owner)
    {
        var isNew = !Origins.Contains(other.Name);
        // Older versions of the game haven't remembered the progress.
        return (Progress == own.Progress || Belongings == own.Belongings) && isNew && other.Origins.Contains(Root)
            || Belongings == own.Belongings && other.PlayedTime > Played && (Kept.Contains((owner, Name)) || Name == other.Name)
            // Two states can also hold the same things without being related, such as those of two new machines.
            || other.Belongings == own.Belongings && isNew;
    }

    /// <summary>Whether both states belong to the same player.</summary>
    public bool AreRelatedTo(SaveGame other) => other.Origins.Any(Origins.Contains);

    /// <summary>Whether the other state is new, but contains nothing that this machine's state doesn't, except for gifts.</summary>
    public bool Contain(SaveGame other) => Origins.Contains(other.Root) && !Origins.Contains(other.Name);
}

using System.Globalization;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The player's whole state in one record. Loading an empty record loads the data stored on this machine.</summary>
public sealed class SaveGame
{
    const string TimeKey = "PlayTime", PlayerKey = "PlayerData", OriginsKey = "Origins", RootKey = "Root", VersionKey = "Version";

    /// <summary>The longest plausible play time.</summary>
    static readonly long MostTicks = TimeSpan.FromDays(36500).Ticks;

    /// <summary>The record of each controller, by the name of its section, such as "PlayerData".</summary>
    public Dictionary<string, JsonObject?> Sections { get; } = [];

    /// <summary>The play time, in ticks of 100 ns.</summary>
    public long PlayedTime { get; set => field = Math.Clamp(value, 0, MostTicks); }

    /// <summary>The names of this state and of those that it contains.</summary>
    public Lineage Lineage { get; set; } = Lineage.None;

    /// <summary>The name of the state since which the player hasn't won, bought or spent anything. They may have received gifts or changed a setting.</summary>
    public string Root { get; set; } = "";

    /// <summary>The version of the game that has saved this state.</summary>
    public string Version { get; private init; } = TrackedBundleVersion.Current.Version;

    /// <summary>Everything that the player owns. It only changes when the player wins, receives or spends something, not by itself or by opening screens.</summary>
    public string Belongings => field ??= List(SaveController.ListOwned(this));

    /// <summary>The same without the server's gifts. It doesn't change when one arrives, or when the player opens it.</summary>
    public string Progress => field ??= List(
        [.. SaveController.ListOwned(this), .. from gift in ReceivedGifts.List(this) select gift with { Amount = -gift.Amount }]);

    /// <summary>
    /// Whether the player has won, bought or spent anything since the last state. If an older version saved that state, it may lack things that the player
    /// already had. These don't count.
    /// </summary>
    public bool HasProgressSince(SaveGame last)
    {
        if (Progress == last.Progress)
            return false;
        if (FindNewer(last).Count == 0)
            return true;
        var counted = new SaveGame();
        counted.Add(last);
        counted.Add(this);
        return Progress != counted.Progress;
    }

    /// <summary>What only a newer version knows of this state. What belongs to servers isn't included.</summary>
    /// <param name="own">What this version knows.</param>
    public JsonObject FindNewer(SaveGame own)
    {
        var newer = new JsonObject();
        foreach (var (name, section) in Sections)
            if (name != ServerRecords.Section && section != null && NewerContent.Find(section, own.Sections.GetValueOrDefault(name) ?? []) is { } found)
                newer[name] = found;
        return newer;
    }

    /// <summary>Adds whatever only another state holds, such as what only a newer version knows.</summary>
    public void Add(SaveGame other)
    {
        foreach (var (name, section) in other.Sections)
            if (name != ServerRecords.Section && section != null)
                NewerContent.Add(Sections[name] = Sections.GetValueOrDefault(name) ?? [], section);
    }

    /// <summary>
    /// Whether nothing that the player has won or bought is only in the other state. Gifts don't count, because they are added to the state with which the
    /// player continues. Two states can also hold the same things without being related, such as those of two new machines.
    /// </summary>
    public bool Contains(SaveGame other) => Lineage.Contains(other.Root) || Belongings == other.Belongings;

    /// <summary>Whether the player has done nothing since the other state, except for opening the game.</summary>
    public bool IsSameAs(SaveGame other) => Sections.All(section =>
        section.Key == OptionController.StartsSection || JsonNode.DeepEquals(section.Value, other.Sections.GetValueOrDefault(section.Key)));

    /// <summary>How many bytes the state has, without what belongs to servers.</summary>
    public int Length => Sections.Sum(static section =>
        section is { Key: not ServerRecords.Section, Value: { } record } ? Json.CountBytes(section.Key) + Json.CountBytes(record) : 0);

    /// <summary>When the state was saved.</summary>
    public DateTime SavedAt { get; set; }

    /// <summary>A number from the player's section, such as the amount of "Gold".</summary>
    public int Count(string key) => Sections.GetValueOrDefault(PlayerKey).Int(key);

    /// <summary>The same on every machine, whatever its language, and in whatever order things are listed. Things of which there are none don't matter.</summary>
    static string List(IEnumerable<Belonging> owned)
    {
        var amounts = new SortedDictionary<string, long>(StringComparer.Ordinal);
        foreach (var (name, amount) in owned)
            amounts[name] = amounts.GetValueOrDefault(name) + amount;
        return string.Join('\n', from thing in amounts where thing.Value != 0 select string.Create(CultureInfo.InvariantCulture, $"{thing.Key}: {thing.Value}"));
    }

    /// <summary>The whole state as text. This copies no record, because every save does it.</summary>
    public string Write() => SavedRecord.Compose(record =>
    {
        foreach (var (name, section) in Sections)
            if (section != null && name is not (TimeKey or RootKey or OriginsKey or VersionKey))
            {
                record.WritePropertyName(name);
                section.WriteTo(record);
            }
        record.WriteNumber(TimeKey, PlayedTime);
        record.WriteString(RootKey, Root);
        record.WriteString(OriginsKey, $"{Lineage}");
        record.WriteString(VersionKey, Version);
    });

    /// <summary>
    /// Reads a record from another machine. Null if there is no player in it, or one with debts. All other numbers are limited where they are loaded:
    /// if any of them made the game refuse the state, a fault in a later version would cut off machines with this one.
    /// </summary>
    public static SaveGame? Read(string text) =>
        ReadOwn(text) is { } state && state.Count("Level") >= 1 && Array.TrueForAll(["Gold", "Rubies", "Globes"], key => state.Count(key) >= 0) ? state : null;

    /// <summary>
    /// Reads what this machine has saved, even if that was a version with a fault. Without its names, the next state could never replace the server's.
    /// </summary>
    public static SaveGame? ReadOwn(string text)
    {
        if (Json.Parse(text, out _) is not JsonObject data)
            return null;
        var record = new SaveGame
        {
            PlayedTime = data.Long(TimeKey),
            Lineage = Lineage.Read(data.Text(OriginsKey)),
            Root = Lineage.Read(data.Text(RootKey)).Name,
            Version = data.Text(VersionKey),
        };
        foreach (var (name, section) in data)
            if (section is JsonObject own)
                record.Sections[name] = own;
        return record;
    }
}

using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// What this machine remembers about the states on a server. Each state has a random name, and gets a new one when the player has won, received
/// or spent something. The names tell which of two states descends from the other. The methods that begin with "After" return what to remember next.
/// </summary>
/// <param name="Name">The name of the state that this machine last sent or loaded.</param>
/// <param name="Belongings">The fingerprint of what the player owned in that state.</param>
/// <param name="Played">The play time of that state when it was sent or loaded.</param>
/// <param name="Owner">The server that is known to have the state, and the player there; empty if no server has it.</param>
/// <param name="Origins">The names of the states from which this machine's state descends, the latest last.</param>
/// <param name="Root">The name of the state since which the player had only received gifts when this machine last sent or loaded one.</param>
/// <param name="Progress">The fingerprint of everything but gifts at that time.</param>
sealed record CloudStates(string Name, string Belongings, long Played, string Owner, IReadOnlyList<string> Origins, string Root, string Progress)
{
    const string Key = "CloudStates", BelongingsKey = "Owned", FormerKey = "Belongings", ProgressKey = "Progress";

    /// <summary>How many names are kept. Old names are needed if the server is restored from a backup.</summary>
    const int MostOrigins = 100;

    const int LongestName = 64;

    public static CloudStates Remembered
    {
        get
        {
            var record = Json.Parse(Settings.Text(Key), out _);
            return new(record.Text("Name"), record.Text(BelongingsKey), record.Long("Played"), record.Text("Owner"), Split(record.Text("Origins")),
                record.Text("Root", record.Text("Name")), record.Text(ProgressKey));
        }
    }

    /// <summary>Whether the fingerprints are from a version that made them in a different way.</summary>
    public static bool AreFormer => Json.Parse(Settings.Text(Key), out _) is JsonObject record && record.ContainsKey(FormerKey);

    /// <summary>Replaces former fingerprints. If the player has won anything since then, there are none, so that it still counts.</summary>
    /// <param name="own">This machine's state as it was loaded, before anything can change it.</param>
    public static void Renew(SaveGame own)
    {
        var record = Json.Parse(Settings.Text(Key), out _);
        // The play time isn't saved in a battle, so it can't tell whether one was interrupted.
        var isSame = record.Long("Played") == own.PlayedTime && GameController.Instance is not { IsUnpaid: true }
            || record.Text(FormerKey) == FormerFingerprint.Of(own);
        string Replace(string former, string renewed) => isSame && former != "" ? renewed : "";
        (Remembered with { Belongings = Replace(record.Text(FormerKey), own.Belongings), Progress = Replace(record.Text(ProgressKey), own.Progress) }).Remember();
    }

    /// <summary>Forgets everything, because this install now belongs to a different player.</summary>
    public static void Forget() => Settings.Delete(Key);

    public static IReadOnlyList<string> Split(string names) => [.. names.Split(' ').Where(static name => name.Length is > 0 and <= LongestName).TakeLast(MostOrigins)];

    public void Remember() => SavedRecord.Save(Key, new()
    {
        ["Name"] = Name,
        [BelongingsKey] = Belongings,
        ["Played"] = Played,
        ["Owner"] = Owner,
        ["Origins"] = string.Join(' ', Origins),
        ["Root"] = Root,
        [ProgressKey] = Progress,
    });

    /// <summary>Whether the player owns something that the server may not know about.</summary>
    public bool AreBehind(SaveGame own, string owner) => Belongings != own.Belongings || Owner != owner;

    /// <summary>For sending this machine's state, which gets a new name if the player's belongings have changed.</summary>
    public CloudStates AfterSending(SaveGame own)
    {
        if (Belongings == own.Belongings)
            return this with { Played = own.PlayedTime, Progress = own.Progress };
        var name = $"{Guid.NewGuid():N}";
        return new(name, own.Belongings, own.PlayedTime, "", Add(Origins, name), Progress == own.Progress ? Root : name, own.Progress);
    }

    /// <summary>
    /// For a server that has this machine's state or an earlier one. The name of the server's state moves to the end of the origins, so that it counts as
    /// the latest.
    /// </summary>
    public CloudStates AfterMeeting(string name, string owner) => this with { Owner = Name == name ? owner : "", Origins = Add(Origins, name) };

    /// <summary>For making this machine's state a descendant of the other one, which it can then replace.</summary>
    public CloudStates AfterOutgrowing(SaveGame other) => this with { Belongings = "", Origins = Add([.. other.Origins, .. Origins], other.Name) };

    /// <summary>For a state that this machine has loaded and outgrown.</summary>
    /// <param name="hasMore">Whether gifts were added to it.</param>
    public CloudStates AfterTaking(SaveGame other, SaveGame own, string owner, bool hasMore) =>
        new(other.Name, hasMore ? "" : own.Belongings, other.PlayedTime, owner, Origins, other.Root != "" ? other.Root : other.Name, own.Progress);

    static IReadOnlyList<string> Add(IEnumerable<string> names, string last) => [.. names.Where(name => name != last).Distinct().TakeLast(MostOrigins - 1), last];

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
            || Belongings == own.Belongings && other.PlayedTime > Played && (Owner == owner || Name == other.Name)
            // Two states can also hold the same things without being related, such as those of two new machines.
            || other.Belongings == own.Belongings && isNew;
    }

    /// <summary>Whether both states belong to the same player.</summary>
    public bool AreRelatedTo(SaveGame other) => other.Origins.Any(Origins.Contains);

    /// <summary>Whether the other state is new, but contains nothing that this machine's state doesn't, except for gifts.</summary>
    public bool Contain(SaveGame other) => Origins.Contains(other.Root) && !Origins.Contains(other.Name);
}

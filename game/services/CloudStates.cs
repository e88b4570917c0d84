namespace Skirmora;

/// <summary>
/// What this machine remembers about the states that are or were on a server. Each has a name, which the game draws once the player has won, received
/// or spent something. The names say which of two states grew from the other.
/// </summary>
/// <param name="Name">The last state that this machine added something to, or took over from another one.</param>
/// <param name="Belongings">What the player owned in it.</param>
/// <param name="Played">The play time with which this machine last sent or took it.</param>
/// <param name="Owner">The player, and the server that is known to have the state; empty if there is none.</param>
/// <param name="Origins">The names of the states that this machine's state grew from, the latest last.</param>
sealed record CloudStates(string Name, string Belongings, long Played, string Owner, IReadOnlyList<string> Origins)
{
    const string Key = "CloudStates";

    /// <summary>How many names are kept: a server whose data were restored may have an old state again.</summary>
    const int MostOrigins = 100;

    const int LongestName = 64;

    public static CloudStates Remembered
    {
        get
        {
            var record = Json.Parse(Settings.Text(Key), out _);
            return new(record.Text("Name"), record.Text("Belongings"), record.Long("Played"), record.Text("Owner"), Split(record.Text("Origins")));
        }
    }

    /// <summary>Called when this install has become a different player.</summary>
    public static void Forget() => Settings.Delete(Key);

    public static IReadOnlyList<string> Split(string names) => [.. names.Split(' ').Where(static name => name.Length is > 0 and <= LongestName).TakeLast(MostOrigins)];

    public void Remember() => SavedRecord.Save(Key, new()
    {
        ["Name"] = Name,
        ["Belongings"] = Belongings,
        ["Played"] = Played,
        ["Owner"] = Owner,
        ["Origins"] = string.Join(' ', Origins),
    });

    /// <summary>Whether the player has something that the server may not have.</summary>
    public bool AreBehind(SaveGame own, string owner) => Belongings != own.Belongings || Owner != owner;

    /// <summary>The same with a name for the state that is about to be sent: a new one if the player has something new.</summary>
    public CloudStates Send(SaveGame own)
    {
        if (Belongings == own.Belongings)
            return this with { Played = own.PlayedTime };
        var name = $"{Guid.NewGuid():N}";
        return new(name, own.Belongings, own.PlayedTime, "", Add(Origins, name));
    }

    /// <summary>
    /// The server has this machine's state, or an earlier one. Nothing sent since then has arrived, so this name is the last one to be forgotten.
    /// </summary>
    public CloudStates Meet(string name, string owner) => this with { Owner = Name == name ? owner : "", Origins = Add(Origins, name) };

    /// <summary>From now on this machine's state counts as grown from the other one, and replaces it.</summary>
    public CloudStates Outgrow(SaveGame other) => this with { Belongings = "", Origins = Add([.. other.Origins, .. Origins], other.Name) };

    /// <summary>This machine has taken over the other state, after calling <see cref="Outgrow"/>.</summary>
    public CloudStates Take(SaveGame other, SaveGame own, string owner) => new(other.Name, own.Belongings, other.PlayedTime, owner, Origins);

    static IReadOnlyList<string> Add(IEnumerable<string> names, string last) => [.. names.Where(name => name != last).Distinct().TakeLast(MostOrigins - 1), last];

    /// <summary>Whether this machine has nothing that the other state lacks, and the other one is newer.</summary>
    /// <param name="owner">The player, and the server that has the other state.</param>
    public bool AreContainedIn(SaveGame other, SaveGame own, string owner) =>
        Belongings == own.Belongings && other.PlayedTime > Played && (Owner == owner || Name == other.Name || other.Origins.Contains(Name))
        // Both machines may have received the same gift.
        || other.Belongings == own.Belongings && !Origins.Contains(other.Name);
}

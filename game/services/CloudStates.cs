namespace Skirmora;

/// <summary>
/// What this machine remembers about the states on a server. Each state has a random name, and gets a new one when the player has won, received
/// or spent something. The names tell which of two states descends from the other.
/// </summary>
/// <param name="Name">The name of the state that this machine last sent or loaded.</param>
/// <param name="Belongings">The fingerprint of what the player owned in that state.</param>
/// <param name="Played">The play time of that state when it was sent or loaded.</param>
/// <param name="Owner">The server that is known to have the state, and the player there; empty if no server has it.</param>
/// <param name="Origins">The names of the states from which this machine's state descends, the latest last.</param>
sealed record CloudStates(string Name, string Belongings, long Played, string Owner, IReadOnlyList<string> Origins)
{
    const string Key = "CloudStates";

    /// <summary>How many names are kept. Old names are needed if the server is restored from a backup.</summary>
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

    /// <summary>Forgets everything, because this install now belongs to a different player.</summary>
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

    /// <summary>Whether the player owns something that the server may not know about.</summary>
    public bool AreBehind(SaveGame own, string owner) => Belongings != own.Belongings || Owner != owner;

    /// <summary>Called before this machine's state is sent. The state gets a new name if the player's belongings have changed.</summary>
    public CloudStates Send(SaveGame own)
    {
        if (Belongings == own.Belongings)
            return this with { Played = own.PlayedTime };
        var name = $"{Guid.NewGuid():N}";
        return new(name, own.Belongings, own.PlayedTime, "", Add(Origins, name));
    }

    /// <summary>
    /// Called when the server has this machine's state or an earlier one. Moves the name of the server's state to the end of the origins, so that it
    /// counts as the latest.
    /// </summary>
    public CloudStates Meet(string name, string owner) => this with { Owner = Name == name ? owner : "", Origins = Add(Origins, name) };

    /// <summary>Makes this machine's state a descendant of the other one, which it can then replace.</summary>
    public CloudStates Outgrow(SaveGame other) => this with { Belongings = "", Origins = Add([.. other.Origins, .. Origins], other.Name) };

    /// <summary>Called when this machine has loaded the other state, after <see cref="Outgrow"/>.</summary>
    public CloudStates Take(SaveGame other, SaveGame own, string owner) => new(other.Name, own.Belongings, other.PlayedTime, owner, Origins);

    static IReadOnlyList<string> Add(IEnumerable<string> names, string last) => [.. names.Where(name => name != last).Distinct().TakeLast(MostOrigins - 1), last];

    /// <summary>
    /// Whether the other state is newer and contains everything that this machine's state does. Play time only counts if the names can't decide,
    /// because it also grows while the player is only in the menu.
    /// </summary>
    /// <param name="owner">The server that has the other state, and the player there.</param>
    public bool AreContainedIn(SaveGame other, SaveGame own, string owner) =>
        Belongings == own.Belongings && (other.Origins.Contains(Name) || other.PlayedTime > Played && (Owner == owner || Name == other.Name))
        // Two states can also hold the same things without being related, if both machines have received the same gift.
        || other.Belongings == own.Belongings && !Origins.Contains(other.Name);
}

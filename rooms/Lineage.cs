namespace Skirmora.Rooms;

/// <summary>
/// The names that tell which of two saved games contains the other. Whenever the player wins, receives or spends something, the saved game gets a new
/// name: a random word for this run of the program, and a number that grows, such as "k3JdR2Qx-17". As it then also contains 1 to 16, only the last
/// name of each run is kept.
/// </summary>
public sealed class Lineage
{
    /// <summary>
    /// How many runs are kept. Whoever meets a saved game from before them has to choose. So they must last since the server's backup, or since the
    /// player was last on a friend's server.
    /// </summary>
    const int MostRuns = 500;

    const int LongestName = 64;

    readonly string[] names;

    Lineage(IEnumerable<string> names) => this.names =
        [.. names.Where(IsName).Reverse().GroupBy(RunOf).Take(MostRuns).Select(static run => run.MaxBy(NumberOf)!).Reverse()];

    public static Lineage None { get; } = new([]);

    /// <summary>The saved game's own name; empty if it has none.</summary>
    public string Name => names.LastOrDefault("");

    public static bool IsName(string text) =>
        text.Length is > 0 and <= LongestName && text.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter == '-');

    public static Lineage Read(string text) => new(text.Split(' ').TakeLast(MostRuns));

    static string RunOf(string name) => name.Split('-')[0];

    static long NumberOf(string name) => long.TryParse(name.AsSpan(RunOf(name).Length).TrimStart('-'), out var number) ? number : 0;

    public bool Contains(string name) => Array.Exists(names, own => RunOf(own) == RunOf(name) && NumberOf(own) >= NumberOf(name));

    /// <summary>Whether both belong to the same player.</summary>
    public bool IsRelatedTo(Lineage other) => names.Select(RunOf).Intersect(other.names.Select(RunOf)).Any();

    /// <summary>The lineage of a saved game with this name that descends from this one.</summary>
    public Lineage Add(string name) => new([.. names, name]);

    /// <summary>The same for a saved game that also contains another one.</summary>
    public Lineage Include(Lineage other) => new([.. other.names, .. names]);

    public override string ToString() => string.Join(' ', names);
}

using System.Globalization;

namespace Skirmora.Rooms;

/// <summary>
/// The names that show which of two saved games contains the other. Each change gives a saved game a new name: a random word for this run of the program,
/// and a number that grows, such as "k3JdR2Qx-17". It remembers the names of all that it has grown from, and contains whatever has one of them. Because 17
/// has grown from 1 to 16, only the last number of each run is kept.
/// </summary>
public sealed class Lineage
{
    /// <summary>
    /// How many runs are kept. A player who meets a saved game from before them has to choose, so they must reach back to the server's last backup, and
    /// to the player's last visit to a friend's server.
    /// </summary>
    const int MostRuns = 500;

    const int LongestWord = 32;

    /// <summary>The last number of each run, the latest run last.</summary>
    readonly OrderedDictionary<string, int> runs = [];

    Lineage(IEnumerable<KeyValuePair<string, int>> names)
    {
        foreach (var (run, number) in names)
            if (!Contains(run, number))
            {
                runs.Remove(run);
                runs.Add(run, number);
            }
        while (runs.Count > MostRuns)
            runs.RemoveAt(0);
    }

    public static Lineage None { get; } = new([]);

    /// <summary>The saved game's own name; empty if it has none yet.</summary>
    public string Name { get; private init; } = "";

    /// <summary>Reads names that are separated by spaces. The last one is the saved game's own.</summary>
    public static Lineage Read(string text)
    {
        var names = text.Split(' ').TakeLast(MostRuns).Select(Parse).OfType<KeyValuePair<string, int>>().ToList();
        return new(names) { Name = names is [.., var own] ? Write(own) : "" };
    }

    static KeyValuePair<string, int>? Parse(string name) =>
        name.Split('-') is [{ Length: > 0 and <= LongestWord } run, var digits] && run.All(char.IsAsciiLetterOrDigit)
        && int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? new(run, number) : null;

    static string Write(KeyValuePair<string, int> name) => $"{name.Key}-{name.Value}";

    /// <summary>Whether the saved game contains the one with this name.</summary>
    public bool Contains(string name) => Parse(name) is var (run, number) && Contains(run, number);

    bool Contains(string run, int number) => runs.TryGetValue(run, out var last) && last >= number;

    /// <summary>Whether both belong to the same player.</summary>
    public bool IsRelatedTo(Lineage other) => runs.Keys.Any(other.runs.ContainsKey);

    /// <summary>The names of a saved game that has grown from this one.</summary>
    public Lineage Add(string name) => Read($"{this} {name}");

    /// <summary>The names of a saved game that contains both, and has no name of its own yet.</summary>
    public Lineage Include(Lineage other) => new([.. runs, .. other.runs]);

    public override string ToString() => string.Join(' ', runs.Select(Write));
}

namespace Skirmora.Server;

/// <summary>What players may know about each other: names, numbers and levels.</summary>
sealed class Profiles(Database database)
{
    public const int HighestLevel = 1000;

    const int LongestName = 12, MostFound = 20;

    /// <summary>Reduces a name to its letters and digits, without the "_" and the number that make it unique. The result may be empty.</summary>
    public static string Clean(string name) =>
        string.Concat(name.Split('_')[0].ToUpperInvariant().Where(char.IsAsciiLetterOrDigit).Take(LongestName));

    public void Rename(long id, string name) => database.Ask("UPDATE players SET name = @name WHERE id = @id", ("@name", name), ("@id", id));

    public void SetLevel(long id, long level, long prestige) => database.Ask("UPDATE players SET level = @level, prestige = @prestige WHERE id = @id",
        ("@level", Math.Clamp(level, 1, HighestLevel)), ("@prestige", Math.Clamp(prestige, 0, HighestLevel)), ("@id", id));

    /// <summary>The profile of a player who has a name; null for others.</summary>
    public Profile? Find(long id) =>
        database.List(Profile.Read, "SELECT id, name, level, prestige FROM players WHERE id = @id AND name IS NOT NULL", ("@id", id)).FirstOrDefault();

    /// <summary>The players with this name, the newest first. If the name includes a number, only the player with that number.</summary>
    public List<Profile> Search(string name)
    {
        var (suffix, number) = (name.Split('_', 2).ElementAtOrDefault(1) ?? "", 0L);
        if (suffix != "" && !(long.TryParse(suffix, out number) && number > 0))
            return [];
        if (number > 0)
            return Find(number) is { } player && player.Name == Clean(name) ? [player] : [];
        return database.List(
            Profile.Read,
            "SELECT id, name, level, prestige FROM players WHERE name = @name ORDER BY id DESC LIMIT @most", ("@name", Clean(name)), ("@most", MostFound));
    }
}

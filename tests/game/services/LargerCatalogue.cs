using System.Text.Json.Nodes;

namespace Skirmora.Tests;

/// <summary>The content of the next version of the game, which has another card, potion, upgrade, hero and quest.</summary>
static class LargerCatalogue
{
    public const int Card = 9990, Potion = 999, Upgrade = 9999, Hero = 199;

    /// <summary>Copies the game's content to a subfolder, adds one of each, and returns the subfolder.</summary>
    public static string Write(string folder)
    {
        (string usual, folder) = (Content.Folder, Directory.CreateDirectory(Path.Combine(folder, "content")).FullName);
        foreach (var entry in Directory.EnumerateFileSystemEntries(usual).Where(entry => Path.GetFileName(entry) != "data"))
            Directory.CreateSymbolicLink(Path.Combine(folder, Path.GetFileName(entry)), entry);
        Directory.CreateDirectory(Path.Combine(folder, "data"));
        foreach (var file in Directory.EnumerateFiles(Path.Combine(usual, "data")))
            File.Copy(file, Path.Combine(folder, "data", Path.GetFileName(file)));
        Add("cards", "ID", Card, catalogue => catalogue["ActiveSkills"]!);
        Add("potions", "ID", Potion, catalogue => catalogue["Buffs"]!);
        Add("forge", "ID", Upgrade, catalogue => catalogue["Vikings"]!["ArmyUpgrades"]!);
        Add("nations", "ID", Hero, catalogue => catalogue["Nations"]![0]!["Heros"]!);
        Add("missions", "id", "M999", catalogue => catalogue["Missions"]!);
        return folder;

        void Add(string name, string key, JsonNode id, Func<JsonNode, JsonNode> find)
        {
            var path = Path.Combine(folder, "data", $"{name}.json");
            var catalogue = Json.Parse(File.ReadAllText(path), out _)!;
            var rows = find(catalogue).AsArray();
            var row = rows[^1]!.DeepClone();
            row[key] = id;
            row["UnlockLevel"] = 12;
            row.AsObject().Remove("Conditions");
            rows.Insert(1, row);
            File.WriteAllText(path, Json.Write(catalogue));
        }
    }
}

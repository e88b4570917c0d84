using System.Text.Json.Nodes;
using Skirmora.Engine;

namespace Skirmora.Desktop.Tests;

public sealed class CreditsTests
{
    /// <summary>Whoever gives the game to others passes on the libraries, too. A new one may also need its licence in "desktop/licences".</summary>
    [Fact]
    public void EveryLibraryIsNamed()
    {
        var credits = File.ReadAllText(Path.Combine(Content.Folder, "..", "CREDITS.md"));
        var parts = JsonNode.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Skirmora.deps.json")))!["libraries"]!.AsObject();
        var libraries = parts.Where(part => (string)part.Value!["type"]! == "package").Select(part => part.Key.Split('.', '/')[0]).ToArray();
        Assert.NotEmpty(libraries);
        Assert.All(libraries, name => Assert.Contains(name, credits));
    }
}

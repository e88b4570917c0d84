using System.Text.Json.Nodes;
using Skirmora.Engine;

namespace Skirmora.Desktop.Tests;

/// <summary>Whoever gives the game to others also passes on its libraries, with their licences.</summary>
public sealed class CreditsTests
{
    static readonly string Project = Path.Combine(Content.Folder, "..");

    /// <summary>A text can be for several libraries whose names begin with its own.</summary>
    static readonly string[] Texts = [.. Directory.GetFiles(Path.Combine(Project, "desktop", "licences")).Select(file => Path.GetFileNameWithoutExtension(file))];

    /// <summary>Such as "NVorbis/0.10.4".</summary>
    static string[] Libraries => [.. JsonNode.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Skirmora.deps.json")))!["libraries"]!.AsObject()
        .Where(part => (string)part.Value!["type"]! == "package").Select(part => part.Key)];

    [Fact]
    public void EveryLibraryIsNamedAndHasItsLicence()
    {
        var credits = File.ReadAllText(Path.Combine(Project, "CREDITS.md"));
        Assert.NotEmpty(Libraries);
        Assert.All(Libraries, library => Assert.Contains($"(`{Texts.SingleOrDefault(library.StartsWith) ?? library}.txt`", credits));
    }

    /// <summary>Its licence demands that everybody can get the source of the very version that they have.</summary>
    [Fact]
    public void TheSourceOfOpenAlSoftIsThatOfItsVersion()
    {
        const string Name = "MonoGame.Library.OpenAL";
        // The package adds a number of its own to the version.
        var version = Version.Parse(Libraries.Single(library => library.StartsWith(Name)).Split('/')[1]).ToString(3);
        Assert.Contains($"/openal-soft/tree/{version},", File.ReadAllText(Path.Combine(Project, "desktop", "licences", $"{Name}.txt")));
    }
}

using System.Runtime.Versioning;
using System.Text;

namespace Skirmora.Server.Tests;

/// <summary>Mistakes in the server owner's files are logged before any client requests the file.</summary>
public sealed class OwnersFileTests : RequestTest
{
    const string Text = """
        "text": { "en": "Hello!" }
        """;

    /// <summary>The log names the file, the row with the mistake, and the mistake. "…" stands for a text that is too long for players' windows.</summary>
    [Theory]
    [InlineData("messages.json", $$"""[{ {{Text}} }]""", "Message 1 needs an id")]
    [InlineData("messages.json", """["hello"]""", "Message 1 needs an id")]
    [InlineData("messages.json", """[{ "id": "storm" }]""", "'storm' has no text")]
    [InlineData("messages.json", """[{ "id": "storm", "text": { "de": "Hallo!" } }]""", "'storm' has no text in English")]
    [InlineData("messages.json", """[{ "id": "storm", "text": { "en": "Hello!", "de": "…" } }]""", "'storm' has a text of 501 letters in 'de'")]
    [InlineData("messages.json", $$"""[{ "id": "storm", {{Text}}, "data": { "GiftGlod": "500" } }]""", "'storm' has 'GiftGlod'")]
    [InlineData("messages.json", $$"""[{ "id": "storm", {{Text}}, "Data": { "GiftGold": "500" } }]""", "'storm' has 'Data'")]
    [InlineData("messages.json", $$"""[{ "id": "storm", {{Text}}, "data": "GiftGold" }]""", "'storm' has \"GiftGold\"")]
    [InlineData("messages.json", $$"""[{ "id": "storm", {{Text}}, "data": { "GiftGold": "0" } }]""", "'storm' can't give GiftGold '0'")]
    [InlineData("messages.json", $$"""[{ "id": "storm", {{Text}}, "data": { "GiftRubies": "many" } }]""", "'storm' can't give GiftRubies 'many'")]
    [InlineData("messages.json", $$"""[{ "id": "storm", {{Text}}, "data": { "GiftSkill": "1013" } }]""", "'storm' can't give GiftSkill '1013'")]
    [InlineData("messages.json", $$"""[{ "id": "storm", {{Text}}, "data": { "OpenGameScreen": "Shopp" } }]""", "'storm' can't open 'Shopp'")]
    [InlineData("messages.json", $$"""[{ "id": "storm", {{Text}}, "tags": { "Tutoriel": "Finished" } }]""", "'storm' has 'Tutoriel'")]
    [InlineData("messages.json", $$"""[{ "id": "storm", {{Text}}, "tags": { "GoldReached": "2000" } }]""", "GoldReached '2000'")]
    [InlineData("messages.json", $$"""[{ "id": "storm", {{Text}} }, { "id": "storm", {{Text}} }]""", "'storm' comes twice")]
    [InlineData("messages.json", "[\n{ \"id\": \"storm\",\n}]", "line 3")]
    [InlineData("messages.json", """[{ "id": "storm", "text": { "en": "\ud83d" } }]""", "")]
    [InlineData("messages.json", """{ "id": "storm" }""", "server/README.md")]
    [InlineData("offers.json", """[{ "id": "page", "title": { "en": "A page" }, "address": "https://example.org/", "rubies": 0 }]""", "'page' must pay")]
    [InlineData("offers.json", """[{ "id": "page", "title": { "en": "…" }, "address": "https://example.org/", "rubies": 5 }]""", "'en'. Players would only see the first 120.")]
    [InlineData("balancing.json", """{ "SwarmRadius": 5 }""", "'SwarmRadius'")]
    [InlineData("balancing.json", """{ "ForceUpdate": true }""", "'NewestVersion'")]
    [InlineData("balancing.json", """{ "ForceUpdate": true, "NewestVersion": "3.5.44" }""", "'NewestVersion'")]
    public async Task AMistakeIsWrittenDownOnceAndNobodyGetsAnythingOfTheFile(string name, string written, string mistake)
    {
        await File.WriteAllTextAsync(Path.Combine(Coast.Folder, name), written.Replace("…", new('a', 501)), TestContext.Current.CancellationToken);
        await Serve();
        Patience.Until(() => Coast.Warnings.Count > 0);
        await Register("ANNA");
        Assert.Empty((await Ask("ANNA", "GET /messages")).Data!["messages"]!.AsArray());
        var line = Assert.Single(Coast.Warnings);
        Assert.StartsWith(Path.Combine(Coast.Folder, name), line);
        Assert.Contains(mistake, line);
    }

    /// <summary>The owner's editor still has the file open when the server notices the change. Saving it again isn't necessary.</summary>
    [Fact]
    public async Task AFileThatAnotherProgramHoldsForAMomentIsReadAfterwards()
    {
        await Serve();
        await Register("ANNA");
        using (var editor = new FileStream(Path.Combine(Coast.Folder, "messages.json"), FileMode.Create, FileAccess.Write, FileShare.None))
        {
            editor.Write(Encoding.UTF8.GetBytes($$"""[{ "id": "storm", {{Text}} }]"""));
            editor.Flush();
            for (var look = 0; look < 3; look++)
                Assert.Equal(0, await CountMessages());
        }
        Assert.Equal(1, await CountMessages());
        Assert.Single(Coast.Warnings);
    }

    [Fact]
    [UnsupportedOSPlatform("windows")]
    public async Task AFileThatTheServerMayNotReadIsReadAsSoonAsItMay()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows() || Environment.IsPrivilegedProcess, "This needs a file that the user may not read.");
        var file = Path.Combine(Coast.Folder, "messages.json");
        await File.WriteAllTextAsync(file, $$"""[{ "id": "storm", {{Text}} }]""", TestContext.Current.CancellationToken);
        File.SetUnixFileMode(file, UnixFileMode.None);
        await Serve();
        await Register("ANNA");
        Assert.Equal(0, await CountMessages());
        File.SetUnixFileMode(file, UnixFileMode.UserRead);
        Assert.Equal(1, await CountMessages());
    }

    async Task<int> CountMessages() => (await Ask("ANNA", "GET /messages")).Data!["messages"]!.AsArray().Count;

    [Fact]
    public async Task AFileThatIsSpoiledWhileTheServerRunsIsNoticedWithinAMinute()
    {
        await Serve();
        await File.WriteAllTextAsync(Path.Combine(Coast.Folder, "messages.json"), "[{", TestContext.Current.CancellationToken);
        var since = TimeProvider.System.GetTimestamp();
        Patience.Until(() => Coast.Warnings.Count > 0);
        Assert.InRange(TimeProvider.System.GetElapsedTime(since).TotalSeconds, 0, 60);
    }
}

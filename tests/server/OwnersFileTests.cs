using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.Extensions.Logging;

namespace Skirmora.Server.Tests;

/// <summary>Mistakes in the server owner's files are logged before any client requests the file.</summary>
public sealed class OwnersFileTests : RequestTest
{
    const string Text = """
        "text": { "en": "Hello!" }
        """;

    /// <summary>The log names the file, the row with the mistake, and the mistake.</summary>
    [Theory]
    [InlineData("messages.json", $$"""[{ {{Text}} }]""", "Message 1 needs an id")]
    [InlineData("messages.json", """["hello"]""", "Message 1 needs an id")]
    [InlineData("messages.json", """[{ "id": "storm" }]""", "'storm' has no text")]
    [InlineData("messages.json", """[{ "id": "storm", "text": { "de": "Hallo!" } }]""", "'storm' has no text in English")]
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
    [InlineData("balancing.json", """{ "SwarmRadius": 5 }""", "'SwarmRadius'")]
    [InlineData("balancing.json", """{ "ForceUpdate": true }""", "'NewestVersion'")]
    public async Task AMistakeIsWrittenDownOnceAndNobodyGetsAnythingOfTheFile(string name, string written, string mistake)
    {
        await File.WriteAllTextAsync(Path.Combine(Coast.Folder, name), written, TestContext.Current.CancellationToken);
        await Serve();
        Patience.Until(() => Coast.Warnings.Count > 0);
        await Register("ANNA");
        Assert.Empty((await Ask("ANNA", "GET /messages")).Data!["messages"]!.AsArray());
        var line = Assert.Single(Coast.Warnings);
        Assert.StartsWith(Path.Combine(Coast.Folder, name), line);
        Assert.Contains(mistake, line);
    }

    [Fact]
    public async Task AFileThatIsSpoiledWhileTheServerRunsIsNoticedWithinAMinute()
    {
        await Serve();
        await File.WriteAllTextAsync(Path.Combine(Coast.Folder, "messages.json"), "[{", TestContext.Current.CancellationToken);
        var since = TimeProvider.System.GetTimestamp();
        Patience.Until(() => Coast.Warnings.Count > 0);
        Assert.InRange(TimeProvider.System.GetElapsedTime(since).TotalSeconds, 0, 60);
    }

    sealed class Calendar : TimeProvider
    {
        public int Day { get; set; }

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch.AddYears(60).AddDays(Day);
    }

    [Fact]
    public void ACertificateThatExpiresIsMentionedOnceADayFromTwoWeeksBefore()
    {
        var calendar = new Calendar();
        using var key = ECDsa.Create();
        using var made = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256)
            .CreateSelfSigned(calendar.GetUtcNow(), calendar.GetUtcNow().AddDays(90));
        var file = Path.Combine(Coast.Folder, "server.pem");
        File.WriteAllText(file, $"{made.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}");
        using var diary = new Diary();
        using var log = LoggerFactory.Create(log => log.AddProvider(diary));
        var certificate = new Certificate(new() { Certificate = file }, calendar, log.CreateLogger<Certificate>());
        List<int> days = [];
        for (; calendar.Day < 93; calendar.Day++)
        {
            for (var look = 0; look < 3; look++)
                certificate.Check();
            if (diary.Warnings.Count > days.Count)
                days.Add(calendar.Day);
        }
        Assert.Equal(Enumerable.Range(76, 17), days);
        Assert.Contains("expires on 2030-04-01", diary.Warnings.First());
        Assert.Contains("expired on 2030-04-01", diary.Warnings.Last());
    }
}

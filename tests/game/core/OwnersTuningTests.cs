using System.Text.Json.Nodes;
using Skirmora.Server.Tests;

namespace Skirmora.Tests;

/// <summary>Tuning numbers that a server's owner gives to all players.</summary>
public sealed class OwnersTuningTests : GameTest, IAsyncDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("skirmora-").FullName;
    RealServer? server;
    DateTime changedAt = DateTime.UnixEpoch;

    public async ValueTask DisposeAsync()
    {
        if (server != null)
            await server.DisposeAsync();
        Directory.Delete(folder, recursive: true);
        Dispose();
    }

    static void PlayAt(Uri address)
    {
        _ = new Multiplayer("Anna");
        Multiplayer.Client.Regions = [new("eu", _ => throw new InvalidOperationException("Nobody connects.")) { Address = address }];
    }

    /// <summary>Starts the game, and returns the numbers that apply.</summary>
    static Balancing Start()
    {
        var isKnown = false;
        void Know() => isKnown = true;
        Balancing.OnBalancingUpdated.Add(Know);
        var balancing = Add(new Balancing());
        Patience.Until(() =>
        {
            App.Frame();
            return isKnown;
        });
        Balancing.OnBalancingUpdated.Remove(Know);
        return balancing;
    }

    [Fact]
    public void WhileTheServerSaysNothingItsLastNumbersHold()
    {
        PlayAt(new("wss://play.example:7777"));
        foreach (var (status, answer, level) in ((int, string, int)[])
        [
            (0, "", 60), (200, """{"data":"{'PowerUpBoidMagnetBoidCount':70}"}""", 70), (0, "", 70), (503, """{"data":{}}""", 70), (200, "<html>", 70), (200, """{"login":"https://hotel.example"}""", 70),
            (200, """{"data":"{'PowerUpBoidMagnetBoidCount':80,'SwarmRadius':7}"}""", 70), (200, """{"data":{}}""", 60), (0, "", 60),
        ])
        {
            Web.Fake = request => request.Url.StartsWith("https://play.example:7777/") ? new(status, answer) : new(200, """{"data":"{'PowerUpBoidMagnetBoidCount':60}"}""");
            Assert.Equal(level, Start().PowerUpBoidMagnetBoidCount);
        }
    }

    async Task Write(Action<JsonObject> change)
    {
        var numbers = (JsonObject)Content.ReadJson("data/balancing.json")!;
        change(numbers);
        var written = Path.Combine(folder, "written.json");
        await File.WriteAllTextAsync(written, $"// Ours\n{numbers}", TestContext.Current.CancellationToken);
        File.SetLastWriteTimeUtc(written, changedAt += TimeSpan.FromDays(1));
        // The server may check the file at any moment. If it saw the new text before the new date, it would read the file twice.
        File.Move(written, Path.Combine(folder, "balancing.json"), overwrite: true);
    }

    [Fact]
    public async Task WhatTheOwnerWritesHoldsFromTheNextStartOn()
    {
        server = await RealServer.Start(folder, () => 0);
        PlayAt(server.Address);
        var usual = Start().Checksum;

        await Write(numbers => (numbers["CompetitionTarget"], numbers["InviteLandingPageUrl"]) = (7, "https://example.org/?a=\"it's\""));
        var balancing = Start();
        Assert.Equal((7u, "https://example.org/?a=\"it's\"", usual), (balancing.CompetitionTarget, balancing.InviteLandingPageUrl, balancing.Checksum));

        // Nor do other addresses, news, and numbers that change nothing keep players apart.
        await Write(numbers =>
        {
            foreach (var address in numbers.Select(number => number.Key).Where(name => name.Contains("Url")).ToList())
                numbers[address] = "https://example.org/";
            (numbers["LeagueNewsId"], numbers["EnergyCostSplit"]) = (7, 20);
        });
        balancing = Start();
        Assert.Equal((7, "https://example.org/", usual), (balancing.LeagueNewsId, balancing.UrlRatingPage, balancing.Checksum));
        Assert.Contains("'EnergyCostSplit' changes nothing.", Lines);

        // A different walking speed changes the checksum, so that players with different speeds never meet in a battle.
        await Write(numbers => numbers["SwarmSpeedDependingOnSwarmStrength"]![0] = 65);
        balancing = Start();
        Assert.Equal(65, balancing.SwarmSpeedDependingOnSwarmStrength[0]);
        Assert.NotEqual(usual, balancing.Checksum);

        // Numbers that the owner's file leaves out keep their usual values.
        await Write(numbers =>
        {
            numbers.Clear();
            numbers["CompetitionTarget"] = 8;
        });
        balancing = Start();
        Assert.Equal((8u, usual), (balancing.CompetitionTarget, balancing.Checksum));
    }

    /// <summary>Makes the game ask the server for its numbers as another version would. The build's own are in a file.</summary>
    static void PretendToBe(string version)
    {
        var http = new HttpClient();
        Web.Fake = request => new(200, new Uri(request.Url) is { IsFile: true, LocalPath: var file }
            ? File.ReadAllText(file)
            : http.GetStringAsync(request.Url.Replace($"={Helpers.GetBundleVersion()}", $"={version}")).Result);
    }

    /// <summary>Players may get the next version before the owner changes "NewestVersion", or even before the server knows it.</summary>
    [Theory]
    [InlineData("2.3.0", "2.3.0a", true)]
    [InlineData("2.3.0a", "2.3.0a", false)]
    [InlineData("3.4.5", "3.4.4", true)]
    [InlineData("3.4.4", "3.4.5", false)]
    [InlineData("3.5.4-ours", "3.5.4", false)]
    [InlineData("", "3.5.4", false)]
    public async Task OnlyOlderGamesAreSentToTheNewVersion(string version, string newest, bool isSent)
    {
        server = await RealServer.Start(folder, () => 0);
        PlayAt(server.Address);
        var usual = Start().Checksum;
        PretendToBe(version);
        await Write(numbers => (numbers["ForceUpdate"], numbers["NewestVersion"]) = (true, newest));
        var balancing = Start();
        Assert.Equal((isSent, usual), (balancing.ForceUpdate, balancing.Checksum));
    }

    /// <summary>The server's file has a value that only the next version knows. This one can't use the file, but hears that it is too old.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task AnOldGameHearsThatItMustBeUpdatedWhateverElseTheFileSays(bool hasNumbersFromBefore)
    {
        server = await RealServer.Start(folder, () => 0);
        PlayAt(server.Address);
        PretendToBe("3.5.3");
        if (hasNumbersFromBefore)
        {
            await Write(numbers => numbers["PowerUpBoidMagnetBoidCount"] = 70);
            Start();
        }
        await Write(numbers =>
            (numbers["CompetitionType"], numbers["ForceUpdate"], numbers["NewestVersion"], numbers["UrlNewsPage"]) = ("PetsFed", true, "3.5.4", "https://example.org/new"));
        var balancing = Start();
        Assert.Equal((true, "https://example.org/new", hasNumbersFromBefore ? 70 : 50), (balancing.ForceUpdate, balancing.UrlNewsPage, balancing.PowerUpBoidMagnetBoidCount));
        await Write(numbers => numbers["CompetitionType"] = "PetsFed");
        Assert.False(Start().ForceUpdate);
    }

    [Theory]
    [InlineData("SwarmRadius", "wide")]
    [InlineData("CompetitionTarget", "many")]
    [InlineData("ForceUpdate", "true")]
    public async Task WhatWouldSpoilTheGameIsHandedOutToNobody(string name, string value)
    {
        server = await RealServer.Start(folder, () => 0);
        PlayAt(server.Address);
        await Write(numbers =>
        {
            numbers["PowerUpBoidMagnetBoidCount"] = 70;
            numbers[name] = bool.TryParse(value, out var isOn) ? isOn : value;
        });
        Assert.Equal(50, Start().PowerUpBoidMagnetBoidCount);
        Assert.Contains(name, Assert.Single(server.Warnings));
    }
}

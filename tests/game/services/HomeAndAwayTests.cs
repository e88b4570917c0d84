namespace Skirmora.Tests;

/// <summary>
/// A player visits several real servers, and wins something on each. They are asked once on each whether to save online there. Nothing is lost, and
/// there are never two saved games to choose between.
/// </summary>
public sealed class HomeAndAwayTests : PlayerTest
{
    const string Home = "ws://localhost:1", Friends = "ws://localhost:2", Moved = "ws://localhost:3";

    readonly Dictionary<string, ServerBridge> servers = new() { [Home] = new(), [Friends] = new(), [Moved] = new() };

    /// <summary>The servers on which the player was asked, and those that were asked for a saved game or got one.</summary>
    readonly List<string> asked = [], trusted = [];

    /// <summary>The player's gold in the last saved game that each server has accepted.</summary>
    readonly Dictionary<string, int> kept = [];

    int gold;

    public override void Dispose()
    {
        base.Dispose();
        foreach (var server in servers.Values)
            server.Dispose();
    }

    /// <summary>Starts the game on a server.</summary>
    /// <param name="allows">The player's answer if they are asked whether to save online.</param>
    /// <param name="wins">How often they win something before they quit.</param>
    /// <param name="other">The server of another region, which doesn't answer today.</param>
    void Visit(string address, bool allows = true, int wins = 1, string? other = null)
    {
        Start();
        Player.Instance!.PlayerName = "OLE";
        PlayerStats.Instance!.LoadValues(new() { ["BattleCount"] = 5 });
        Reach(request => Forward(address, request), address, other);
        Live(15, address, allows);
        for (; wins > 0; wins--)
        {
            CurrencyGold.AddGold(10);
            SaveController.Instance!.Save();
            Live(1.5, address, allows);
        }
        gold = CurrencyGold.Gold;
        App.Quit();
    }

    WebAnswer Forward(string address, WebRequest request)
    {
        var answer = servers[address].Forward(request);
        if (!request.Url.EndsWith("/save", StringComparison.Ordinal))
            return answer;
        trusted.Add(address);
        if (request.Method == "PUT" && answer.Status == 200)
            kept[address] = SaveGame.Read(request.Form.Single(field => field.Name == "record").Value)!.Count("Gold");
        return answer;
    }

    void Live(double seconds, string address, bool allows)
    {
        for (; seconds > 0; seconds -= 0.5)
        {
            Pass(0.5);
            Assert.Null(SaveController.Instance!.OfferedSaveGame);
            UIFeedbackController.Instance?.CloseAllFeedbackScreens();
            if (AppDialogController.Instance is not { IsAppDialogOpen: true })
                continue;
            asked.Add(address);
            if (allows)
                CharacterDialog.Instance!.ActionAccept();
            else
                CharacterDialog.Instance!.ActionReject();
        }
    }

    void Serve()
    {
        foreach (var server in servers.Values)
            server.Start();
    }

    /// <summary>Plays at home and at a friend's in turn, and for so long at home that the friend's server has a very old state.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhateverIsWonAtAFriendsComesHome(bool allowsThere)
    {
        Serve();
        for (var turn = 0; turn < 3; turn++)
        {
            Visit(Home, wins: turn == 1 ? 120 : 1);
            Assert.Equal(gold, kept[Home]);
            Visit(Friends, allowsThere);
        }
        Visit(Home);
        Assert.Equal((2000 + 10 * 126, gold), (gold, kept[Home]));
        Assert.Equal([Home, Friends], asked);
        Assert.Equal(allowsThere, trusted.Contains(Friends));
    }

    /// <summary>The server has moved, so the player has to allow it again. Otherwise, they would believe that they still save online.</summary>
    [Fact]
    public void AServerWithANewAddressIsAskedAboutOnce()
    {
        Serve();
        Visit(Home);
        for (var day = 0; day < 2; day++)
            Visit(Moved);
        Assert.Equal([Home, Moved], asked);
        Assert.Equal((2030, 2030), (gold, kept[Moved]));
    }

    /// <summary>The game chooses between regions by itself, so they count as one server.</summary>
    [Fact]
    public void TwoRegionsAreOneServer()
    {
        Serve();
        Visit(Home, other: Moved);
        Visit(Moved, other: Home);
        Visit(Home, other: Moved);
        Assert.Equal([Home], asked);
        Assert.Equal((2030, 2030), (gold, kept[Home]));
    }
}

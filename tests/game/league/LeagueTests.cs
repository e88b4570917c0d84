using System.Text.Json.Nodes;
using HitByType = Skirmora.SwarmLogic.SwarmController.HitByType;

namespace Skirmora.Tests;

public sealed class LeagueTests : PlayerTest
{
    static readonly DateTime Now = new(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    LeagueServer server = new(Now);

    /// <summary>Starts the game with this server, which knows the player's name.</summary>
    void Begin(LeagueServer at, string address = "ws://localhost:1")
    {
        server = at;
        Start();
        Player.Instance!.PlayerName = "OLE";
        Reach(server.Answer, address);
        Pass(3);
        Assert.True(LeagueController.IsAvailable);
    }

    /// <summary>Plays a match on the server, with this many points.</summary>
    static void Play(uint points, params ReadOnlySpan<HitByType> kills)
    {
        var me = Multiplayer.Client.LocalPlayer.Actor;
        GameController.Instance!.RestartGame();
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        foreach (var hit in kills)
            SwarmGroupController.OnPlayerKilled.Raise(me + 5, me, false, hit);
        SwarmGroupController.OnPlayerKilled.Raise(me, me + 5, true, HitByType.None);
        GameController.Instance.GamePoints = points;
        GameController.Instance.EndMatch();
        Pass(2);
    }

    /// <summary>The line breaks on the main screen, and works again a moment after the player has pressed "BATTLE!".</summary>
    [Fact]
    public void ABattleCountsForTheServerOnWhichItIsPlayed()
    {
        Arena.ReplaceMaps(spawnsBots: false);
        Begin(new(Now) { Plays = 0, Team = 1 });
        var cable = SceneObject.Find("server")!.Get<LoneServer>()!.Cable;
        cable.IsCut = true;
        Pass(0.5);
        MainUIController.Instance!.CheckAndStartBattle();
        Pass(1);
        cable.IsCut = false;
        RunTests.AwaitBattle();
        Assert.False(Multiplayer.Client.IsOffline);
        GameController.Instance!.GamePoints = 100;
        GameController.Instance.CancelGame(forceCancel: true, skipWaitingTime: true);
        Pass(5);
        Assert.Equal(100, Assert.Single(server.Matches).Value);
    }

    /// <summary>Each row: hours until the matches start, the player's team, the phase, and how many hours it still lasts.</summary>
    [Theory]
    [InlineData(21, -1, Phase.NotActive, 0)]
    [InlineData(20, -1, Phase.Joining, 20)]
    [InlineData(1, -1, Phase.Joining, 1)]
    [InlineData(1, 2, Phase.Prewarm, 1)]
    [InlineData(0, -1, Phase.Playing, 40)]
    [InlineData(-39, 2, Phase.Playing, 1)]
    [InlineData(-40, 2, Phase.Ended, 0)]
    [InlineData(-49, -1, Phase.Ended, 0)]
    [InlineData(-50, -1, Phase.NotActive, 0)]
    public void TheServersTimesSayWhatIsOn(double plays, int team, Phase phase, double hoursLeft)
    {
        Begin(new(Now) { Plays = plays, Team = team });
        Assert.Equal((phase, team), (LeagueController.GetCurrentLeagueState(), LeagueController.LeagueJoinedTeamId));
        Assert.Equal(hoursLeft, LeagueController.GetTimeLeftInLeaguePhase().TotalHours, 0.01);
        // A tuning file that arrives later contains season times, too, but the server's times still count.
        Balancing.Instance.LeaguePlayingStartUnixTimestamp = 5;
        Balancing.OnBalancingUpdated.Raise();
        Assert.Equal(phase, LeagueController.GetCurrentLeagueState());
    }

    /// <summary>The server's clock was fast, so the season's dates were far in the future. Once they are corrected, the game has to notice.</summary>
    [Fact]
    public void ASeasonThatWasMovedIsHeardOf()
    {
        Begin(new(Now) { Plays = 9000 });
        Assert.Equal(Phase.NotActive, LeagueController.GetCurrentLeagueState());
        server.Plays = 20;
        Pass(25);
        Assert.Equal(Phase.Joining, LeagueController.GetCurrentLeagueState());
    }

    [Fact]
    public void AnApplicationWaitsAndTheServerDecides()
    {
        Begin(new(Now));
        Assert.True(LeagueController.StartJoinTeamPeriode(2));
        Pass(590);
        Assert.False(LeagueController.CanPlayerJoinTeam());
        Pass(10);
        Assert.True(LeagueController.CanPlayerJoinTeam());
        server.IsFull = true;
        ServerCommunicationController.Instance!.UpdateLeagueTeam();
        Pass(0.2);
        Assert.Equal((-1, true), (LeagueController.LeagueJoinedTeamId, LeagueController.CanPlayerJoinTeam()));
        server.IsFull = false;
        ServerCommunicationController.Instance.UpdateLeagueTeam();
        Pass(0.2);
        Assert.Equal((2, false, Phase.Prewarm), (LeagueController.LeagueJoinedTeamId, LeagueController.LeagueJoinProcessStarted, LeagueController.GetCurrentLeagueState()));
    }

    /// <summary>A player who has joined a team, here or on another machine, gets no more reminders.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnApplicationRemindsThePlayerUntilThatOneHasJoined(bool isElsewhere)
    {
        var shown = 0;
        var before = Desk.Notify;
        Desk.Notify = text => shown += text == Texts.Get("Push.League", "Heidrun") ? 1 : 0;
        Begin(new(Now) { Plays = 19.9 });
        Time.UtcClock = () => Now.AddSeconds(Time.Now);
        Desk.IsInFront = false;
        LeagueController.ApplyForTeam(1);
        LeagueController.ApplyForTeam(2);
        Pass(595);
        Assert.Equal(0, shown);
        Pass(10);
        Assert.Equal(1, shown);
        Pass(3000);
        Assert.Equal(2, shown);
        if (isElsewhere)
            server.Team = 2;
        else
            ServerCommunicationController.Instance!.UpdateLeagueTeam();
        LeagueController.Refresh();
        Pass(54_000);
        Desk.Notify = before;
        Assert.Equal((2, 2), (shown, LeagueController.LeagueJoinedTeamId));
    }

    /// <summary>
    /// Each row: hours until the matches start, whether the player can still apply to a team, and whether the game asks the server at once.
    /// </summary>
    [Theory]
    [InlineData(1, true, false)]
    [InlineData(0.1, true, true)]
    [InlineData(-1, false, false)]
    public void WhoIsLateJoinsAtOnceAndWhoIsTooLateNotAtAll(double plays, bool isOpen, bool isSent)
    {
        Begin(new(Now) { Plays = plays });
        LeagueController.ApplyForTeam(2);
        Assert.Equal(isOpen, LeagueController.LeagueJoinProcessStarted);
        Assert.Equal(isOpen, Settings.Text("PushTags").Contains("ApplyFor"));
        Pass(0.2);
        Assert.Equal(isSent, server.Asked.Contains("PUT team"));
    }

    [Fact]
    public void WhoIsTurnedAwayInTheLastMinutesCanAskAgain()
    {
        Begin(new(Now) { Plays = 0.1, IsFull = true });
        LeagueController.ApplyForTeam(2);
        Pass(0.2);
        Assert.Equal((-1, true), (LeagueController.LeagueJoinedTeamId, LeagueController.CanPlayerJoinTeam()));
        server.IsFull = false;
        ServerCommunicationController.Instance!.UpdateLeagueTeam();
        Pass(0.2);
        Assert.Equal(2, LeagueController.LeagueJoinedTeamId);
    }

    [Fact]
    public void WhatIsLoadedLaterYieldsToTheServer()
    {
        Begin(new(Now) { Plays = -5, Team = 2 });
        // Loads a saved game from a machine that doesn't know this season yet. The team that the server has recorded still counts.
        LeagueController.LoadValues(new() { ["LeagueSeasonId"] = 2, ["LeagueJoinedTeamId"] = 4 });
        Pass(1);
        Assert.Equal(2, LeagueController.LeagueJoinedTeamId);
        // A tuning file that arrives late mustn't reset the team's points.
        Balancing.Instance.LeagueTeams = [new() { TeamId = 1 }, new() { TeamId = 2 }];
        Balancing.OnBalancingUpdated.Raise();
        Pass(1);
        Assert.Equal((12, 2), (LeagueController.OwnTeam!.TeamScore, LeagueController.GetOwnRank()));
    }

    [Fact]
    public void TheServersWordCountsAndANewSeasonBeginsAfresh()
    {
        Begin(new(Now) { Team = 2 });
        LeagueController.SetInviteSlotState(LeagueController.InviteState.Checking, 0);
        LeagueController.IsPlayerIntroducedToLeague = LeagueController.IsPlayerNotifiedAboutLeagueResult = true;
        SaveController.Instance!.Save();
        // The player has joined on another machine in the meantime.
        Begin(new(Now) { Team = 3 });
        Assert.Equal((3, LeagueController.InviteState.Checking), (LeagueController.LeagueJoinedTeamId, LeagueController.GetInviteSlotState(0)));
        SaveController.Instance!.Save();
        Begin(new(Now) { Season = 2 });
        Assert.Equal((-1, LeagueController.InviteState.Checking), (LeagueController.LeagueJoinedTeamId, LeagueController.GetInviteSlotState(0)));
        Assert.Equal((true, false), (LeagueController.IsPlayerIntroducedToLeague, LeagueController.IsPlayerNotifiedAboutLeagueResult));
    }

    /// <summary>
    /// Each row: the team that this machine remembers from season 3; the current season and team; and whether a message to team 2 appears.
    /// </summary>
    [Theory]
    [InlineData(2, 3, 2, true)]
    [InlineData(-1, 3, 2, true)]
    [InlineData(2, 3, 1, false)]
    [InlineData(2, 4, -1, false)]
    [InlineData(2, 4, 2, true)]
    public void WhatIsWrittenToATeamReachesItsMembersOfThisSeasonAlone(int known, int season, int team, bool comes)
    {
        Begin(new(Now) { Plays = -5, Team = known });
        SaveController.Instance!.Save();
        Begin(new(Now) { Plays = -5, Season = season, Team = team, WritesTo = 2 });
        Pass(310);
        Assert.Equal(comes, UIFeedbackController.Instance!.Find<UIServerMessage>().IsOn);
    }

    [Fact]
    public void TheNextSeasonIsFetchedWhenThisOneIsOver()
    {
        Begin(new(Now) { Plays = -49.99 });
        server.Asked.Clear();
        Pass(20);
        Assert.DoesNotContain("GET config", server.Asked);
        Pass(40);
        Assert.InRange(server.Asked.Count(request => request == "GET config"), 1, 3);
    }

    /// <summary>The server's owner has changed the times of the seasons, which ended this one early.</summary>
    /// <param name="plays">Hours until its matches would have started.</param>
    [Theory]
    [InlineData(10)]
    [InlineData(-5)]
    [InlineData(-45)]
    public void ASeasonThatEndsEarlyIsNoticedAndItsGoldFetched(double plays)
    {
        Begin(new(Now) { Plays = plays, Team = 2 });
        (server.Season, server.Plays, server.Team, server.IsSingle) = (4, 1, -1, true);
        server.Asked.Clear();
        Pass(150);
        Assert.Contains("GET offer/list", server.Asked);
        Assert.Equal((Phase.Joining, -1, true), (LeagueController.GetCurrentLeagueState(), LeagueController.LeagueJoinedTeamId, Balancing.Instance.IsSinglePlayerLeagueActive));
        Assert.InRange(LeagueController.GetTimeLeftInLeaguePhase().TotalMinutes, 50, 60);
    }

    /// <summary>Teams only get a player's points after the match, so the points are lost if the season ends first.</summary>
    [Fact]
    public void PointsThatComeTooLateAreNotToldAsAdded()
    {
        Begin(new(Now) { Plays = -39.995, Team = 2 });
        GameController.Instance!.RestartGame();
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        GameController.Instance.GamePoints = 70;
        SaveController.Instance!.Save();
        Pass(20);
        GameController.Instance.EndMatch();
        Pass(2);
        Assert.Equal((Phase.Ended, 0), (LeagueController.GetCurrentLeagueState(), GameController.Instance.PayMatch().LeaguePoints));
    }

    [Fact]
    public void AMatchCountsOnceWhateverIsLost()
    {
        Begin(new(Now) { Plays = -5, Team = 2 });
        Play(400, HitByType.None);
        server.IsMute = true;
        Play(300);
        Pass(50);
        Assert.Equal([300, 400], server.Matches.Values.Order());
        // The game ends before an answer arrives, so it has to send the last match again after the restart.
        var former = server.Matches;
        Begin(new(Now) { Plays = -5, Team = 2 });
        Pass(30);
        Assert.Equal(former.MaxBy(match => match.Key), server.Matches.Single());
        Assert.Equal(300, LeagueController.TeamPlayerScore);
        server.Asked.Clear();
        Pass(50);
        Assert.DoesNotContain("PUT score", server.Asked);
    }

    [Fact]
    public void WhoBecomesAnotherPlayerByAKeyFightsForThatOnesTeam()
    {
        Begin(new(Now) { Plays = -5, Team = 2 });
        server.IsMute = true;
        Play(300);
        server.Matches.Clear();
        (server.IsMute, server.Team) = (false, 1);
        FacebookController.Instance!.TakeKey("KEY", _ => { });
        Pass(30);
        // The new player doesn't get what the previous one won.
        Assert.Equal((1, 0), (LeagueController.LeagueJoinedTeamId, server.Matches.Count));
    }

    /// <summary>
    /// The player closes the game in the middle of a match, and is paid for it at the next start. That can be on another machine, which knows the server by
    /// another address.
    /// </summary>
    [Theory]
    [InlineData("ws://localhost:1")]
    [InlineData("ws://play.example:1")]
    public void AMatchThatEndsWithTheGameCountsToo(string next)
    {
        Begin(new(Now) { Plays = -5, Team = 2 });
        GameController.Instance!.RestartGame();
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        GameController.Instance.GamePoints = 70;
        SaveController.Instance!.Save();
        Pass(30);
        // Teams only get a player's points after the match.
        Assert.Empty(server.Matches);
        GameController.Instance.GamePoints = 80;
        App.Quit();
        Start();
        Assert.Equal(80, GameController.Instance.PayMatch().LeaguePoints);
        Begin(new(Now) { Plays = -5, Team = 2 }, next);
        Pass(30);
        Assert.Equal([80], server.Matches.Values);
    }

    [Fact]
    public void AMatchThatItsServerDidntSurviveCountsToo()
    {
        Begin(new(Now) { Plays = -5, Team = 2 });
        GameController.Instance!.RestartGame();
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        GameController.Instance.GamePoints = 90;
        Balancing.Instance.isBackendServerOnline = false;
        GameController.Instance.EndMatch();
        Pass(5);
        Assert.Equal(90, GameController.Instance.PayMatch().LeaguePoints);
        Assert.Empty(server.Matches);
        Balancing.Instance.isBackendServerOnline = true;
        // The points are sent first, so that the table already includes them.
        server.Asked.Clear();
        LeagueController.Refresh();
        Pass(2);
        Assert.Equal(["PUT score", "GET teams"], server.Asked.Take(2));
        Assert.Equal([90], server.Matches.Values);
    }

    [Theory]
    [InlineData(1, 4)]
    [InlineData(2, 0)]
    [InlineData(3, 2)]
    [InlineData(4, 1)]
    [InlineData(-1, 0)]
    public void ALeagueForSinglePlayersCountsItsDeed(int league, int deeds)
    {
        Begin(new(Now) { Plays = -5, Team = league, IsSingle = true });
        Play(900, HitByType.None, HitByType.RangeAttack, HitByType.Bomb, HitByType.RangeAttack);
        Assert.Equal((deeds, deeds, 0), (server.Matches.Values.Sum(), LeagueController.TakeGain(), LeagueController.TakeGain()));
    }

    /// <summary>The server already has the points, but the player hasn't seen them in a result yet.</summary>
    [Fact]
    public void DeedsOfAMatchThatEndsWithTheGameAreToldAtTheNextStart()
    {
        Begin(new(Now) { Plays = -5, Team = 1, IsSingle = true });
        var me = Multiplayer.Client.LocalPlayer.Actor;
        GameController.Instance!.RestartGame();
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        SwarmGroupController.OnPlayerKilled.Raise(me + 5, me, false, HitByType.None);
        Pass(1);
        Assert.Equal([1], server.Matches.Values);
        App.Quit();
        Start();
        Assert.Equal((1, 0), (GameController.Instance.PayMatch().LeaguePoints, GameController.Instance.PayMatch().LeaguePoints));
    }

    [Theory]
    [InlineData(5, 2)]
    [InlineData(-41, 2)]
    [InlineData(-5, -1)]
    public void NothingCountsOutsideOfPlayOrWithoutATeam(double plays, int team)
    {
        Begin(new(Now) { Plays = plays, Team = team });
        Play(400);
        Assert.Empty(server.Matches);
    }

    [Fact]
    public void TheBestOfTheTeamAndAllTeamsAreKnown()
    {
        Begin(new(Now) { Plays = -5, Team = 2 });
        Assert.Equal(["Fenrir 10 50", "Heidrun 500 12", "Hugin 0 0", "Nidhogg 0 0"],
            LeagueController.GetStandings().Select(team => $"{team.TeamName} {team.MemberCount} {team.TeamScore}"));
        Assert.Equal(["1 ANN 70", "2 OLE 30"], LeagueController.GetTopPlayers().Select(player => $"{player.Rank} {player.PlayerName} {player.Score}"));
        Assert.Equal((30, 2), (LeagueController.TeamPlayerScore, LeagueController.TeamPlayerRank));
        Assert.Equal([new(1, 1500), new(4, 300)], LeagueController.Prizes);
    }

    [Fact]
    public void AnInvitationThatNobodyFollowsCanBeSentAgain()
    {
        Begin(new(Now));
        LeagueController.SetInviteSlotState(LeagueController.InviteState.Checking, 0);
        LeagueController.SetInviteSlotState(LeagueController.InviteState.Checking, 1);
        LeagueController.IncreaseRewardedLeagueInvites();
        Assert.Equal([LeagueController.InviteState.Rewarded, LeagueController.InviteState.Checking, LeagueController.InviteState.Open],
            Enumerable.Range(0, 3).Select(LeagueController.GetInviteSlotState));
        Pass(3601);
        Assert.Equal((LeagueController.InviteState.Open, 1), (LeagueController.GetInviteSlotState(1), LeagueController.GetRewardedLeagueInvites()));
        // Another server says that nobody has accepted an invitation, so the earlier reward no longer counts.
        LeagueController.ParseGuests(new() { ["guests"] = new JsonArray() });
        Assert.Equal(0, LeagueController.GetRewardedLeagueInvites());
    }
}

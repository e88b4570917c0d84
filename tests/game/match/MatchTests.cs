namespace Skirmora.Tests;

/// <summary>Whole matches of several players, from the battle button to the result.</summary>
public sealed class MatchTests : MatchTest
{
    [Fact]
    public void AllSeeTheSameTableAndTheSameWinner()
    {
        var (anna, bo, cleo) = (Start("ANNA"), Start("BO"), Start("CLEO"));
        Score(anna, 300);
        Score(bo, 200);
        Score(bo, 50);
        battle.Wait(1);
        Kill(killer: "CLEO", victim: "BO");
        ScoreBot("Sven", 400);
        battle.Wait(1);
        foreach (var player in new[] { anna, bo, cleo })
            Assert.Equal("Sven 400/0/0, ANNA 300/0/0, BO 250/0/1, CLEO 100/1/0", Table(player));

        anna.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false));
        battle.Wait(1);
        Assert.True(IsMaster(bo));
        ScoreBot("Sven", 100);
        var dave = Start("DAVE");
        foreach (var player in new[] { bo, cleo, dave })
            Assert.Equal("Sven 500/0/0, BO 250/0/1, CLEO 100/1/0, DAVE 0/0/0", Table(player));

        Score(cleo, 1890);
        Score(dave, 1990);
        battle.Wait(1);
        // Both reach 2000 points at almost the same moment. Either may win, but everybody must see the same winner.
        Score(cleo, 10);
        Score(dave, 20);
        battle.Wait(1);
        Assert.True(Winner(bo) is "CLEO" or "DAVE");
        foreach (var player in new[] { cleo, dave })
            Assert.Equal((Winner(bo), Table(bo)), (Winner(player), Table(player)));
    }

    [Fact]
    public void NoPointsAreLostThatComeFromTwoSidesAtOnce()
    {
        var (anna, bo, cleo) = (Start("ANNA"), Start("BO"), Start("CLEO"));
        for (var fight = 0; fight < 3; fight++)
        {
            Score(bo, 50);
            Score(cleo, 20);
            Kill(killer: "BO", victim: "CLEO");
            battle.Wait(Time.Step);
        }
        battle.Wait(1);
        foreach (var player in new[] { anna, bo, cleo })
            Assert.Equal("BO 450/3/0, CLEO 60/0/3, ANNA 0/0/0", Table(player));
    }

    [Fact]
    public void WhenTheTimeIsUpTheMasterDecidesForAll()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        foreach (var player in new[] { anna, bo })
            player.Do(() => (Balancing.Instance.UsePlayTime, Balancing.Instance.RoundTimeInSeconds) = (true, 30));
        Score(anna, 30);
        // Bo gets points just as the time runs out. Whether they still count is up to the master.
        battle.Until(() => bo.Ask(() => TimeController.Instance!.GetRemainingTime() <= 0));
        Score(bo, 40);
        battle.Wait(2);
        Assert.NotNull(Winner(anna));
        Assert.Equal((Winner(anna), Table(anna)), (Winner(bo), Table(bo)));
    }

    [Fact]
    public void ALateMasterDecidesWhatTheLastOneCouldNot()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        anna.Die();
        Score(bo, 2000);
        battle.Wait(1);
        Assert.Null(Winner(bo));
        battle.Wait(5);
        Assert.Equal("BO", Winner(bo));
    }

    [Fact]
    public void ARoundBeginsAlsoWhenItsMasterIsLostInTheCountdown()
    {
        var (anna, bo) = (battle.Add("ANNA", Session.Open), battle.Add("BO", Session.Open));
        battle.Wait(0.5);
        foreach (var player in new[] { anna, bo })
        {
            player.Do(() => NetworkController.Instance!.ConnectToService(force: false));
            player.Do(() => NetworkController.Instance!.StartBattle());
            battle.Wait(1);
        }
        battle.Until(() => bo.Client.Room.IsJoined);
        battle.Wait(4);
        anna.Die();
        battle.Until(() => Plays(bo));
        battle.Wait(5);
        Assert.True(IsMaster(bo));
        Assert.InRange(bo.Ask(() => TimeController.Instance!.LeftTimeInSeconds), 590, 600);
    }

    [Fact]
    public void NobodyChangesTheScoreOfOthersOrSendsThemAway()
    {
        var (anna, bo, loki) = (Start("ANNA"), Start("BO"), Start("LOKI"));
        Score(anna, 100);
        battle.Wait(1);
        loki.Do(() => Count("LOKI", 50_000, kill: 9, death: 0));
        var victim = bo.Client.LocalPlayer.Actor;
        loki.Do(() => Multiplayer.Client.Room.Objects.All.First().Call("OnPlayerQuitGame", To.Others, victim));
        loki.Do(() => Multiplayer.Client.Room.Objects.All.First().Call("OnTable", To.Others, new[] { 3, -1, 5000, 9, 0, 0 }));
        battle.Wait(1);
        foreach (var player in new[] { anna, bo })
            Assert.Equal("ANNA 100/0/0, BO 0/0/0", Table(player));
    }

    [Theory]
    [InlineData(-1, 900)]
    [InlineData(-60, 940)]
    [InlineData(1, 1100)]
    public void AMasterDecidesNoRoundWithWhatItsTableChangesLittleByLittle(int pointsASecond, int left)
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        Score(anna, 1000);
        Score(bo, 800);
        var loki = new Loki(battle, anna.Client.Room.Name, "Skirmora", anna.Ask(() => NetworkController.Version));
        battle.Wait(0.5);
        anna.Client.Room.MakeMaster(anna.Client.Room.Players[^1]);
        var table = loki.Room.Objects.Place(NetworkView.Match);
        var number = anna.Client.LocalPlayer.Actor;
        for (var seconds = 0; seconds < 300; seconds++)
        {
            var seen = bo.Ask(() => LeaderboardController.Instance!.GetScoreOfPlayer(number));
            var wanted = new PlayerScore((uint)(seen + pointsASecond), 0, 0, 0, number, IsBot: false);
            table.Call("OnTable", To.Others, (int[])[number, -1, wanted.Totals.Score, wanted.Totals.Kills, wanted.Totals.Deaths, 0]);
            loki.Live();
            battle.Wait(1);
        }
        Assert.True(loki.Room.IsMaster);
        foreach (var player in new[] { anna, bo })
            Assert.Equal($"ANNA {left}/0/0, BO 800/0/0, size900Loki 0/0/0", Table(player));

        loki.Room.MakeMaster(loki.Room.Players[0]);
        loki.Live();
        battle.Wait(1);
        Score(bo, 1200);
        battle.Wait(1);
        foreach (var player in new[] { anna, bo })
            Assert.Equal(("BO", Table(bo)), (Winner(player), Table(player)));
    }

    [Fact]
    public void AConnectionThatIsLostInAMatchCanBeTakenUpAgain()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        Score(bo, 250);
        bo.Cable.IsCut = true;
        battle.Wait(5);
        bo.Cable.IsCut = false;
        battle.Wait(3);
        Assert.True(Plays(bo) && bo.Client.Room.IsJoined);

        bo.Cable.IsCut = true;
        battle.Until(() => bo.Ask(() => NetworkController.Instance!.IsConnectionLost));
        var played = bo.Ask(() => TimeController.Instance!.Playtime);
        battle.Wait(5);
        Assert.True(Plays(bo));
        bo.Cable.IsCut = false;
        battle.Wait(10);
        bo.Do(() => NetworkController.Instance!.TryToReconnect());
        battle.Until(() => bo.Client.Room.IsJoined);
        battle.Wait(7);
        Assert.True(Plays(bo));
        foreach (var player in new[] { anna, bo })
            Assert.Equal("BO 250/0/0, ANNA 0/0/0", Table(player));
        // Neither the time without a connection nor the countdown after it counts as play time.
        Assert.InRange(bo.Ask(() => TimeController.Instance!.Playtime), played + 0.5f, played + 2);
    }

    /// <summary>
    /// On a slow network, the loading screen appears before the player has reconnected. This mustn't keep the player out of the battle, even if it is
    /// nearly won by now and hidden from strangers.
    /// </summary>
    [Fact]
    public void NobodyLosesTheWayBackToASlowConnection()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        bo.Cable.IsCut = true;
        battle.Until(() => bo.Ask(() => NetworkController.Instance!.IsConnectionLost));
        Score(anna, 1800);
        battle.Until(() => !anna.Client.Room.IsVisible);
        bo.Cable.IsCut = false;
        battle.Wait(10);
        bo.Client.Trouble.Delay = 1.5;
        bo.Do(() => NetworkController.Instance!.TryToReconnect());
        battle.Wait(15);
        Assert.Equal((true, anna.Client.Room.Name), (bo.Client.Room.IsJoined, bo.Client.Room.Name));
        Assert.True(Plays(bo));
    }

    [Fact]
    public void WhoeverJoinsARunningBattleIsNotToldToWaitForPlayers()
    {
        Start("ANNA");
        var bo = battle.Add("BO", Session.Open);
        battle.Wait(0.5);
        bo.Do(() => NetworkController.Instance!.ConnectToService(force: false));
        battle.Wait(0.5);
        bo.Do(() => NetworkController.Instance!.Hear(NetworkController.OnWaiting, key => Settings.SetText("Told", key)));
        StartBattle(bo);
        Assert.Equal("", bo.Ask(() => Settings.Text("Told")));
    }

    [Fact]
    public void ALatePlayerTakesTheSeatOfTheLastBotAndLeavesItFree()
    {
        var anna = Start("ANNA");
        const string Bots = "\"-1010004\",\"-1010002\",\"-1010003\",\"-1010005\",\"-1010006\",\"-1010007\",\"-1010008\"";
        anna.Do(() => Multiplayer.Client.Room.Properties["Slots"] = $"""["1","-1010001","-1010009",{Bots}]""");
        var bo = Start("BO");
        Assert.Equal((0, 2), (anna.Ask(() => NetworkController.Instance!.UsedSlot), bo.Ask(() => NetworkController.Instance!.UsedSlot)));
        bo.Die();
        battle.Wait(20);
        Assert.Equal($"""["1","-1010001","",{Bots}]""", anna.Client.Room.Properties.Get("Slots", ""));
    }

    [Fact]
    public void SeatsThatSomebodySpoiltKeepNobodyOut()
    {
        var anna = Start("ANNA");
        // This list of seats is so long that adding Bo would exceed the maximum length of a property.
        var spoilt = $"""["","{new string('x', 502)}"]""";
        anna.Do(() => Multiplayer.Client.Room.Properties["Slots"] = spoilt);
        var bo = Start("BO");
        battle.Wait(2);
        Assert.True(Plays(bo));
        Assert.Equal(2, anna.Client.Room.Players.Count);
    }

    [Fact]
    public void FriendsFindEachOtherWhateverOtherRoomsThereAre()
    {
        var (anna, bo, cleo) = (Start("ANNA"), Start("BO"), Start("CLEO"));
        bo.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: true));
        bo.Do(() => NetworkController.Instance!.JoinOrCreateRoomAndStartBattle(null, [new PlayerData()]));
        battle.Until(() => Plays(bo));
        cleo.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: true));
        battle.Wait(2);
        var room = bo.Client.Room.Name;
        cleo.Do(() => Multiplayer.OnNewsCame.Raise(new(News.Invitation, "BO_1001", room)));
        cleo.Do(() => NetworkController.Instance!.AcceptInvitation());
        battle.Until(() => Plays(cleo));
        Assert.Equal(["BO", "CLEO"], bo.Client.Room.Players.Select(player => player.Nick));

        foreach (var player in new[] { bo, cleo, anna })
        {
            player.Do(() => NetworkController.Instance!.LeaveAndJoinNewRoom());
            battle.Wait(0.5);
        }
        battle.Wait(12);
        Assert.Equal(["BO", "CLEO", "ANNA"], anna.Client.Room.Players.Select(player => player.Nick));
    }

    [Fact]
    public void APrivateRoomIsFoundByNobodyAndItsNameNamesNobody()
    {
        var anna = Start("ANNA");
        anna.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: true));
        anna.Do(() => NetworkController.Instance!.IsPrivateRoom = true);
        StartBattle(anna);
        var bo = Start("BO");
        Assert.NotEqual(anna.Client.Room.Name, bo.Client.Room.Name);
        Assert.DoesNotContain(anna.Ask(Helpers.GetUniqueID), anna.Client.Room.Name);
    }

    [Fact]
    public void ASlowMasterGivesItsRoleToSomebodyWhoIsThere()
    {
        var (anna, bo, cleo) = (Start("ANNA"), Start("BO"), Start("CLEO"));
        bo.Do(() => Multiplayer.Client.LocalPlayer.Properties["inPause"] = true);
        anna.Do(() => PerformanceMonitorController.OnPerformanceViolation.Raise());
        battle.Wait(15);
        Assert.True(IsMaster(anna));
        anna.Do(() => PerformanceMonitorController.OnPerformanceViolation.Raise());
        battle.Wait(1);
        Assert.True(IsMaster(cleo));
    }

    [Fact]
    public void APauseEndsTheMatchAndGivesTheMastersRoleAway()
    {
        var (anna, bo, cleo) = (Start("ANNA"), Start("BO"), Start("CLEO"));
        anna.Do(App.Pause);
        battle.Wait(1);
        Assert.True(IsMaster(bo));
        Assert.Equal(Table(bo), Table(cleo));
        Assert.Equal("BO 0/0/0, CLEO 0/0/0", Table(bo));

        anna.Do(App.Resume);
        Assert.False(Plays(anna));
        StartBattle(anna);
        battle.Wait(1);
        Assert.Equal("BO 0/0/0, CLEO 0/0/0, ANNA 0/0/0", Table(anna));
    }

    [Fact]
    public void APauseOnTheWayLeadsBackAndTheNextWayIsFree()
    {
        var anna = Start("ANNA");
        var bo = battle.Add("BO", Session.Open);
        bo.Do(() => NetworkController.Instance!.ConnectToService(force: false));
        foreach (var seconds in new[] { 1.0, 3.5, 5 })
        {
            bo.Do(() => NetworkController.Instance!.StartBattle());
            battle.Wait(seconds);
            bo.Do(App.Pause);
            bo.Do(App.Resume);
            battle.Wait(8);
            Assert.False(bo.Client.Room.IsJoined || Plays(bo));
        }
        StartBattle(bo);
        Assert.Equal(anna.Client.Room.Name, bo.Client.Room.Name);
    }

    [Theory]
    [InlineData("", false)] // The room never gets a map.
    [InlineData("Settings", true)]
    [InlineData("Level_01_VolcanoIsland", true)] // The room gets a map, but the round never begins.
    public void NobodyWaitsForAMasterWhoLetsNoBattleBegin(string map, bool isReady)
    {
        var anna = battle.Add("ANNA", Session.Open);
        var loki = new Loki(battle, version: anna.Ask(() => NetworkController.Version));
        if (map != "")
            loki.Room.LoadMap(map);
        if (isReady)
            loki.Room.Properties["Ready"] = true;
        battle.Wait(0.5);
        anna.Do(() => NetworkController.Instance!.ConnectToService(force: false));
        anna.Do(() => NetworkController.Instance!.StartBattle());
        HashSet<string> rooms = [];
        for (var end = battle.Now + 45; battle.Now < end; battle.Wait(Time.Step))
        {
            loki.Live();
            rooms.Add(anna.Client.Room.Name);
        }
        Assert.Contains(loki.Room.Name, rooms);
        Assert.True(Plays(anna));
        Assert.NotEqual(loki.Room.Name, anna.Client.Room.Name);
        Assert.InRange(anna.Ask(() => TimeController.Instance!.LeftTimeInSeconds), 500, 599);
    }

    /// <summary>A hostile friend goes from room to room, and whoever waits alone follows. But not for ever.</summary>
    [Fact]
    public void AFriendLeadsNobodyAroundForLong()
    {
        var (anna, bo) = (battle.Add("ANNA", Session.Open), battle.Add("BO", Session.Open));
        battle.Service.FriendsOf = (_, tell) => tell(new HashSet<string> { "id of ANNA", "id of BO" });
        battle.Wait(0.5);
        foreach (var player in new[] { anna, bo })
            player.Do(() => NetworkController.Instance!.ConnectToService(force: false));
        anna.Befriend("id of BO");
        anna.Do(() => NetworkController.Instance!.StartBattle());
        HashSet<string> rooms = [];
        for (var second = 0; second < 45; second++)
        {
            bo.Client.LeaveRoom();
            battle.Until(() => bo.Client.IsReady);
            // Of two who wait alone, the one whose room has the later name goes to the other.
            bo.Client.Create($"A{99 - second}", new RoomOptions { MaxPlayers = 8 });
            battle.Wait(1);
            rooms.Add(anna.Client.Room.Name);
        }
        Assert.InRange(rooms.Count, 5, 40);
        Assert.True(Plays(anna));
    }

    [Theory]
    [InlineData(false, true, "Battle", "Battle")]
    [InlineData(true, true, "Endless", "Endless")]
    [InlineData(true, false, "Endless", "Battle")] // The second player's game doesn't allow endless battles, so it picks another room.
    public void WhoeverComesInPlaysByTheRulesOfTheRoom(bool isFirstEndless, bool isSecondEndless, string first, string second)
    {
        var (anna, bo) = (battle.Add("ANNA", Session.Open), battle.Add("BO", Session.Open));
        battle.Wait(0.5);
        foreach (var (player, isEndless) in ((GamePlayer, bool)[])[(anna, isFirstEndless), (bo, isSecondEndless)])
        {
            player.Do(() => NetworkController.Instance!.ConnectToService(force: false));
            battle.Wait(0.5);
            player.Do(() => Balancing.Instance.IsEndless = isEndless);
            StartBattle(player);
        }
        Assert.Equal((first, second), (Mode(anna), Mode(bo)));
        Assert.Equal(first == second, anna.Client.Room.Name == bo.Client.Room.Name);
        Assert.Equal(second == "Endless", bo.Ask(() => MatchRules.Now.IsEndless));
    }

    static string Mode(GamePlayer player) => player.Ask(() => $"{GameState.Instance!.CurrentPlayMode}");

    /// <summary>A hostile master must not lure players into a mode that they can't leave, or that gives no rewards.</summary>
    [Theory]
    [InlineData(GameState.PlayMode.Training)]
    [InlineData(GameState.PlayMode.BossFight)]
    [InlineData(GameState.PlayMode.Tutorial)]
    [InlineData((GameState.PlayMode)99)]
    public void NobodyStaysInARoomWithAModeThatNoStrangerMayOpen(GameState.PlayMode mode)
    {
        var anna = battle.Add("ANNA", Session.Open);
        var loki = new Loki(battle, version: anna.Ask(() => NetworkController.Version));
        loki.Room.LoadMap("Level_01_VolcanoIsland");
        loki.Room.Properties.Set(new(GameState.ModeKey, (int)mode), new("Ready", true));
        battle.Wait(0.5);
        anna.Do(() => NetworkController.Instance!.ConnectToService(force: false));
        HashSet<string> rooms = [];
        anna.Do(() => NetworkController.Instance!.StartBattle());
        for (var end = battle.Now + 15; battle.Now < end; battle.Wait(Time.Step))
        {
            loki.Live();
            rooms.Add(anna.Client.Room.Name);
        }
        Assert.Contains(loki.Room.Name, rooms);
        Assert.NotEqual(loki.Room.Name, anna.Client.Room.Name);
        Assert.Equal((true, "Battle"), (Plays(anna), Mode(anna)));
    }

    /// <summary>Whoever looks for a battle while another player's round is ending isn't sent there, so they still meet in the next one.</summary>
    [Fact]
    public void WhoeverLooksForABattleAtTheEndOfARoundPlaysInAnotherRoomAndMeetsItsPlayersLater()
    {
        var anna = Start("ANNA");
        var bo = battle.Add("BO", Session.Open);
        battle.Wait(0.5);
        bo.Do(() => NetworkController.Instance!.ConnectToService(force: false));
        for (var time = 0; time < 2; time++)
        {
            anna.Do(() => Balancing.Instance.RoundTimeInSeconds = (uint)TimeController.Instance!.RoundSeconds + 15);
            battle.Wait(1.5);
            StartBattle(bo);
            Assert.NotEqual(anna.Client.Room.Name, bo.Client.Room.Name);
            Assert.InRange(bo.Ask(() => TimeController.Instance!.LeftTimeInSeconds), 500, 600);
            Leave(bo);
            Leave(anna);
            anna.Do(() => Balancing.Instance.RoundTimeInSeconds = 600);
            StartBattle(anna);
        }
        StartBattle(bo);
        Assert.Equal(anna.Client.Room.Name, bo.Client.Room.Name);
    }

    void Leave(GamePlayer player)
    {
        player.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: true));
        battle.Wait(1.5);
    }

    /// <summary>
    /// Even after the master has left, strangers get another room. Friends can still take part, because they ask for the room by its name. Once the leader
    /// has left, strangers come again.
    /// </summary>
    [Fact]
    public void OnlyFriendsEnterARoundWhileItIsNearlyWon()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        Score(bo, 1790);
        battle.Wait(1.5);
        var cleo = Start("CLEO");
        var room = bo.Client.Room.Name;
        Assert.Equal(room, cleo.Client.Room.Name);
        Score(bo, 10);
        battle.Wait(1.5);
        var dave = Start("DAVE");
        Assert.NotEqual(room, dave.Client.Room.Name);
        Leave(anna);
        Assert.NotEqual(room, Start("EVE").Client.Room.Name);

        var friend = battle.Add("FRIEND", Session.Open);
        battle.Wait(0.5);
        friend.Do(() => NetworkController.Instance!.ConnectToService(force: false));
        friend.Do(() => NetworkController.Instance!.JoinOrCreateRoomAndStartBattle(room, []));
        battle.Until(() => Plays(friend));
        Assert.Equal((room, "BO 1800/0/0, CLEO 0/0/0, FRIEND 0/0/0"), (friend.Client.Room.Name, Table(friend)));

        // The fullest room is chosen first, so Dave would return to it otherwise.
        Leave(dave);
        Leave(bo);
        StartBattle(dave);
        Assert.Equal(room, dave.Client.Room.Name);
    }

    /// <summary>A room that was opened for those who know its name doesn't become visible, whatever happens in it.</summary>
    [Fact]
    public void ASecretRoomStaysSecret()
    {
        var anna = battle.Add("ANNA", Session.Open);
        battle.Wait(0.5);
        anna.Do(() => NetworkController.Instance!.ConnectToService(force: false));
        anna.Do(() => Balancing.Instance.LeagueYoutuberUserIDs = [GameState.Instance!.UserIdFromServer = "7"]);
        StartBattle(anna);
        battle.Wait(5);
        Assert.NotEqual(anna.Client.Room.Name, Start("BO").Client.Room.Name);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // The master is lost, too, so Bo's game has to end the round itself.
    public void WhoseCountdownARoundDoesNotOutlastPlaysInAnotherRoom(bool isMasterLost)
    {
        var anna = Start("ANNA");
        Score(anna, 1700);
        var bo = battle.Add("BO", Session.Open);
        battle.Wait(0.5);
        bo.Do(() => NetworkController.Instance!.ConnectToService(force: false));
        bo.Do(() => NetworkController.Instance!.StartBattle());
        battle.Until(() => bo.Client.Room.IsJoined);
        battle.Wait(2);
        var first = bo.Client.Room.Name;
        Assert.Equal(anna.Client.Room.Name, first);
        if (isMasterLost)
            anna.Die();
        Score(anna, 400);
        battle.Until(() => Plays(bo));
        Assert.NotEqual(first, bo.Client.Room.Name);
        Assert.Null(Winner(bo));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyAMasterWhoIsADeveloperGivesTheRoleAway(bool isDeveloper)
    {
        var (anna, bo) = (Start("Anna"), Start("Bo"));
        Assert.True(IsMaster(anna));
        anna.Do(() => DebugController.IsDebugBuild = isDeveloper);
        bo.Do(() => NetworkController.Instance!.SwitchToHost());
        battle.Wait(2);
        Assert.Equal(isDeveloper, IsMaster(bo));
        anna.Do(() => DebugController.IsDebugBuild = false);
    }
}

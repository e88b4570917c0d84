namespace Skirmora.Tests;

/// <summary>Matches in which somebody's connection is silent for a while.</summary>
public sealed class SilenceTests : MatchTest
{
    void BeSilent(GamePlayer player, double seconds, Action meanwhile)
    {
        player.Cable.IsCut = true;
        battle.Wait(seconds / 2);
        meanwhile();
        battle.Wait(seconds / 2);
        player.Cable.IsCut = false;
    }

    /// <summary>Gives an army points that only these players' clients count.</summary>
    static void ScoreFor(string name, int points, params GamePlayer[] witnesses)
    {
        foreach (var witness in witnesses)
            witness.Do(() => Count(name, 10 * points, kill: 0, death: 0));
    }

    [Fact]
    public void WhoHeardNothingTakesTheTableOfTheOthersOnce()
    {
        var (anna, bo, cleo) = (Start("ANNA"), Start("BO"), Start("CLEO"));
        Score(bo, 50);
        BeSilent(bo, 5, () =>
        {
            ScoreFor("CLEO", 500, anna, cleo);
            ScoreFor("ANNA", 300, bo);
        });
        battle.Wait(3);
        ScoreFor("BO", 10, anna, bo, cleo);
        battle.Wait(1);
        foreach (var player in new[] { anna, bo, cleo })
            Assert.Equal("CLEO 500/0/0, BO 60/0/0, ANNA 0/0/0", Table(player));

        // Only the master counts these 1500 points. The others refuse such a large change, unless they have just been cut off. Otherwise
        // a master could win the round with a false table.
        ScoreFor("ANNA", 1500, anna);
        battle.Wait(1);
        foreach (var player in new[] { bo, cleo })
            Assert.Equal("CLEO 500/0/0, BO 60/0/0, ANNA 0/0/0", Table(player));
    }

    /// <summary>Cleo hears the others again just as they are cut off, so nobody can answer her, and she has to lead the battle.</summary>
    [Fact]
    public void WhoLeadsBeforeAnybodyCanAnswerKnowsWhatTheOthersToldDuringTheSilence()
    {
        GamePlayer[] players = [Start("ANNA"), Start("BO"), Start("CLEO")];
        BeSilent(players[2], 6, () => ScoreFor("BO", 500, players[0], players[1]));
        players[0].Cable.IsCut = players[1].Cable.IsCut = true;
        battle.Until(() => players[2].Client.Room.IsMaster);
        players[0].Cable.IsCut = players[1].Cable.IsCut = false;
        battle.Wait(4);
        Assert.All(players, player => Assert.Equal("BO 500/0/0, ANNA 0/0/0, CLEO 0/0/0", Table(player)));
    }

    [Theory]
    [InlineData("BO")]
    [InlineData("ANNA")] // Anna is the master, so another player has to end the round.
    public void ARoundThatEndsWhileSomebodyHearsNothingEndsForHimToo(string silent)
    {
        var players = new[] { Start("ANNA"), Start("BO"), Start("CLEO") };
        var (other, rest) = (players.Single(player => player.Client.Nick == silent), players.Where(player => player.Client.Nick != silent).ToArray());
        BeSilent(other, 12, () =>
        {
            ScoreFor("CLEO", 2000, rest);
            // Points that only the silent player sees don't end the round.
            ScoreFor(silent, 2100, other);
        });
        Assert.Equal(("CLEO", null), (Winner(rest[0]), Winner(other)));
        battle.Wait(3);
        Assert.Equal(("CLEO", Table(rest[0])), (Winner(other), Table(other)));
    }

    [Fact]
    public void AMasterWhoseLineBreaksAsItDecidesEndsTheRoundAsTheOthersDo()
    {
        GamePlayer[] players = [Start("ANNA"), Start("BO"), Start("CLEO")];
        players[0].Cable.IsCut = true;
        ScoreFor("ANNA", 2000, players[0]);
        battle.Wait(7);
        ScoreFor("CLEO", 2000, players[1], players[2]);
        battle.Wait(2);
        players[0].Cable.IsCut = false;
        battle.Wait(3);
        Assert.All(players, player => Assert.Equal(("CLEO", Table(players[1])), (Winner(player), Table(player))));
    }

    [Fact]
    public void AMasterWhoseLineBreaksAsItDecidesHasDecidedNothing()
    {
        GamePlayer[] players = [Start("ANNA"), Start("BO"), Start("CLEO")];
        players[0].Cable.IsCut = true;
        ScoreFor("ANNA", 2000, players[0]);
        battle.Wait(7);
        players[0].Cable.IsCut = false;
        battle.Wait(2);
        Score(players[1], 10);
        battle.Wait(8);
        Assert.All(players, player => Assert.Equal((null, "BO 10/0/0, ANNA 0/0/0, CLEO 0/0/0"), (Winner(player), Table(player))));
        Score(players[2], 2000);
        battle.Wait(1);
        Assert.All(players, player => Assert.Equal("CLEO", Winner(player)));
    }

    /// <summary>
    /// Anna only believes that she has won. Bo's table reaches her before the room refuses her decision, and then she has to lead the battle again.
    /// </summary>
    [Fact]
    public void AMasterWhoHasDecidedNothingKnowsWhatTheOthersToldDuringTheSilence()
    {
        GamePlayer[] players = [Start("ANNA"), Start("BO"), Start("CLEO")];
        players[0].Cable.IsCut = true;
        ScoreFor("ANNA", 2000, players[0]);
        battle.Wait(4);
        ScoreFor("CLEO", 500, players[1], players[2]);
        battle.Wait(2);
        players[0].Cable.IsCut = false;
        players[1].Cable.IsCut = players[2].Cable.IsCut = true;
        battle.Until(() => IsMaster(players[0]) && !players[0].Client.Room.IsBehind);
        players[1].Cable.IsCut = players[2].Cable.IsCut = false;
        battle.Wait(4);
        Assert.All(players, player => Assert.Equal((null, "CLEO 500/0/0, ANNA 0/0/0, BO 0/0/0"), (Winner(player), Table(player))));
    }

    /// <summary>Cleo wins while one master after another falls silent. She ends the round alone, and has left when the others hear again.</summary>
    [Fact]
    public void WhoHasEndedTheRoundAloneTellsTheOthersAsTheNextMaster()
    {
        GamePlayer[] players = [Start("ANNA"), Start("BO"), Start("CLEO")];
        players[0].Cable.IsCut = true;
        Score(players[2], 2000);
        battle.Wait(2.7);
        players[1].Cable.IsCut = true;
        battle.Until(() => Winner(players[2]) != null);
        Assert.False(IsMaster(players[2]));
        battle.Until(() => !players[2].Client.Room.IsJoined);
        players[0].Cable.IsCut = players[1].Cable.IsCut = false;
        battle.Wait(2);
        Assert.All(players[..2], player => Assert.Equal(("CLEO", "CLEO 2000/0/0, ANNA 0/0/0, BO 0/0/0"), (Winner(player), Table(player))));
    }

    [Fact]
    public void NobodyEndsAloneWhatTheMastersTableHasCorrected()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        Score(bo, 1950);
        battle.Wait(1);
        ScoreFor("BO", 60, bo);
        battle.Wait(2);
        Score(anna, 10);
        battle.Wait(6);
        Assert.Null(Winner(bo));
        Assert.Equal("BO 1950/0/0, ANNA 10/0/0", Table(bo));
    }

    /// <param name="start">How many seconds after the click the silence starts. After three seconds, the game asks for a room.</param>
    [Theory]
    [InlineData(1, 3)]
    [InlineData(-1.5, 3)]
    [InlineData(-1, 12)]
    [InlineData(2.95, 12)]
    [InlineData(3.05, 12)]
    public void ASilenceOnTheWayIntoTheBattlePartsNobody(double start, double seconds)
    {
        var (anna, bo) = (Start("ANNA"), GoOnline("BO"));
        var click = battle.Now + 2;
        for (var (pressed, end) = (false, click + start + seconds + 1); battle.Now < end; battle.Wait(Time.Step))
        {
            bo.Cable.IsCut = battle.Now > click + start && battle.Now < click + start + seconds;
            if (pressed || battle.Now < click)
                continue;
            pressed = true;
            // The main screen has just opened, where the game connects to the service again.
            bo.Do(() => NetworkController.Instance!.ConnectToService(force: false));
            bo.Do(() => NetworkController.Instance!.StartBattle());
        }
        battle.Until(() => Plays(bo));
        Assert.Equal(anna.Client.Room.Name, bo.Client.Room.Name);
    }

    /// <param name="crash">How many seconds after the click the player's server crashes.</param>
    [Theory]
    [InlineData(-0.5)]
    [InlineData(2.95)]
    public void APlayerWhoseServerCrashesMeetsTheOthersOnTheNext(double crash)
    {
        var anna = Start("ANNA");
        var crashed = new RoomService(() => battle.Now, "crashed");
        var bo = GoOnline("BO", _ => new LocalConnection(crashed, "id of BO"));
        var click = battle.Now + 1;
        battle.Wait(click + Math.Min(0, crash) - battle.Now);
        if (crash > 0)
            bo.Do(() => NetworkController.Instance!.StartBattle());
        battle.Wait(click + crash - battle.Now);
        bo.Cable.IsCut = true;
        bo.Cable.Open = server =>
        {
            var connection = new LocalConnection(battle.Service, "id of BO");
            if (server == "crashed")
                connection.Close();
            return connection;
        };
        battle.Wait(Time.Step);
        bo.Cable.IsCut = false;
        if (crash < 0)
            bo.Do(() => NetworkController.Instance!.StartBattle());
        battle.Until(() => Plays(bo));
        Assert.Equal(anna.Client.Room.Name, bo.Client.Room.Name);
    }

    GamePlayer GoOnline(string name, Func<string, IConnection>? connect = null)
    {
        var player = battle.Add(name, Session.Open);
        player.Cable.Open = connect ?? player.Cable.Open;
        battle.Wait(0.5);
        player.Do(() => NetworkController.Instance!.ConnectToService(force: false));
        battle.Wait(1);
        return player;
    }

    /// <param name="seconds">How long the player is cut off. After three seconds, the room replaces a silent master.</param>
    [Theory]
    [InlineData("BO", 8)]
    [InlineData("ANNA", 1.8)]
    [InlineData("ANNA", 2.5)]
    [InlineData("ANNA", 8)]
    public void AllClocksAgreeWhoeverHearsNothingAsTheRoundBegins(string silent, double seconds)
    {
        GamePlayer[] players = [battle.Add("ANNA", Session.Open), battle.Add("BO", Session.Open), battle.Add("CLEO", Session.Open)];
        battle.Wait(0.5);
        foreach (var player in players)
            player.Do(() => NetworkController.Instance!.ConnectToService(force: false));
        players[0].Do(() => NetworkController.Instance!.StartBattle());
        battle.Until(() => players[0].Client.Room.IsJoined);
        var start = battle.Now + Session.SecondsOfCountdown;
        foreach (var player in players[1..])
            player.Do(() => NetworkController.Instance!.StartBattle());
        battle.Wait(start - 0.2 - battle.Now);
        Assert.All(players, player => Assert.Equal(3, player.Client.Room.Players.Count));
        BeSilent(players.Single(player => player.Client.Nick == silent), seconds, () => { });
        battle.Wait(5);
        var clocks = players.Select(player => player.Ask(() => TimeController.Instance!.GetRemainingTime())).ToArray();
        Assert.InRange(clocks.Max(), 580, 599);
        Assert.InRange(clocks.Max() - clocks.Min(), 0, 1);
    }
}

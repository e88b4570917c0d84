using MatchState = Skirmora.GameController.MatchState;
using PointIncreaseSource = Skirmora.LeaderboardController.PointIncreaseSource;

namespace Skirmora.Tests;

/// <summary>A hostile player opens a room into which the others are matched, and prevents a normal battle there.</summary>
public sealed class HostileRoomTests : WholeGameTest
{
    /// <summary>Friends in equally full rooms meet in the one whose name comes first. The names of others' rooms begin with "Room".</summary>
    const string Trap = "Pit";

    const string Map = nameof(NetworkController.PlayScene.Level_01_VolcanoIsland);

    const int Axes = 1100;

    Loki loki = null!;
    int visits;

    SharedObject OpenTrap(GamePlayer victim)
    {
        loki = new(battle, Trap, "Skirmora", victim.Ask(() => NetworkController.Version));
        loki.Room.PlayerEntered += _ => visits++;
        return loki.Room.Objects.Place(NetworkView.Match);
    }

    /// <summary>Opens a room in which the round has begun, and Loki is the only enemy.</summary>
    SharedObject OpenBattle(GamePlayer victim, bool hasBegun = true)
    {
        var match = OpenTrap(victim);
        loki.Room.LoadMap(Map);
        loki.Room.Properties["Ready"] = true;
        loki.Make("SwarmGroup", loki.Room.Local.Actor);
        if (hasBegun)
            loki.Room.Properties[RoomOptions.StartKey] = 1;
        return match;
    }

    void Live(double seconds)
    {
        for (var end = battle.Now + seconds; battle.Now < end; battle.Wait(Time.Step))
            loki.Live();
    }

    void Press(GamePlayer player, double thenLive)
    {
        player.Do(() => MainUIController.Instance!.CheckAndStartBattle());
        Live(thenLive);
    }

    static MatchState StateOf(GamePlayer player) => (MatchState)player.Ask(() => (int)GameController.Instance!.CurrentMatch);

    [Theory]
    [InlineData("it never gets ready")]
    [InlineData("its map doesn't exist")]
    [InlineData("its round never begins")]
    [InlineData("there are no bots")]
    public void WhoeverFindsNoBattleThereIsSoonElsewhereAndDoesNotComeBack(string why)
    {
        var anna = Start("ANNA");
        var match = OpenTrap(anna);
        if (why != "it never gets ready")
        {
            loki.Room.LoadMap(why == "its map doesn't exist" ? "Nowhere" : Map);
            loki.Room.Properties["Ready"] = true;
        }
        if (why == "there are no bots")
            loki.Room.Properties[RoomOptions.StartKey] = 1;
        Press(anna, thenLive: 45);
        Assert.Equal((1, MatchState.Running), (visits, StateOf(anna)));
        Assert.NotEqual(Trap, anna.Client.Room.Name);

        anna.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false));
        SeeResult(anna);
        Live(1);
        Assert.True(loki.Room.IsJoined);
        Press(anna, thenLive: 10);
        Assert.Equal((1, true), (visits, anna.Client.Room.IsJoined));
    }

    [Fact]
    public void WhoeverLeavesSuchARoomMeetsTheOthersWhoDid()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        OpenTrap(anna);
        Press(anna, thenLive: 2);
        Press(bo, thenLive: 40);
        Assert.Equal(2, visits);
        Assert.NotEqual(Trap, anna.Client.Room.Name);
        Assert.Equal((anna.Client.Room.Name, MatchState.Running), (bo.Client.Room.Name, StateOf(bo)));
    }

    /// <summary>The hostile player is a friend, to whom the game takes Anna again from each new room.</summary>
    [Fact]
    public void AFriendWhoseBattleNeverBeginsKeepsNobodyFromFightingElsewhere()
    {
        var anna = Start("ANNA");
        OpenTrap(anna);
        loki.Room.LoadMap(Map);
        loki.Room.Properties["Ready"] = true;
        var id = loki.Room.Local.UserId;
        battle.Service.FriendsOf = (_, tell) => tell(new HashSet<string> { id });
        anna.Befriend(id);
        Press(anna, thenLive: 60);
        Assert.Equal((2, MatchState.Running), (visits, StateOf(anna)));
        Assert.NotEqual(Trap, anna.Client.Room.Name);
        Live(30);
        Assert.Equal((2, true), (visits, anna.Client.Room.IsJoined));
    }

    /// <summary>Four hostile players have each opened a room in which no battle begins. Those who leave them all still meet.</summary>
    [Fact]
    public void ManyRoomsWithoutABattleKeepNobodyFromMeeting()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        var version = anna.Ask(() => NetworkController.Version);
        Loki[] traps = [.. Enumerable.Range(0, 4).Select(number => new Loki(battle, $"{Trap} {number}", "Skirmora", version))];
        Press(anna, thenLive: 0);
        Press(bo, thenLive: 0);
        for (var end = battle.Now + 100; battle.Now < end; battle.Wait(Time.Step))
            Array.ForEach(traps, trap => trap.Live());
        Assert.Equal((MatchState.Running, MatchState.Running), (StateOf(anna), StateOf(bo)));
        Assert.Equal(anna.Client.Room.Name, bo.Client.Room.Name);
    }

    /// <summary>
    /// The master spoils the room and leaves. Whoever looks for a battle then still finds the one of the honest player who is master now, and stays there.
    /// </summary>
    [Theory]
    [InlineData("a closed room")]
    [InlineData("a room for one")]
    [InlineData("a room that was for two from the start")]
    [InlineData("a room that was for sixteen from the start")]
    [InlineData("another mode of play")]
    [InlineData("a room that isn't ready")]
    [InlineData("a decided round")]
    [InlineData("a round that never began")]
    public void NothingThatAMasterLeavesBehindKeepsOthersOut(string what)
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        var match = OpenBattle(anna, hasBegun: what != "a round that never began");
        if (what.EndsWith("from the start"))
            loki.Room.Change(isOpen: true, isVisible: true, maxPlayers: what.Contains("two") ? 2 : 16);
        Press(anna, thenLive: 12);
        Assert.Equal((Trap, MatchState.Running), (anna.Client.Room.Name, StateOf(anna)));

        var room = loki.Room;
        if (what == "a closed room")
            room.Change(isOpen: false, isVisible: false, room.MaxPlayers);
        else if (what == "a room for one")
            room.Change(isOpen: true, isVisible: true, maxPlayers: 1);
        else if (what == "another mode of play")
            room.Properties[GameState.ModeKey] = (int)GameState.PlayMode.Training;
        else if (what == "a decided round")
            match.Call("OnRoundDecided", To.OthersAndLater, room.Local.Actor, Claim(2000));
        else if (what == "a room that isn't ready")
        {
            room.Properties["Ready"] = default;
            for (var number = 0; number < Limits.Properties; number++)
                room.Properties[$"{number}"] = number;
        }
        Live(0.5);
        loki.Leave();
        Live(2);
        Press(bo, thenLive: 30);
        Assert.Equal((Trap, MatchState.Running, MatchState.Running), (bo.Client.Room.Name, StateOf(anna), StateOf(bo)));
        Assert.InRange(anna.Client.Room.MaxPlayers, 6, 8);
        int[] left = [.. new[] { anna, bo }.Select(player => player.Ask(() => TimeController.Instance!.LeftTimeInSeconds))];
        Assert.InRange(left[0], 540, 590);
        Assert.InRange(left[1], left[0] - 1, left[0] + 1);
    }

    /// <summary>The master takes all enemies away in the middle of the battle. Whoever then leaves isn't taken there again.</summary>
    [Fact]
    public void WhoeverLeavesAnEmptyIslandFightsElsewhere()
    {
        var anna = Start("ANNA");
        OpenBattle(anna);
        Press(anna, thenLive: 40);
        Assert.Equal((Trap, MatchState.Running), (anna.Client.Room.Name, StateOf(anna)));
        loki.Room.Objects.All.Single(made => made.Template == "SwarmGroup" && made.Maker == loki.Room.Local.Actor).Destroy();
        Live(5);
        anna.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false));
        SeeResult(anna);
        Live(1);
        Press(anna, thenLive: 10);
        Assert.Equal((1, true), (visits, anna.Client.Room.IsJoined));
    }

    /// <summary>
    /// The master keeps all enemies away, though it may kill Anna and let her win points. Once she has given up his battle three times, she isn't taken there again.
    /// It doesn't count if she leaves soon, or has just fought: then the master may be honest, and nobody else may be there.
    /// </summary>
    [Theory]
    [InlineData(75, "", 3)]
    [InlineData(75, "dies", 3)]
    [InlineData(75, "scores", 3)]
    [InlineData(75, "fights", 5)]
    [InlineData(75, "is hit", 5)]
    [InlineData(45, "", 5)]
    public void WhoeverGivesUpABattleWithoutAFightAgainAndAgainFightsElsewhere(double seconds, string then, int mostVisits)
    {
        var anna = Start("ANNA");
        OpenBattle(anna);
        for (var time = 1; time <= 5; time++)
        {
            Press(anna, seconds);
            Assert.Equal((Math.Min(time, mostVisits), MatchState.Running), (visits, StateOf(anna)));
            anna.Do(() =>
            {
                var army = SwarmGroupController.Instance!;
                if (then == "dies")
                    army.RequestDestroyOnMerge(0, default, SwarmController.HitByType.None, isLastManStandingRespawnKill: false);
                else if (then == "scores")
                    army.Points.AddSoldiers(100, PointIncreaseSource.Mercenary);
                else if (then == "fights")
                    SwarmGroupController.OnSwarmDealDamage.Raise(army.GetSwarms()[0], army.GetSwarms()[0], 1);
                else if (then == "is hit")
                    SwarmGroupController.OnSwarmReceiveDamage.Raise(army.GetSwarms()[0], army.GetSwarms()[0], 1);
            });
            Live(5);
            anna.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false));
            SeeResult(anna);
            Live(1);
        }
    }

    /// <summary>Two hostile players take turns as master, and fill the room. So it has no space for Anna's army, or only for the army without its swarms.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void WhoeverFindsNoSpaceThereFightsElsewhere(int objectsThatFit)
    {
        var anna = Start("ANNA");
        OpenBattle(anna);
        var hela = new Loki(battle, Trap, "Skirmora", anna.Ask(() => NetworkController.Version));
        for (var turn = 0; turn < 10; turn++)
        {
            Fill(things: 4, bytes: 15_900);
            var master = Master();
            master.Leave();
            master.Enter(Trap);
            LiveBoth();
        }
        Assert.Empty(Fill(things: 1, bytes: 1));
        // Where there was a large thing, many small ones leave no gap. Without one of them, a single object fits.
        Master().Room.Objects.All.First(made => made.Template == "Rubbish").Destroy();
        foreach (var small in Fill(things: 200, bytes: 1).Take(objectsThatFit))
            small.Destroy();
        Press(anna, thenLive: 25);
        Assert.Equal(MatchState.Running, StateOf(anna));
        Assert.NotEqual(Trap, anna.Client.Room.Name);

        Loki Master() => loki.Room.IsMaster ? loki : hela;

        // Returns what the room has taken.
        SharedObject[] Fill(int things, int bytes)
        {
            SharedObject[] all = [.. Enumerable.Range(0, things).Select(_ => Master().Room.Objects.Make(0, belongsToRoom: true, "Rubbish", default, new byte[bytes])!)];
            LiveBoth();
            return [.. all.Where(made => made.IsAlive)];
        }

        void LiveBoth()
        {
            for (var step = 0; step < 10; step++, hela.Live())
                Live(Time.Step);
        }
    }

    /// <summary>Only a hostile server can do that.</summary>
    [Fact]
    public void WhoeverLosesTheArmyForGoodKeepsWhatItHasBrought()
    {
        var anna = Start("ANNA");
        OpenBattle(anna);
        Press(anna, thenLive: 40);
        var gold = anna.Ask(() => CurrencyGold.Gold);
        anna.Do(() =>
        {
            GameController.Instance!.GoldCollectedInSession = 500;
            SwarmGroupController.Instance!.Object.Destroy();
        });
        Live(1);
        SeeResult(anna);
        Assert.True(anna.Ask(() => CurrencyGold.Gold) >= gold + 500);
    }

    /// <summary>
    /// A round that ends seconds after the player arrived doesn't use up an upgrade rented for one battle. A longer round does. The master is only to blame if
    /// somebody had nearly won by then.
    /// </summary>
    /// <param name="points">How many points the leader has when the player arrives.</param>
    [Theory]
    [InlineData(15, 1950, true, true)]
    [InlineData(15, 1700, true, false)]
    [InlineData(60, 1950, false, false)]
    public void ARoundThatIsOverAtOnceEndsNothingThatWasRentedForABattle(double seconds, int points, bool isOverAtOnce, bool isAvoided)
    {
        var anna = Start("ANNA");
        var match = OpenBattle(anna);
        Live(20);
        for (var level = 0; level < 3; level++)
            anna.Do(() => UpgradeController.Instance!.GetUpgradeByID(Axes)!.FinishUpgrade(isPermanent: false));
        Press(anna, thenLive: 5);
        match.Call("OnTable", To.Others, Claim((uint)points));
        Live(seconds);
        var (leader, id) = (loki.Room.Local.Actor, loki.Room.Local.UserId);
        anna.Do(() => LeaderboardController.Instance!.AddScoreToPlayer(leader, id, 10 * (1950 - points), 0, 0, 0, PointIncreaseSource.MeleeAttack));
        Assert.Equal((Trap, MatchState.Running), (anna.Client.Room.Name, StateOf(anna)));
        match.Call("OnRoundDecided", To.Others, loki.Room.Local.Actor, Claim(2000));
        Live(1);
        Assert.Contains("Loki", Winner(anna));
        SeeResult(anna);
        Assert.Equal(isOverAtOnce, anna.Ask(() => UpgradeController.Instance!.GetUpgradeByID(Axes)!.UpgradeState == UpgradeState.Rented));
        Live(1);
        Press(anna, thenLive: 10);
        Assert.Equal(isAvoided ? 1 : 2, visits);
    }

    /// <summary>
    /// If a friend's round ends during the player's countdown, the player returns to the menu instead of joining a room without the friend.
    /// </summary>
    [Fact]
    public void WhoeverFollowsAFriendIntoARoundThatEndsMeanwhileIsBackInTheMenu()
    {
        var anna = Start("ANNA");
        var match = OpenBattle(anna);
        anna.Do(() => NetworkController.Instance!.JoinOrCreateRoomAndStartBattle(Trap, []));
        Live(5);
        Assert.Equal((Trap, MatchState.Prepared), (anna.Client.Room.Name, StateOf(anna)));
        match.Call("OnRoundDecided", To.Others, loki.Room.Local.Actor, Claim(2000));
        Live(5);
        Assert.Equal((GameScreen.MainScreen, MatchState.None, false), (Screen(anna), StateOf(anna), anna.Client.Room.IsJoined));
        Assert.True(anna.Ask(() => UIFeedbackController.Instance!.Find<UIFriendsBattleOver>().IsOn));
    }

    /// <summary>A player who was cut off from a battle still gets what they earned in it.</summary>
    [Theory]
    [InlineData("another room has its name and never gets ready")]
    [InlineData("everybody is gone")]
    public void WhoeverComesBackAndFindsNoBattleKeepsWhatItHasBrought(string why)
    {
        var anna = Start("ANNA");
        OpenBattle(anna);
        Press(anna, thenLive: 15);
        Assert.Equal((Trap, MatchState.Running), (anna.Client.Room.Name, StateOf(anna)));
        var gold = anna.Ask(() => CurrencyGold.Gold);
        anna.Do(() => GameController.Instance!.GoldCollectedInSession = 500);

        anna.Cable.IsCut = true;
        Live(20);
        anna.Cable.IsCut = false;
        if (why == "everybody is gone")
            loki.Room.Objects.All.Single(made => made.Template == "SwarmGroup" && made.Maker == loki.Room.Local.Actor).Destroy();
        else
        {
            loki.ComeAndGo();
            loki.Enter(Trap);
        }
        Live(6);
        anna.Do(() => NetworkController.Instance!.TryToReconnect());
        Live(45);
        Assert.Equal(2, visits);
        SeeResult(anna);
        Assert.True(anna.Ask(() => CurrencyGold.Gold) >= gold + 500);
    }

    /// <summary>A table in which Loki has this many points.</summary>
    int[] Claim(uint points)
    {
        var none = Helpers.ConvertUintToInt(0);
        return [loki.Room.Local.Actor, -1, Helpers.ConvertUintToInt(points), none, none, 0];
    }
}

using HitByType = Skirmora.SwarmLogic.SwarmController.HitByType;
using PowerUpType = Skirmora.ConquerObjects.PowerUp.PowerUpType;

namespace Skirmora.Tests;

/// <summary>
/// Contests among several players, each running the full game. Messages take 150 ms to arrive, and armies only fight when the test says so.
/// </summary>
public sealed class SharedContestTests : WholeGameTest
{
    /// <summary>How many seconds the test waits at most for a contest to end by itself.</summary>
    const double LongestContest = 300;

    List<GamePlayer> players = [];
    int heapsLaid;

    GamePlayer Master => players.First(player => player.Client.Room.IsMaster);

    void Meet(params string[] names)
    {
        battle.Delay = 0.15;
        players = [.. names.Select(name => Start(name))];
        players.ForEach(Enter);
    }

    void Enter(GamePlayer player)
    {
        PressBattle(player);
        battle.DoAll(() =>
        {
            (Balancing.Instance.LiveMissionDelayBetweenMissions, Balancing.Instance.PointsNeededToWinRound) = (8, 100_000);
            SwarmsController.Instance?.GetAllSwarmGroups().ForEach(army =>
            {
                army.AiVision.DisableAi();
                army.AiVision.MainAiBehaviorTree = null;
            });
        });
    }

    static int NumberOf(GamePlayer player) => player.Client.LocalPlayer.Actor;

    /// <summary>Starts a contest of this kind, with every army alive.</summary>
    void Begin(LiveMissionType type)
    {
        Choose(type);
        AwaitPause(secondsLeft: 3);
        battle.DoAll(BringAllBack);
        battle.Until(() => players.All(player => State(player).StartsWith($"{type}")));
    }

    void Choose(LiveMissionType type)
    {
        var number = (int)type;
        Master.Do(() => LiveMissionController.Instance!.TriggerLiveMission((LiveMissionType)number));
    }

    /// <summary>Waits until the running contest has ended by itself, and the next one is less than this many seconds away.</summary>
    void AwaitPause(int secondsLeft)
    {
        for (var end = battle.Now + LongestContest; Master.Ask(() => LiveMissionController.Instance!.CurrentLiveMission != null); battle.Wait(0.1))
            Assert.True(battle.Now < end, "The contest never ends.");
        battle.Until(() => Master.Ask(() => LiveMissionController.Instance!.GetTimeTillNextLiveMission().TotalSeconds < secondsLeft));
    }

    static void BringAllBack()
    {
        foreach (var army in SwarmsController.Instance!.GetAllSwarmGroups())
            if (army.IsOwner() && !army.IsAlive())
                army.Respawn(isBot: !army.IsPlayerGroup(), forceRespawn: true);
    }

    /// <summary>Makes the master decide that one army has beaten another.</summary>
    void LetBeat(int winner, int loser, HitByType hit = HitByType.None)
    {
        var number = (int)hit;
        Master.Do(() =>
        {
            SwarmsController.Instance!.LastWinningSwarmGroup = winner;
            var army = SwarmsController.Instance.GetSwarmGroupByID(loser)!;
            foreach (var swarm in army.GetSwarms().ToArray())
            {
                army.SendHitByAttack(swarm.GetSwarmId(), winner, 0, (HitByType)number);
                army.DeactivateSwarm(swarm, false, (HitByType)number, false);
            }
        });
        battle.Wait(0.5);
    }

    /// <summary>Makes an army beat several others, one after the other.</summary>
    void LetBeatOthers(int winner, int count, HitByType hit)
    {
        foreach (var loser in Armies().Where(armyId => armyId != winner).Take(count))
            LetBeat(winner, loser, hit);
    }

    int[] Armies() => Master.Ask(() => SwarmsController.Instance!.GetAllSwarmGroups().Where(army => army.IsAlive()).Select(army => army.GetGroupID()).ToArray());

    static string State(GamePlayer player) => player.Ask(() =>
    {
        var contests = LiveMissionController.Instance!;
        var scores = contests.CurrentLiveMission?.LiveMissionScore.GetCurrentScore().OrderBy(row => row.Key) ?? Enumerable.Empty<KeyValuePair<int, int>>();
        return $"{contests.GetCurrentLiveMissionType()}, {contests.GetLastWinner()}, pot {contests.GetCurrentScorePot()}, {string.Join(" ", scores)}";
    });

    /// <summary>Waits until all players agree, because some may not have heard of the latest points for free soldiers yet.</summary>
    void SeeTheSame() => battle.Until(() => players.Select(player => (Contest(player), Table(player))).Distinct().Count() == 1);

    /// <summary>The state of the contests, but not who won the last one, because players who join later aren't told.</summary>
    static string Contest(GamePlayer player) => State(player) is var state ? $"{state.Split(',')[0]},{state.Split(',', 3)[2]}" : "";

    static int Points(GamePlayer player) => player.Ask(() => (int)GameController.Instance!.GamePoints);

    /// <summary>Ends the contest, and checks that every client gives the pot to this player.</summary>
    void ExpectWinner(GamePlayer winner, int pot, Action last)
    {
        var before = Points(winner);
        last();
        battle.Until(() => players.All(player => State(player).StartsWith($"None, {winner.Client.Nick}, pot 0, ")));
        SeeTheSame();
        // Kills also earn points, but never as many as a second pot would.
        Assert.InRange(Points(winner), before + pot, before + pot + 300);
    }

    [Fact]
    public void AllSeeTheSameWinnerPotAndTableInEachKind()
    {
        Meet("ANNA", "BO", "CLEO");
        var (anna, bo, cleo) = (players[0], players[1], players[2]);
        foreach (var (type, hit) in (ReadOnlySpan<(LiveMissionType, HitByType)>)[
            (LiveMissionType.KillerKing, HitByType.None), (LiveMissionType.ArrowFestival, HitByType.RangeAttack), (LiveMissionType.MineMarathon, HitByType.Bomb)])
        {
            Begin(type);
            LetBeatOthers(NumberOf(bo), TargetOf(type) - 1, hit);
            SeeTheSame();
            ExpectWinner(bo, pot: 500, () => LetBeatOthers(NumberOf(bo), 1, hit));
        }

        Begin(LiveMissionType.CampRace);
        ExpectWinner(cleo, pot: 500, () => TakeCamps(NumberOf(cleo)));
        Begin(LiveMissionType.GoldRush);
        ExpectWinner(cleo, pot: 500, () => FindGold(NumberOf(cleo), TargetOf(LiveMissionType.GoldRush)));

        Begin(LiveMissionType.LastManStanding);
        ExpectWinner(cleo, pot: 500, () => LetBeatOthers(NumberOf(cleo), Armies().Length - 1, HitByType.None));

        // Anna, the master, is the first to become the golden goat.
        Begin(LiveMissionType.GoldenGoat);
        Assert.All(players, player => Assert.Equal(NumberOf(anna), GoatOf(player)));
        LetBeat(NumberOf(cleo), NumberOf(anna));
        Assert.All(players, player => Assert.Equal(NumberOf(cleo), GoatOf(player)));
        ExpectWinner(cleo, pot: 500, () => battle.Wait(55));
        Assert.All(players, player => Assert.Equal(0, GoatOf(player)));
    }

    /// <summary>A player who falls in this contest can't come back before its end, even if his own game allows it.</summary>
    [Fact]
    public void NobodyComesBackWhileTheLastManIsLookedFor()
    {
        Meet("ANNA", "BO", "CLEO");
        var (bo, number) = (players[1], NumberOf(players[1]));
        Begin(LiveMissionType.LastManStanding);
        battle.Wait(6);
        LetBeat(NumberOf(players[2]), number);
        battle.Wait(3);
        bo.Do(() => SwarmGroupController.Instance!.Respawn(isBot: false, forceRespawn: true));
        battle.Wait(1.5);
        Assert.All(players, player => Assert.False(player.Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(number)!.IsAlive())));
    }

    /// <summary>Otherwise, the last man wouldn't be the last. Later, a bot takes the free seat.</summary>
    [Fact]
    public void NoBotReplacesAPlayerWhoLeavesWhileTheLastManIsLookedFor()
    {
        Meet("ANNA", "BO", "CLEO");
        Begin(LiveMissionType.LastManStanding);
        var armies = Armies().Length;
        players[2].Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false));
        players.RemoveAt(2);
        battle.Wait(12);
        Assert.Equal(armies - 1, Armies().Length);
        AwaitPause(secondsLeft: 1);
        battle.Until(() => Armies().Length == armies);
    }

    int TargetOf(LiveMissionType type)
    {
        var number = (int)type;
        return Master.Ask(() => LiveMissionController.Instance!.Catalogue.First(contest => (int)contest.LiveMissionType == number).TargetValue);
    }

    static int GoatOf(GamePlayer player) =>
        player.Ask(() => SwarmsController.Instance!.GetAllSwarmGroups().Find(army => army.IsGoldenGoat)?.GetGroupID() ?? 0);

    [Fact]
    public void WhoComesInTheMiddleCountsAlongAndTheContestOutlivesItsMaster()
    {
        Meet("ANNA", "BO", "CLEO");
        var (anna, bo) = (players[0], players[1]);
        Begin(LiveMissionType.KillerKing);
        LetBeatOthers(NumberOf(bo), 2, HitByType.None);
        var dave = Start("DAVE");
        players.Add(dave);
        Enter(dave);
        SeeTheSame();

        anna.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false));
        players.Remove(anna);
        battle.Until(() => players.Exists(player => player.Client.Room.IsMaster));
        SeeTheSame();
        ExpectWinner(bo, pot: 500, () => LetBeatOthers(NumberOf(bo), 1, HitByType.None));
        // The next contest starts by itself.
        battle.Until(() => players.All(player => !State(player).StartsWith("None")));
        SeeTheSame();
    }

    [Fact]
    public void WhoComesWhileTheLastManIsLookedForWatchesUntilThen()
    {
        Meet("ANNA", "BO");
        Begin(LiveMissionType.LastManStanding);
        var dave = Start("DAVE");
        players.Add(dave);
        Enter(dave);
        battle.Wait(1);
        Assert.Single(players.Select(State).Distinct());
        Assert.Contains($"[{NumberOf(dave)}, -1]", State(dave));
        Assert.Equal((false, true), dave.Ask(() => (SwarmGroupController.Instance!.IsAlive(), GuiGame.Instance!.IsSpectator)));
        LetBeatOthers(NumberOf(players[1]), Armies().Length - 1, HitByType.None);
        Assert.All(players, player => Assert.Equal("None, BO, pot 0, ", State(player)));
        Assert.Equal((true, false), dave.Ask(() => (SwarmGroupController.Instance!.IsAlive(), GuiGame.Instance!.IsSpectator)));
    }

    /// <summary>
    /// Only a client that has just joined believes what the master says about earlier points and contests. Otherwise a master could win by inventing
    /// some in the middle of a battle.
    /// </summary>
    [Fact]
    public void AMasterWhoTellsTooLateWhatWasBeforeIsntBelieved()
    {
        Meet("ANNA");
        var anna = players[0];
        var loki = new Loki(battle, anna.Client.Room.Name, "Skirmora", anna.Ask(() => NetworkController.Version));
        battle.Wait(0.5);
        anna.Client.Room.MakeMaster(anna.Client.Room.Players[^1]);
        Live(1);
        var bo = Start("BO");
        Live(0.5);
        bo.Do(() => MainUIController.Instance!.CheckAndStartBattle());
        battle.Until(() =>
        {
            loki.Live();
            return bo.Ask(() => GameController.Instance!.CurrentMatch == GameController.MatchState.Running);
        });
        Live(12);
        Assert.True(loki.Room.IsMaster);

        var (match, number) = (loki.Room.Objects.Place(NetworkView.Match), loki.Room.Local.Actor);
        match.Call("OnTable", To.Others, new[] { number, -1, 1900, 9, 0, 0 });
        match.Call("ReceiveOnLiveMissionUpdate", To.Others, (byte)LiveMissionType.KillerKing, 2000, 0, new[] { number, 3 }, 0);
        Live(1);
        Assert.InRange(bo.Ask(() => (int)LeaderboardController.Instance!.GetLeaderScore()), 0, 100);
        Assert.Equal(0, bo.Ask(() => LiveMissionController.Instance!.GetCurrentScorePot()));

        void Live(double seconds)
        {
            for (var end = battle.Now + seconds; battle.Now < end; battle.Wait(Time.Step))
                loki.Live();
        }
    }

    /// <summary>Checks that all players agree on this contest and on the next one.</summary>
    void SeeTheSameContests()
    {
        SeeTheSame();
        AwaitPause(secondsLeft: 1);
        battle.Wait(3);
        Assert.DoesNotContain("None", Contest(Master));
        SeeTheSame();
    }

    /// <summary>A master that is cut off for a few seconds loses the role, and a contest that it starts in that time doesn't count.</summary>
    [Theory]
    [InlineData(0, 0.2, 2)]
    [InlineData(0, 0.2, 8)]
    [InlineData(1, 3, 7)]
    [InlineData(1, 3, 14)]
    public void WhoHearsNothingAsAContestBeginsSeesItAfterwards(int player, double secondsBefore, double seconds)
    {
        Meet("ANNA", "BO", "CLEO");
        Begin(LiveMissionType.KillerKing);
        AwaitPause(secondsLeft: 4);
        battle.Wait(4 - secondsBefore);
        Silence(players[player], seconds);
        SeeTheSameContests();
    }

    void Silence(GamePlayer player, double seconds)
    {
        player.Cable.IsCut = true;
        battle.Wait(seconds);
        player.Cable.IsCut = false;
        battle.Wait(3);
    }

    [Fact]
    public void WhoHearsNothingAsAContestIsWonKnowsTheWinnerAfterwards()
    {
        Meet("ANNA", "BO", "CLEO");
        var (bo, cleo) = (players[1], players[2]);
        Begin(LiveMissionType.KillerKing);
        LetBeatOthers(NumberOf(bo), 1, HitByType.None);
        cleo.Cable.IsCut = true;
        LetBeatOthers(NumberOf(bo), 2, HitByType.None);
        battle.Wait(6);
        cleo.Cable.IsCut = false;
        battle.Until(() => players.All(player => State(player).StartsWith("None, BO, pot 0, ")));
        SeeTheSameContests();
    }

    /// <summary>A player joins at most a second before or after a contest begins.</summary>
    [Theory]
    [InlineData(LiveMissionType.GoldenGoat)]
    [InlineData(LiveMissionType.LastManStanding)]
    public void WhoeverComesAsAContestBeginsOrEndsSeesItAndItsPot(LiveMissionType type)
    {
        Meet("ANNA", "BO");
        var dave = Start("DAVE");
        // Otherwise, the game would soon avoid the master whose battle Dave gives up again and again.
        dave.Befriend(Master.Client.LocalPlayer.UserId);
        var pressed = battle.Now;
        players.Add(dave);
        dave.Do(() => MainUIController.Instance!.CheckAndStartBattle());
        battle.Until(() => Master.Client.Room.Players.Count == 3);
        var way = battle.Now - pressed;
        battle.DoAll(() => Balancing.Instance.RoundTimeInSeconds = 3600);
        for (var offset = -1.0; offset <= 1; offset += 0.2)
        {
            Leave(dave);
            Choose(type);
            AwaitPause(secondsLeft: 7);
            battle.Wait(7 + offset - way);
            Enter(dave);
            battle.Until(() => players.Select(player => (Contest(player), PointsOfMaster(player))).Distinct().Count() == 1);
        }

        int PointsOfMaster(GamePlayer player)
        {
            var number = NumberOf(Master);
            return player.Ask(() => (int)LeaderboardController.Instance!.GetScoreOfPlayer(number));
        }

        void Leave(GamePlayer player)
        {
            battle.Until(() => player.Ask(() => GameController.Instance!.CurrentMatch == GameController.MatchState.Running));
            player.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false));
            SeeResult(player);
        }
    }

    [Fact]
    public void AMasterWhoCameDuringTheContestTellsOthersOfIt()
    {
        Meet("ANNA");
        Choose(LiveMissionType.GoldenGoat);
        foreach (var name in new[] { "BO", "CLEO" })
        {
            players.Add(Start(name));
            Enter(players[^1]);
            SeeTheSame();
            players[0].Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false));
            players.RemoveAt(0);
            battle.Wait(2);
            Assert.StartsWith("GoldenGoat", State(Master));
        }
    }

    [Theory]
    [InlineData(0.2, "None, BO, pot 0, ")]
    [InlineData(-0.1, "None, Nobody, pot 500, ")]
    public void WhatIsDoneInTimeCountsForAllHoweverLateTheyHearOfIt(double secondsLeft, string result)
    {
        Meet("ANNA", "BO");
        Begin(LiveMissionType.GoldRush);
        AwaitEnd(secondsLeft: 20);
        FindGold(NumberOf(players[1]), TargetOf(LiveMissionType.GoldRush) - 1);
        AwaitEnd(secondsLeft);
        FindGold(NumberOf(players[1]), 1);
        battle.Wait(3);
        Assert.All(players, player => Assert.Equal(result, State(player)));
        SeeTheSame();
    }

    /// <summary>
    /// Bo finds the last heap while nobody hears him. Cleo may learn of that before she hears that nobody has won, which the master decides 1.5 s after the end.
    /// </summary>
    /// <param name="late">How many seconds after the end Bo's connection works again.</param>
    [Theory]
    [InlineData(-0.5, "None, BO, pot 0, ")]
    [InlineData(0.9, "None, Nobody, pot 500, ")]
    public void AVictoryOfWhichTheOthersHearLateCountsForAllOrForNobody(double late, string result)
    {
        Meet("ANNA", "BO", "CLEO");
        Begin(LiveMissionType.GoldRush);
        AwaitEnd(secondsLeft: 20);
        FindGold(NumberOf(players[1]), TargetOf(LiveMissionType.GoldRush) - 1);
        AwaitEnd(secondsLeft: 2);
        players[1].Cable.IsCut = true;
        FindGold(NumberOf(players[1]), 1);
        AwaitEnd(-late);
        players[1].Cable.IsCut = false;
        battle.Wait(5);
        Assert.All(players, player => Assert.Equal(result, State(player)));
        SeeTheSame();
    }

    /// <summary>
    /// Bo finds the last heap just before the end, but the hostile master says that nobody has won. Cleo finds a heap before she hears of Bo's.
    /// </summary>
    /// <param name="found">How many seconds are left when Bo finds it.</param>
    /// <param name="denied">How many are left when the master says that.</param>
    [Theory]
    [InlineData(0.15, -0.1)]
    [InlineData(1.55, -0.1)]
    [InlineData(1.6, 1.3)]
    [InlineData(1, 0.95)]
    public void AVictoryThatAHostileMasterDeniesCountsForAllOrForNobody(double found, double denied)
    {
        Meet("ANNA", "BO", "CLEO");
        var (anna, number, heaps) = (players[0], NumberOf(players[1]), TargetOf(LiveMissionType.GoldRush));
        Begin(LiveMissionType.GoldRush);
        AwaitEnd(secondsLeft: 20);
        FindGold(number, heaps - 1);
        AwaitEnd(secondsLeft: 4);
        var loki = new Loki(battle, anna.Client.Room.Name, "Skirmora", anna.Ask(() => NetworkController.Version));
        battle.Wait(0.5);
        anna.Client.Room.MakeMaster(anna.Client.Room.Players[^1]);
        AwaitEnd(found, loki);
        FindGold(number, 1);
        AwaitEnd(found - Time.Step, loki);
        FindGold(NumberOf(players[2]), 1);
        AwaitEnd(denied, loki);
        Assert.True(loki.Room.IsMaster);
        loki.Room.Objects.Place(NetworkView.Match).Call("ReceiveOnMissionFinished", To.All, LiveMission.NoWinner);
        for (var end = battle.Now + 8; battle.Now < end; battle.Wait(Time.Step))
            loki.Live();
        SeeTheSame();
    }

    void AwaitEnd(double secondsLeft, Loki? loki = null)
    {
        while (players[1].Ask(() => Stamps.Between(Multiplayer.Client.Stamp, LiveMissionController.Instance!.CurrentLiveMission!.EndTimeStamp)) > secondsLeft * 1000)
        {
            loki?.Live();
            battle.Wait(Time.Step);
        }
    }

    [Fact]
    public void ThePotStaysIfTheGoldenGoatLeavesAtTheEnd()
    {
        Meet("ANNA", "BO", "CLEO");
        var bo = players[1];
        Begin(LiveMissionType.GoldenGoat);
        LetBeat(NumberOf(bo), NumberOf(players[0]));
        AwaitEnd(secondsLeft: -0.2);
        bo.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false));
        players.Remove(bo);
        battle.Wait(3);
        Assert.All(players, player => Assert.Equal("None, Nobody, pot 500, ", State(player)));
    }

    /// <summary>A hostile player's own game wouldn't stop him, so the other clients must.</summary>
    [Fact]
    public void NobodyUsesAPowerUpWhileAContestForbidsThem()
    {
        Meet("ANNA", "BO");
        var number = NumberOf(players[1]);
        Begin(LiveMissionType.ArrowFestival);
        battle.Wait(2);
        battle.DoAll(() => PowerUpsOf(number).SetNewPowerUp(PowerUpType.PowerStar, PowerUpType.Bomb, number: 1));
        for (var times = 0; times < 2; times++)
            players[1].Do(() => SwarmGroupController.Instance!.SendUsePowerUp());
        battle.Wait(0.5);
        Assert.Equal("holds None, star False, bomb False", Master.Ask(() => PowerUpsOf(number) is var own
            ? $"holds {own.CurrentPowerUpType}, star {own.IsPowerUpActive}, bomb {SceneObject.Find(BombImpactZone.Name) != null}" : ""));

    }

    static PowerUpManager PowerUpsOf(int armyId) => SwarmsController.Instance!.GetSwarmGroupByID(armyId)!.CurrentPowerUpManager;

    /// <summary>Anna, the master, is cut off as she begins a contest without power-ups. Bo uses one before he hears of it.</summary>
    [Fact]
    public void APowerUpCountsForAllIfItsPlayerHasNotHeardOfTheContestThatForbidsIt()
    {
        Meet("ANNA", "BO", "CLEO");
        var (anna, number) = (players[0], NumberOf(players[1]));
        Begin(LiveMissionType.KillerKing);
        AwaitPause(secondsLeft: 3);
        Choose(LiveMissionType.ArrowFestival);
        battle.DoAll(() => PowerUpsOf(number).SetNewPowerUp(PowerUpType.PowerStar, PowerUpType.None, number: 1));
        battle.Until(() => anna.Ask(() => LiveMissionController.Instance!.GetTimeTillNextLiveMission().TotalSeconds < 1));
        battle.Wait(0.9);
        anna.Cable.IsCut = true;
        battle.Wait(1.8);
        Assert.Equal((LiveMissionType.ArrowFestival, LiveMissionType.None), (anna.Ask(CurrentType), players[1].Ask(CurrentType)));
        players[1].Do(() => SwarmGroupController.Instance!.SendUsePowerUp());
        battle.Wait(Time.Step);
        anna.Cable.IsCut = false;
        battle.Wait(2);
        Assert.All(players, player => Assert.Equal((LiveMissionType.ArrowFestival, true), (player.Ask(CurrentType), player.Ask(() => PowerUpsOf(number).IsPowerUpActive))));

        static LiveMissionType CurrentType() => LiveMissionController.Instance!.GetCurrentLiveMissionType();
    }

    [Fact]
    public void NobodyWinsByTakingAwayHisOwnArmy()
    {
        Meet("ANNA", "BO", "CLEO");
        var bo = players[1];
        Begin(LiveMissionType.KillerKing);
        for (var lives = 0; lives < TargetOf(LiveMissionType.KillerKing); lives++)
        {
            bo.Do(() => SwarmGroupController.Instance!.GetSwarms()[0].Object.Get<NetworkView>()!.Shared.Destroy());
            battle.Until(() => bo.Ask(() => GUIController.Instance!.IsKillScreenActive));
            bo.Do(() => GUIController.Instance!.StartRespawn());
            battle.Until(() => players.TrueForAll(player => player.Ask(() => SwarmsController.Instance!.GetAllSwarmGroups().TrueForAll(army => army.IsAlive()))));
        }
        Assert.All(players, player => Assert.Contains($"[{NumberOf(bo)}, 0]", State(player)));
    }

    /// <summary>
    /// A player claims heaps that are nowhere near his army. The others accept the first three, because each client sees the battle a little
    /// differently.
    /// </summary>
    [Fact]
    public void NobodyWinsByGoldThatLiesElsewhere()
    {
        Meet("ANNA", "BO");
        var bo = players[1];
        Begin(LiveMissionType.GoldRush);
        bo.Do(() =>
        {
            for (var heap = 1001; heap < 1050; heap++)
                LiveMissionController.Instance!.SendOnLiveMissionPlayerPickupEvent(Multiplayer.Client.LocalPlayer.Actor, heap);
        });
        battle.Wait(1);
        Assert.All(players, player => Assert.Contains($"[{NumberOf(bo)}, 3]", State(player)));
    }

    [Fact]
    public void WhoComesInTheMiddleOfAGoldRushCountsOn()
    {
        Meet("ANNA", "BO");
        Begin(LiveMissionType.GoldRush);
        var dave = Start("DAVE");
        FindGold(NumberOf(players[1]), heaps: 5);
        players.Add(dave);
        Enter(dave);
        FindGold(NumberOf(players[1]), heaps: 1);
        battle.Wait(0.5);
        Assert.All(players, player => Assert.Contains($"[{NumberOf(players[1])}, 6]", State(player)));
    }

    /// <summary>Makes an army take as many camps as it needs to win, as seen by all players.</summary>
    void TakeCamps(int armyId)
    {
        var camps = TargetOf(LiveMissionType.CampRace);
        battle.DoAll(() =>
        {
            for (var camp = 0; camp < camps; camp++)
                ConquerObject.OnObjectSuccessfulConquered.Raise(armyId, ConquerObject.Type.MercenaryCamp, default, camp);
        });
    }

    /// <summary>Makes an army walk over some heaps that only its own player still sees: for all other players they are already taken.</summary>
    void FindGold(int armyId, int heaps)
    {
        var first = heapsLaid;
        heapsLaid += heaps;
        players.ForEach(player => player.Do(() =>
        {
            if (BattlefieldInfo.Instance == null)
                Scenes.Current.Add(new("gold") { Components = { new BattlefieldInfo() } });
            var army = SwarmsController.Instance!.GetSwarmGroupByID(armyId)!;
            for (var i = 0; i < heaps; i++)
            {
                var heap = Templates.Build(CollectableGold.Template);
                heap.Get<CollectableGold>()!.ID = first + i;
                heap.LocalPosition = army.GetGroupCenter() + new Vector3(0.1f * (first + i), 0, 0);
                heap.Get<Volume>()!.IsEnabled = army.IsOwner();
                Scenes.Current.Add(heap);
            }
        }));
    }

    [Fact]
    public void AHostileMasterNeitherGivesThePotAwayNorFillsItNorKeepsIt()
    {
        Meet("ANNA", "BO");
        var (anna, bo) = (players[0], players[1]);
        Begin(LiveMissionType.KillerKing);
        battle.DoAll(() => Balancing.Instance.LiveMissionDelayBetweenMissions = 30);
        battle.Wait(56);
        var loki = new Loki(battle, anna.Client.Room.Name, "Skirmora", anna.Ask(() => NetworkController.Version));
        battle.Wait(0.5);
        anna.Client.Room.MakeMaster(anna.Client.Room.Players[^1]);
        Live(1);

        var (match, before) = (loki.Room.Objects.Place(NetworkView.Match), Points(bo));
        ClaimVictory();
        Assert.All(players, player => Assert.Equal("None, Nobody, pot 500, ", State(player)));
        Live(26);
        // The next contest is due now, so the other clients let the master start it. They don't let it end the contest at once, whoever is said to
        // have won.
        ClaimVictory();
        match.Call("ReceiveOnMissionFinished", To.All, LiveMission.NoWinner);
        Live(0.5);
        Assert.All(players, player => Assert.StartsWith("GoldenGoat, Nobody, pot 1000, ", State(player)));
        Assert.InRange(Points(bo), before, before + 60);
        // The master doesn't end the contest in time, so Anna does. Bo was cut off, so he waits for news of the contest. If he ended it, too, the pot
        // would be paid twice.
        var contestEnd = bo.Ask(() => LiveMissionController.Instance!.CurrentLiveMission!.EndTimeStamp);
        while (bo.Ask(() => LiveMissionController.Instance!.GetTimeLeftInMission().TotalSeconds > 1))
            Live(0.5);
        bo.Cable.IsCut = true;
        Live(2.5);
        bo.Cable.IsCut = false;
        Live(4.5);
        Assert.Equal("None, BO, pot 0, ", State(anna));
        match.Call("ReceiveOnLiveMissionUpdate", To.Others, (byte)LiveMissionType.GoldenGoat, 1000, contestEnd, new[] { NumberOf(bo), 1 }, NumberOf(bo));
        match.Call("ReceiveOnMissionFinished", To.All, NumberOf(bo));
        Live(1);
        Assert.All(players, player => Assert.Equal("None, BO, pot 0, ", State(player)));
        Assert.InRange(Points(bo), before + 1000, before + 1100);

        void ClaimVictory()
        {
            for (var i = 0; i < 3; i++)
            {
                match.Call("ReceiveOnLiveMissionStarted", To.All, (byte)LiveMissionType.GoldenGoat, NumberOf(bo));
                match.Call("ReceiveOnLiveMissionUpdate", To.Others, (byte)LiveMissionType.KillerKing, int.MaxValue, 0, new[] { NumberOf(bo), 100 }, 0);
                match.Call("ReceiveOnMissionFinished", To.All, NumberOf(bo));
                Live(0.5);
            }
        }

        void Live(double seconds)
        {
            for (var end = battle.Now + seconds; battle.Now < end; battle.Wait(Time.Step))
                loki.Live();
        }
    }
}

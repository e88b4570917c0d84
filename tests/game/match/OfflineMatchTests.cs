using MatchState = Skirmora.GameController.MatchState;
using PointIncreaseSource = Skirmora.LeaderboardController.PointIncreaseSource;

namespace Skirmora.Tests;

/// <summary>Matches without a server, and the gold and XP that they give.</summary>
public sealed class OfflineMatchTests : GameTest
{
    readonly List<string> story = [];

    public OfflineMatchTests()
    {
        Add(new Multiplayer("id of Anna"));
        Multiplayer.Client.Nick = "ANNA";
        Session.Open();
        GameController.OnMatchEnded.Add(HandleOnMatchEnded);
        GameController.OnCancelGame.Add(HandleOnCancelGame);
        LeaderboardController.OnRoundFinished.Add(HandleOnRoundFinished);
    }

    static GameController Match => GameController.Instance!;
    static LeaderboardController Table => LeaderboardController.Instance!;
    static NetworkController Network => NetworkController.Instance!;

    public override void Dispose()
    {
        GameController.OnMatchEnded.Remove(HandleOnMatchEnded);
        GameController.OnCancelGame.Remove(HandleOnCancelGame);
        LeaderboardController.OnRoundFinished.Remove(HandleOnRoundFinished);
        base.Dispose();
    }

    void HandleOnMatchEnded() => story.Add("ended");
    void HandleOnCancelGame(bool forceCancel, bool skipWaitingTime) => story.Add("left");
    void HandleOnRoundFinished(Skirmora.Rooms.RoomPlayer winner) => story.Add($"{winner.Nick} has won");

    static void StartBattle()
    {
        Network.StartBattle();
        Pass(10);
        Assert.Equal(MatchState.Running, Match.CurrentMatch);
    }

    static void Score(int score, PointIncreaseSource source = PointIncreaseSource.LiveMission, int kill = 0, int death = 0) =>
        Table.AddScoreToPlayer(1, "id of Anna", score, kill, death, 0, source);

    [Fact]
    public void AMatchEndsOnceAndPaysOnceAndTheNextOneCanStart()
    {
        StartBattle();
        Score(2000);
        Pass(4);
        Assert.Equal(["ended", "ANNA has won"], story);
        Assert.False(Multiplayer.Client.Room.IsJoined);
        Assert.Equal("Empty", Scenes.Current.Name);
        Match.CancelGame(forceCancel: true, skipWaitingTime: false);
        // 200 XP for the points, 45 for winning (half of the usual 90, because the match is offline), and 100 for finishing the round.
        Assert.Equal((200 + 145, 0), (Match.PayMatch().Xp, Match.PayMatch().Xp));
        Assert.Equal(345 - Level.GetRequiredXpForLevel(1), Level.CurrentXp);

        story.Clear();
        StartBattle();
        Match.CancelGame(forceCancel: true, skipWaitingTime: false);
        Match.CancelGame(forceCancel: true, skipWaitingTime: false);
        Pass(4);
        Assert.Equal(["ended", "left"], story);
        Assert.Equal(0, Match.PayMatch().Xp);

        StartBattle();
        Assert.Equal((0u, 1), (Match.GamePoints, Match.CurrentRank));
    }

    [Fact]
    public void ABoostForGoodRaisesWhatWasFoundAndNotThePayForPoints()
    {
        Add(new BuffController());
        foreach (var boost in (string[])["gold", "xp"])
            IABController.OnInappItemPurchased.Raise($"skirmora.pack.constant25{boost}", Time.Utc);
        StartBattle();
        Match.RegisterCollectedGold(100);
        Match.RegisterAndGiveXpGain(80);
        Score(2000);
        Pass(4);
        var pay = Match.PayMatch();
        // Offline, only half of the 80 XP that were found counts. The boost adds a quarter to that, which makes 50.
        Assert.Equal((1000 + 125, 345 + 50), (pay.Gold, pay.Xp));
    }

    [Fact]
    public void TrainingHasItsOwnMapWithAsManyArmiesAsABattleAndPaysNoXp()
    {
        Level.PlayerLevel = 6;
        Network.CreateTrainingRoom();
        Pass(10);
        Assert.Equal(("SwarmPrototype_scene", 8), (Scenes.Current.Name, Multiplayer.Client.Room.MaxPlayers));
        Match.RegisterAndGiveXpGain(50);
        Score(2000);
        Assert.Equal((0, 0), (Match.XpGetSession, Match.PayMatch().Xp));
    }

    [Fact]
    public void AnEndlessMatchEndsNeitherByPointsNorByTime()
    {
        // Waits until the tuning file is loaded. Otherwise it would overwrite the values set here.
        Pass(0.1);
        (Balancing.Instance.IsEndless, Balancing.Instance.UsePlayTime, Balancing.Instance.RoundTimeInSeconds) = (true, true, 20);
        StartBattle();
        Score(5000);
        Pass(30);
        Assert.Equal(MatchState.Running, Match.CurrentMatch);
        // If the clock had stopped, the player couldn't respawn after the next death.
        Assert.True(TimeController.Instance!.IsGameRunning);
    }

    [Theory]
    [InlineData(1, 45, 28)]
    [InlineData(2, 20, 20)]
    [InlineData(4, 20, 20)]
    [InlineData(5, 15, 15)]
    [InlineData(20, 15, 1)]
    [InlineData(0, 0, 1)]
    public void TheRankPaysHalfOffline(int rank, int xp, int gold)
    {
        StartBattle();
        Match.SetPlayerRank(rank);
        Assert.Equal((xp, gold), (Match.CalcRankXp(), Match.CalcRankGold()));
    }

    [Fact]
    public void SoldiersAndFindsAddUp()
    {
        StartBattle();
        Balancing.Instance.XpOfflineCollectFactor = 1;
        Match.AddCollectedBoids(250);
        Assert.Equal((50, 10), (Match.BoidsCollectedInSession, Match.XpGetSession));
        Balancing.Instance.CollectBoidsForXp = 0;
        Match.AddCollectedBoids(250);
        Assert.Equal((300, 10), (Match.BoidsCollectedInSession, Match.XpGetSession));
        Assert.Equal((7, 0), (Match.RegisterCollectedGold(7), Match.BonusGoldCollectedInSession));
    }

    [Fact]
    public void AnInterruptedMatchIsPaidLaterButIsNotWon()
    {
        StartBattle();
        Score(120);
        Match.XpGetSession = 7;
        Match.SaveValues();
        Match.RestartGame();
        Match.EndMatch();
        Match.LoadValues(null);
        Assert.True(Match.IsGamePointsFromOldSessionAvailable());
        Assert.Equal((120u, 12 + 7, 0), (Match.GamePoints, Match.PayMatch().Xp, Match.PayMatch().Xp));
    }

    /// <summary>A server can fill the map with gold, and a master can give any number of points.</summary>
    [Fact]
    public void GainsBeyondAllMeasureAreStillGainsInTheSavedGame()
    {
        StartBattle();
        Score(int.MaxValue);
        Score(int.MaxValue);
        for (var time = 0; time < 2; time++)
        {
            Match.RegisterCollectedGold(int.MaxValue);
            Match.RegisterAndGiveXpGain(int.MaxValue);
        }
        Assert.DoesNotContain(Match.SaveValues(), number => number.Value!.GetValue<int>() < 0);
        Match.EndMatch();
        var pay = Match.PayMatch();
        Assert.Equal((int.MaxValue, int.MaxValue, 10_000), (pay.Points, pay.Gold, pay.Xp));
    }

    [Theory]
    [InlineData(25, PointIncreaseSource.MeleeAttack, 2)]
    [InlineData(35, PointIncreaseSource.MeleeAttack, 4)]
    [InlineData(25, PointIncreaseSource.LiveMission, 25)]
    [InlineData(-10, PointIncreaseSource.LiveMission, 0)]
    public void PointsAreScaledUnlessAMissionGivesThem(int score, PointIncreaseSource source, int points)
    {
        StartBattle();
        Score(score, source);
        Assert.Equal((uint)points, Table.GetScoreOfPlayer(1));
        Assert.Equal((uint)points, Match.GamePoints);
    }

    [Fact]
    public void ADeathCountsWithoutPointsOnceThereAreSome()
    {
        StartBattle();
        Score(0, death: 1);
        Score(10, kill: 1);
        Score(0, death: 1);
        Assert.Equal(new PlayerScore(10, 1, 1, 0, 1, false), Table.GetCurrentLeaderboard()[Multiplayer.Client.LocalPlayer]);
    }

    [Fact]
    public void APlayerMayHaveTheNameOfABot()
    {
        Multiplayer.Client.Nick = "Sven";
        StartBattle();
        Table.AddScoreToBot(7, "Sven", 100, 0, 0, 0, PointIncreaseSource.LiveMission);
        Score(30);
        Assert.Equal((30u, 100u), (Table.GetScoreOfPlayer(1), Table.GetScoreOfBestBot()));
    }

    [Fact]
    public void AmongEqualsTheFirstWinsByPointsAndTheLastByTime()
    {
        StartBattle();
        Table.AddScoreToBot(7, "Sven", 100, 0, 0, 0, PointIncreaseSource.LiveMission);
        Score(100);
        Assert.Equal((1, 2), (Table.CalcCurrentPlayerRank(), Table.CalcCurrentPlayerRank("Sven", isBot: true)));
        Table.TimeIsUp();
        Assert.Equal(("Sven", 2, false), (Match.PlayerOfTheMatch!.Nick, Match.CurrentRank, Table.HasPlayerWonRound));
        Table.RemoveBot("Sven");
        Assert.Equal(2, Table.GetNumberOfRankedPlayers());
    }
}

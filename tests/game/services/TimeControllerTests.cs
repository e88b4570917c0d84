namespace Skirmora.Tests;

public sealed class TimeControllerTests : PlayerTest
{
    static readonly DateTime Somewhen = new(2033, 11, 15, 8, 12, 31, DateTimeKind.Utc);

    const string Home = "ws://home.example:7777", Friends = "ws://friends.example:7777", OwnMachine = "ws://localhost:7777";

    readonly List<bool> running = [];

    public TimeControllerTests() => TimeController.OnTimeIsRunning.Add(running.Add);

    public override void Dispose()
    {
        TimeController.OnTimeIsRunning.Remove(running.Add);
        base.Dispose();
    }

    static TimeController Clock => TimeController.Instance!;

    [Theory]
    [InlineData("Tue, 15 Nov 2033 08:12:31 GMT", true)]
    [InlineData("Tue, 15 Nov 2033 08:12:31 GMT,Wed, 16 Nov 2033 08:12:31 GMT", true)]
    [InlineData("15.11.2033", false)]
    [InlineData("", false)]
    [InlineData("Tue, 15 Nov 2033 08:12:31 GMT", false, "<html>A hotel's login page</html>")]
    public void TheServersClockIsReadFromItsAnswer(string date, bool isRead, string answer = """{ "data": {} }""")
    {
        Start();
        DebugController.IsDebugBuild = false;
        Time.UtcClock = () => Somewhen.AddYears(1);
        Reach((_, _) => new(401, answer) { Headers = new Dictionary<string, string> { ["date"] = date } }, Home);
        Clock.UpdateServerTime();
        App.Frame();

        Assert.Equal(isRead, Clock.ServerTimeIsAvailable);
        Assert.Equal(isRead ? Somewhen : Somewhen.AddYears(1), Clock.CurrentServerUTCTime);
        Pass(10);
        Assert.Equal(isRead ? Somewhen.AddSeconds(10) : Somewhen.AddYears(1), TimeController.GetServerOrLocalUtcTime());

        DebugController.IsDebugBuild = true;
        Assert.Equal(Somewhen.AddYears(1), TimeController.GetServerOrLocalUtcTime());
    }

    /// <summary>The player begins at home, looks at another server, plays without any, and comes home again.</summary>
    /// <param name="machine">By how many days this machine's clock is off.</param>
    /// <param name="home">The same for the clock at home.</param>
    /// <param name="other">The same for the other server's clock.</param>
    [Theory]
    [InlineData(0, 0, 5, Friends)]
    [InlineData(0, 0, -5, Friends)]
    [InlineData(0, 0, 20_000, Friends)]
    [InlineData(5, 0, 0, Friends)]
    [InlineData(5, 0, 20_000, Friends)]
    [InlineData(-5, 0, -5, OwnMachine)]
    [InlineData(0, 5, 0, Friends)]
    [InlineData(-20_000, 0, 0, Friends)]
    [InlineData(0, 0, 5, Friends, OwnMachine)]
    public void AWrongClockDoesntChangeThePlayersDate(int machine, int home, int other, string server, string first = Home)
    {
        void Play(int error, string address = "")
        {
            Start();
            DebugController.IsDebugBuild = false;
            Time.UtcClock = () => Somewhen.AddDays(machine);
            if (address != "")
                Reach((_, _) => new(200, """{ "data": {} }""") { Headers = new Dictionary<string, string> { ["date"] = Somewhen.AddDays(error).ToString("r") } }, address);
        }
        Play(home, first);
        App.Quit();
        foreach (var (error, address) in ((int, string)[])[(other, server), (0, ""), (home, first), (other, server)])
        {
            Play(error, address);
            // Without a battery, the machine itself can't know the date.
            if (address != "" || machine > -100)
                Assert.InRange(TimeController.GetServerOrLocalUtcTime(), Somewhen.AddHours(-1), Somewhen.AddHours(1));
            App.Quit();
        }
    }

    /// <summary>This machine's clock is a year fast, and some of the server's answers get lost.</summary>
    [Fact]
    public void TheServersClockIsAskedForUntilItIsKnownAndFollowedFromThere()
    {
        Start();
        Time.UtcClock = () => Somewhen.AddYears(1);
        var date = "";
        Reach((_, _) => new(date == "" ? 0 : 401, """{ "data": {} }""") { Headers = new Dictionary<string, string> { ["date"] = date } });
        Assert.InRange(Clock.CurrentServerUTCTime, Somewhen.AddYears(1), Somewhen.AddYears(1).AddSeconds(10));
        date = Somewhen.ToString("r");
        Pass(25);
        Assert.InRange(Clock.CurrentServerUTCTime, Somewhen, Somewhen.AddSeconds(25));

        // The game's clock is an hour behind the server's now, as if slow frames had delayed it. It must catch up.
        date = Somewhen.AddHours(1).ToString("r");
        Pass(300);
        Assert.InRange(Clock.CurrentServerUTCTime, Somewhen.AddHours(1), Somewhen.AddHours(1).AddSeconds(25));
        date = "";
        Clock.UpdateServerTime();
        Pass(400);
        Assert.True(Clock.ServerTimeIsAvailable);
        Assert.InRange(Clock.CurrentServerUTCTime, Somewhen.AddHours(1).AddSeconds(400), Somewhen.AddHours(1).AddSeconds(425));
    }

    [Fact]
    public void ARoundEndsWhenItsTimeIsUp()
    {
        EnterRoom();
        Balancing.Instance.RoundTimeInSeconds = 10;
        Clock.StartBattleTimer();
        Pass(2);
        Assert.Equal([true], running);

        BeginRound();
        GameController.Instance!.CurrentMatch = GameController.MatchState.Running;
        Pass(5);
        Assert.InRange(Clock.LeftTimeInSeconds, 5, 7);
        Pass(6);
        Assert.Equal([true, true, false], running);
        Assert.False(Clock.IsGameRunning);
    }

    [Fact]
    public void ARoundWithoutTimeLimitGoesOn()
    {
        EnterRoom();
        Balancing.Instance.UsePlayTime = false;
        Balancing.Instance.RoundTimeInSeconds = 3;
        BeginRound();
        Pass(6);
        Assert.Equal([true], running);
    }

    [Fact]
    public void TheClockOfARoomThatWasLeftStartsAgainInTheNext()
    {
        EnterRoom();
        BeginRound();
        Multiplayer.Client.LeaveRoom();
        Pass(2);
        Clock.StartBattleTimer();
        Assert.Equal([true, true], running);
    }

    static void BeginRound() => Multiplayer.Client.Room.Properties[RoomOptions.StartKey] = Multiplayer.Client.Stamp;

    void EnterRoom()
    {
        Start();
        Multiplayer.Client.IsOffline = true;
        Pass(0.1);
        Multiplayer.Client.Create("Valhalla", new RoomOptions());
        Pass(0.1);
        Assert.True(Multiplayer.Client.Room.IsJoined);
    }
}

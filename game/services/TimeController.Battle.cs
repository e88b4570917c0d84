namespace Skirmora;

// The time that is left of a round, and how long the match has run.
public sealed partial class TimeController
{
    /// <summary>The room's property that tells who looks for a battle at which stamp its round began.</summary>
    public const string RoundStartKey = "OpenRoomServerTimestamp";

    /// <summary>The room's round has begun: who comes now hasn't seen all of it.</summary>
    public static bool HasRoundBegun => Multiplayer.Client.Room.Properties.All.ContainsKey(RoundStartKey);

    bool isBattleTimeRunning;

    /// <summary>The player is on the way back into a match, whose time goes on.</summary>
    bool isComingBack;

    /// <summary>The stamp at which the round began; none before.</summary>
    int? roomOpenSince;

    Routine? battleClock;

    /// <summary>Raised with true when the clock of a round starts, and with false when its time is up.</summary>
    public static Signal<bool> OnTimeIsRunning { get; } = new();

    /// <summary>Whether a round ends when its time is up.</summary>
    public static bool HasTimeLimit => Balancing.Instance.UsePlayTime && !MatchRules.Now.IsEndless;

    /// <summary>Below 0 once the time is exceeded.</summary>
    public int LeftTimeInSeconds { get; private set; } = GetMaxRoundTimeInSeconds();

    /// <summary>Whether the time was up for others, whose clocks may be a little ahead, when they said what is heard now.</summary>
    public bool WasTimeUp => HasTimeLimit && GetRemainingTime() + Multiplayer.Client.Room.NewsAge <= Multiplayer.Tolerance;

    /// <summary>A match is running.</summary>
    public bool IsGameRunning => GameController.Instance is { CurrentMatch: MatchState.Running };

    /// <summary>Seconds that the player has played in this match.</summary>
    public float Playtime { get; private set; }

    /// <summary>Seconds that all players of the match have played together.</summary>
    public float AccumulatedPlaytimeHumans { get; private set; }
    public float AccumulatedPlayTimeBots { get; private set; }

    protected override void Activated()
    {
        Hear(NetworkController.OnPrepareToConnectToRoom, ResetBattleTimer);
        Hear(MainUIController.OnGameScreenChanged, HandleOnGameScreenChanged);
        Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);
        Hear(LeaderboardController.OnRoundFinished, HandleOnRoundFinished);
        Hear(GameController.OnPrepareCancelGame, StopBattleTimer);
    }

    void IFrame.Frame()
    {
        // Who was cut off may do something else meanwhile.
        if (IsGameRunning && GameController.Instance is not { WasCutOff: true })
            Playtime += Time.Delta;
    }

    void HandleOnGameScreenChanged(GameScreen screen)
    {
        if (screen == GameScreen.Battle)
            StartBattleTimer();
    }

    void HandleOnMatchCountdownEnded(bool afterRespawn)
    {
        if (afterRespawn || isComingBack)
            return;
        if (Multiplayer.Client.Room.IsMaster)
            NetworkController.Instance?.SendGameStartedRpc();
        ResetPlaytimes();
    }

    void HandleOnRoundFinished(RoomPlayer winner)
    {
        battleClock?.Stop();
        StopBattleTimer();
    }

    /// <summary>The round began at that stamp.</summary>
    public void BeginRound(int stamp)
    {
        roomOpenSince = stamp;
        StartBattleTimer();
    }

    /// <summary>Starts the clock of the round, unless it runs already.</summary>
    public void StartBattleTimer()
    {
        if (isBattleTimeRunning)
            return;
        battleClock?.Stop();
        battleClock = Run(CountDown());
    }

    public void StopBattleTimer() => isBattleTimeRunning = false;

    /// <summary>Until it is known when the next round has begun, all of its time is left.</summary>
    void ResetBattleTimer()
    {
        isComingBack = NetworkController.Instance is { IsComingBack: true };
        battleClock?.Stop();
        StopBattleTimer();
        roomOpenSince = null;
        LeftTimeInSeconds = GetMaxRoundTimeInSeconds();
    }

    IEnumerator<Wait> CountDown()
    {
        var room = Multiplayer.Client.Room;
        OnTimeIsRunning.Raise(true);
        LeftTimeInSeconds = GetMaxRoundTimeInSeconds();
        while (roomOpenSince == null)
        {
            if (!room.IsJoined)
                yield break;
            yield return Wait.Seconds(1);
        }

        isBattleTimeRunning = true;
        LeftTimeInSeconds = GetRemainingTime();
        while (isBattleTimeRunning && room.IsJoined)
        {
            yield return Wait.Seconds(1);
            LeftTimeInSeconds = GetRemainingTime();
            if (!HasTimeLimit)
                yield break;
            if (LeftTimeInSeconds <= 0 && isBattleTimeRunning && room.IsJoined)
                EndRound();
        }
        isBattleTimeRunning = false;
    }

    void EndRound()
    {
        isBattleTimeRunning = false;
        OnTimeIsRunning.Raise(false);
        LeaderboardController.Instance?.TimeIsUp();
    }

    /// <summary>Seconds since the round began; 0 before.</summary>
    public int RoundSeconds => roomOpenSince is { } start ? Stamps.Between(start, Multiplayer.Client.Stamp) / 1000 : 0;

    public int GetRemainingTime() => GetMaxRoundTimeInSeconds() - RoundSeconds;

    public static int GetMaxRoundTimeInSeconds() => (int)Balancing.Instance.RoundTimeInSeconds;

    /// <summary>Counts the time that one army has been played.</summary>
    public void ReportPlaytime(float playtimeDelta, bool isHuman)
    {
        if (!IsGameRunning)
            return;
        if (isHuman)
            AccumulatedPlaytimeHumans += playtimeDelta;
        else
            AccumulatedPlayTimeBots += playtimeDelta;
    }

    void ResetPlaytimes() => (Playtime, AccumulatedPlaytimeHumans, AccumulatedPlayTimeBots) = (0, 0, 0);
}

namespace Skirmora;

// The time left in a round, and the play time of the match.
public sealed partial class TimeController
{
    /// <summary>The time stamp at which the room's round began; 0 before that.</summary>
    static int RoundStart => Multiplayer.Client.Room.Properties.Get(RoomOptions.StartKey, 0);

    /// <summary>Whether the room's round has already begun.</summary>
    public static bool HasRoundBegun => RoundStart != 0;

    bool isBattleTimeRunning;

    /// <summary>Whether the player is returning to a match that is already running.</summary>
    bool isComingBack;

    Routine? battleClock;

    /// <summary>Raised with true when the clock of a round starts, and with false when the time is up.</summary>
    public static Signal<bool> OnTimeIsRunning { get; } = new();

    /// <summary>Whether a round ends when its time is up.</summary>
    public static bool HasTimeLimit => Balancing.Instance.UsePlayTime && !MatchRules.Now.IsEndless;

    /// <summary>The seconds left in the round; negative once the time is up.</summary>
    public int LeftTimeInSeconds { get; private set; } = GetMaxRoundTimeInSeconds();

    /// <summary>
    /// Whether the round's time was already up when the current message was sent. Allows for clocks that are slightly ahead.
    /// </summary>
    public bool WasTimeUp => HasTimeLimit && GetRemainingTime() + Multiplayer.Client.Room.NewsAge <= Multiplayer.Tolerance;

    /// <summary>Whether a match is running.</summary>
    public bool IsGameRunning => GameController.Instance is { CurrentMatch: MatchState.Running };

    /// <summary>The seconds that the player has played in this match.</summary>
    public float Playtime { get; private set; }

    /// <summary>The total seconds that all human players have played in this match.</summary>
    public float AccumulatedPlaytimeHumans { get; private set; }
    public float AccumulatedPlayTimeBots { get; private set; }

    protected override void Activated()
    {
        Hear(NetworkController.OnPrepareToConnectToRoom, ResetBattleTimer);
        Hear(Multiplayer.OnJoined, FollowRound);
        Hear(Multiplayer.OnPropertyChanged, HandleOnPropertyChanged);
        Hear(MainUIController.OnGameScreenChanged, HandleOnGameScreenChanged);
        Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);
        Hear(LeaderboardController.OnRoundFinished, HandleOnRoundFinished);
        Hear(GameController.OnPrepareCancelGame, StopBattleTimer);
    }

    void IFrame.Frame()
    {
        // Don't count the time while the player is disconnected, because they may be doing something else.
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

    void HandleOnPropertyChanged(string key)
    {
        if (key == RoomOptions.StartKey)
            FollowRound();
    }

    void FollowRound()
    {
        if (HasRoundBegun)
            StartBattleTimer();
    }

    /// <summary>Starts the round's clock, unless it is already running.</summary>
    public void StartBattleTimer()
    {
        if (isBattleTimeRunning)
            return;
        battleClock?.Stop();
        battleClock = Run(CountDown());
    }

    public void StopBattleTimer() => isBattleTimeRunning = false;

    /// <summary>Stops the clock and resets it to the full time of a round.</summary>
    void ResetBattleTimer()
    {
        isComingBack = NetworkController.Instance is { IsComingBack: true };
        battleClock?.Stop();
        StopBattleTimer();
        LeftTimeInSeconds = GetMaxRoundTimeInSeconds();
    }

    IEnumerator<Wait> CountDown()
    {
        var room = Multiplayer.Client.Room;
        OnTimeIsRunning.Raise(true);
        LeftTimeInSeconds = GetMaxRoundTimeInSeconds();
        while (!HasRoundBegun)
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

    /// <summary>Seconds since the round began; 0 before that.</summary>
    public int RoundSeconds => HasRoundBegun ? Stamps.Between(RoundStart, Multiplayer.Client.Stamp) / 1000 : 0;

    public int GetRemainingTime() => GetMaxRoundTimeInSeconds() - RoundSeconds;

    public static int GetMaxRoundTimeInSeconds() => (int)Balancing.Instance.RoundTimeInSeconds;

    /// <summary>Adds to the total play time of humans or bots.</summary>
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

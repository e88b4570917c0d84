namespace Skirmora.UI;

/// <summary>Covers the screen while the game starts, before a match and after it, and counts down to the match.</summary>
public sealed partial class LogoAnimationCanvas : Widget
{
    public enum LogoAnimationState
    {
        Idle,
        Waiting,
        Countdown,
        Logo,
        EndLoading,
    }

    const int SecondsOfCancel = 5, SecondsOfRoundEnd = 6;

    /// <summary>How long the start keeps loading pictures and sounds. The tutorial begins with a battle, which has more of them.</summary>
    const float SecondsOfStart = 5, SecondsOfStartInTutorial = 9;

    string oldTrigger = "";
    RoomPlayer? playerWon;

    /// <summary>Raised once, some seconds after the start, when nothing more is loaded for it.</summary>
    public static Signal OnStartScenesLoadCompleted { get; } = new();

    /// <summary>Raised when the canvas no longer covers the screen.</summary>
    public static Signal OnLogoAnimationInIdle { get; } = new();

    public static LogoAnimationCanvas? Instance { get => field.OrNone(); private set; }

    [Unused] public Label RoundFinishedWinnerText => roundFinishedWinnerText;

    /// <summary>What the canvas is showing; idle if nothing.</summary>
    public LogoAnimationState CurrentLogoAnimationState { get; private set; }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(Balancing.OnBalancingUpdated, HandleOnBalancingUpdated);
        Hear(NetworkController.OnPrepareToConnectToRoom, StartShowGameStart);
        Hear(NetworkController.OnWaiting, key => waitingTime.Says(key));
        Hear(LeaderboardController.OnRoundFinished, HandleOnRoundFinished);
        Hear(GameController.OnPrepareCancelGame, HandleOnPrepareCancelGame);
        Hear(SaveController.OnSaveGameLoaded, HandleOnSaveGameLoaded);
    }

    void HandleOnBalancingUpdated() =>
        After(TutorialController.IsInTutorial ? SecondsOfStartInTutorial : SecondsOfStart, OnStartScenesLoadCompleted.Raise);

    void Play(string animationTrigger, LogoAnimationState state)
    {
        CurrentLogoAnimationState = state;
        if (animationTrigger == oldTrigger)
            return;
        Log.Debug($"### SetAnimatorTrigger - animationTrigger: {animationTrigger}");
        animator.Untrigger(oldTrigger);
        animator.Trigger(animationTrigger);
        oldTrigger = animationTrigger;
    }

    /// <summary>Uncovers the screen, and cancels any countdown.</summary>
    public void HideClouds()
    {
        StopLogoAnimationTimer();
        Open();
    }

    void Open() => Play("StartIdle", LogoAnimationState.Idle);

    public void GoToIdle()
    {
        Open();
        OnLogoAnimationInIdle.Raise();
    }

    public void GoToIdleAfterTutorialSceneLoaded() => GoToIdle();

    public void ShowTutorialLogo() => Play("StartTutorialLogo", LogoAnimationState.Logo);

    /// <param name="goToIdleInSeconds">How many seconds to show the logo; 0 to show it until <see cref="GoToIdle"/> is called.</param>
    public void ShowAppLogo(int goToIdleInSeconds)
    {
        Play("StartLogoAppear", LogoAnimationState.Logo);
        Cancel(GoToIdle);
        if (goToIdleInSeconds > 0)
            After(goToIdleInSeconds, GoToIdle);
    }

    void HandleOnPrepareCancelGame()
    {
        StopLogoAnimationTimer();
        ShowAppLogo(SecondsOfCancel);
    }

    void HandleOnSaveGameLoaded()
    {
        if (TutorialController.Step != 0 && GameController.Instance is { CurrentMatch: GameController.MatchState.None })
            Open();
    }

    /// <summary>Covers the screen until the match begins, and announces its goal.</summary>
    public void StartShowGameStart()
    {
        // Cancels whatever is left from the last match.
        StopLogoAnimationTimer();
        Cancel(GoToIdle);
        playerWon = null;
        Play("StartWaiting", LogoAnimationState.Waiting);
        waitingTimePanel.IsActiveSelf = true;
        waitingTime.Says("EmptySpace");
        SayGoal();
    }

    /// <summary>Shows the goal of the match. It can change when the player joins a room, because the room may be for a different kind of match.</summary>
    void SayGoal()
    {
        var points = Phrase.Of($"{Balancing.Instance.PointsNeededToWinRound}");
        var reach = $"{Texts.Get("Panel.Match.Reach")} {points} {Texts.Get("Panel.Match.Points")}";
        var how = Texts.Get("Panel.Match.GoalHow");
        var rules = MatchRules.Now;
        battleText.Text = Texts.Get(rules.Goal).Replace("1500", points);
        targetPointsText.Text = rules.IsEndless ? "" : rules.IsRanked ? how : reach;
    }

    void HandleOnRoundFinished(RoomPlayer playerWhoWon)
    {
        playerWon = playerWhoWon;
        if (MainUIController.Instance is not { CurrentGameScreen: GameScreen.Battle })
            return;
        var isOwnVictory = playerWhoWon.Actor == Multiplayer.Client.LocalPlayer.Actor;
        var score = LeaderboardController.Instance?.GetCurrentLeaderboard().GetValueOrDefault(playerWhoWon);
        var army = SwarmsController.Instance?.GetSwarmGroupByID(score?.SwarmGroupID ?? 0);
        PresentWinner(playerWhoWon.Nick, isOwnVictory, TellWhyOver(), army);
        Play("StartEndLoading", LogoAnimationState.EndLoading);
        AudioLocator.GetAudio().PlaySound(isOwnVictory ? SoundId.Victory : SoundId.Defeat);
        Cancel(GoToIdle);
        After(SecondsOfRoundEnd, GoToIdle);
    }

    /// <summary>Shows who has won, and why the round is over.</summary>
    /// <param name="isOwnVictory">Whether the player has won.</param>
    internal void PresentWinner(string name, bool isOwnVictory, string why, SwarmGroupController? army)
    {
        battleRoundFinishedTitleText.Text = Texts.Get(
            !MatchRules.Now.IsPaid ? "Panel.Match.TrainingEnd" : isOwnVictory ? "Result.Won" : "Panel.Match.End");
        ribbon.Picture = Pictures.Find(isOwnVictory ? "ribbon/green" : "ribbon/red");
        roundFinishedTitleText.Text = $"{why} {Texts.Get("Panel.Match.Winner")}";
        roundFinishedWinnerText.Text = Helpers.GetPlayerNameWithoutId(name);
        var color = army?.UsedColorId ?? PlayerColors.OwnColorId;
        winner.ShowArmy(army?.HeroId ?? -1, color);
        crowd.Show(color);
    }

    static string TellWhyOver()
    {
        var goal = Balancing.Instance.PointsNeededToWinRound;
        return LeaderboardController.Instance?.GetLeaderScore() >= goal ? Texts.Get("Panel.Match.Reached", goal) : Texts.Get("Panel.Match.TimeUp");
    }
}

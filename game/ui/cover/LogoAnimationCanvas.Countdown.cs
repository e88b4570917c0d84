namespace Skirmora.UI;

// The countdowns to a match and to a respawn.
public sealed partial class LogoAnimationCanvas
{
    int countDownAnimationCounter = 3;

    /// <summary>Raised as soon as the player is in a room, just before the countdown to the match.</summary>
    public static Signal OnMatchCountdownTimerInitialized { get; } = new();
    public static Signal OnMatchCountdownStarted { get; } = new();

    /// <summary>Raised at the end of a countdown. True after a respawn, false at the start of a match.</summary>
    public static Signal<bool> OnMatchCountdownEnded { get; } = new();

    static bool HasRoom => Multiplayer.Client.Room.IsJoined;

    /// <summary>Starts the countdown to a match, ending any that is still running.</summary>
    public void StartLogoAnimationTimer()
    {
        StopLogoAnimationTimer();
        SayGoal();
        Run(PlayTimer());
    }

    /// <summary>Cancels any countdown, so that neither a match nor a respawn follows.</summary>
    public void StopLogoAnimationTimer()
    {
        Stop(nameof(PlayTimer));
        Stop(nameof(PlayCountdownAfterRespawn));
    }

    IEnumerator<Wait> PlayTimer()
    {
        // A guided battle has no visible countdown, and its script creates the army.
        if (!MatchRules.Now.IsWholeRound)
        {
            OnMatchCountdownStarted.Raise();
            yield return Wait.Seconds(3);
            OnMatchCountdownEnded.Raise(false);
            yield break;
        }
        while (!HasRoom)
            yield return Wait.Seconds(0.1f);
        OnMatchCountdownTimerInitialized.Raise();
        yield return Wait.Seconds(1);
        OnMatchCountdownStarted.Raise();
        yield return Wait.FrameEnd;
        while (HasRoom && (UnitCreator.Instance == null || BoidPool.Instance == null))
            yield return Wait.Seconds(0.1f);

        if (HasRoom)
        {
            countDownAnimationCounter = 3;
            Play("StartCountdown", LogoAnimationState.Countdown);
            waitingTimePanel.IsActiveSelf = false;
            yield return Wait.Seconds(3);
        }
        // While the connection is interrupted, the game doesn't know what the others do, or that friends are waiting in another room.
        var patientUntil = Time.Now + Multiplayer.PatienceWithMaster;
        for (var isAnnounced = false; HasRoom;)
        {
            var mustWait = NetworkController.MustWaitForOthers && Time.Now < patientUntil;
            if (isAnnounced && !mustWait)
                break;
            isAnnounced = !mustWait;
            if (isAnnounced)
                AnnounceFight();
            else
                countDownAnimationText.Text = "";
            yield return Wait.Seconds(isAnnounced ? 1 : 0.1f);
        }
        if (NetworkController.Instance is { } network)
            yield return Wait.For(network.Run(network.LookForLatecomers()));
        if (!HasRoom || UnitCreator.Instance is not { } units || SwarmsController.Instance is not { } swarms)
        {
            GoBackToMainScreen();
            yield break;
        }
        units.StartCreatePlayer(instant: true, legionCount: 1);
        MainUIController.Instance?.OpenScreen(GameScreen.Battle);
        swarms.FrezzeSwarms(false);
        Open();
        yield return Wait.Seconds(1);
        FinishCountdown(afterRespawn: false);
    }

    /// <summary>Called by the countdown's animation for each number.</summary>
    public void OnReduceCountDownAnimationText() => countDownAnimationText.Text = Phrase.Of($"{countDownAnimationCounter--}");

    /// <summary>Cancels a match that can't start, and returns to the main screen. Until then, the logo covers the screen.</summary>
    void GoBackToMainScreen()
    {
        ShowAppLogo(0);
        if (NetworkController.Instance is { } network)
            network.Run(network.StopTryToConnectAndGoBackToMainScreen());
    }

    public void StartCountdownAnimationAfterRespawn()
    {
        Stop(nameof(PlayCountdownAfterRespawn));
        Run(PlayCountdownAfterRespawn());
    }

    IEnumerator<Wait> PlayCountdownAfterRespawn()
    {
        if (!TutorialController.IsInTutorial && NetworkController.Instance is { IsConnectionLost: true })
        {
            GoToIdle();
            GUIController.Instance?.ShowLostConnectionUI();
            yield break;
        }
        if (SwarmGroupController.Instance is { } army)
            army.Respawn(isBot: false, forceRespawn: false);
        else
            UnitCreator.Instance?.StartCreatePlayer(instant: true, legionCount: 1);
        yield return Wait.Seconds(0.2f);
        FinishCountdown(afterRespawn: true);
    }

    void FinishCountdown(bool afterRespawn)
    {
        if (!afterRespawn || TimeController.Instance is { IsGameRunning: true })
            OnMatchCountdownEnded.Raise(afterRespawn);
        // The round ended during the countdown. Show the winner, unless that has already happened.
        else if (playerWon != null && CurrentLogoAnimationState != LogoAnimationState.EndLoading)
        {
            HandleOnRoundFinished(playerWon);
            GUIController.Instance?.SetUiToHandleOnRoundFinished();
        }
    }
}

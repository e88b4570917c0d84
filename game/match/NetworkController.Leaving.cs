namespace Skirmora;

// How the player leaves a battle, or stops joining one.
public sealed partial class NetworkController
{
    /// <summary>The scene that is loaded between battles.</summary>
    public const string EmptyScene = "Empty";

    /// <summary>How long the player stays in the room, and on the battlefield, after the end of a round.</summary>
    const float SecondsUntilLeaving = 2.5f, SecondsUntilEmpty = 3;

    /// <summary>Called when the player doesn't want to wait for a battle any longer.</summary>
    public void StopWaiting()
    {
        if (IsComingBack)
            GiveUpReconnect();
        else if (CurrentMatch == MatchState.Prepared && MatchRules.Now.MayLeave)
            GoHome();
    }

    void GoHome()
    {
        StopAll();
        Run(StopTryToConnectAndGoBackToMainScreen());
    }

    /// <summary>Takes the player back to the main screen when something is stuck.</summary>
    public IEnumerator<Wait> StopTryToConnectAndGoBackToMainScreen()
    {
        Log.Debug("StopTryToConnectAndGoBackToMainScreen");
        LogoAnimationCanvas.Instance?.StopLogoAnimationTimer();
        GameController.Instance?.EndMatch();
        GUIController.Instance?.DisablePanels(leaveGame: true);
        yield return Wait.Seconds(0.5f);
        LeaveRoom();
        yield return Wait.Seconds(0.5f);
        LoadEmptyScene();
        yield return Wait.Seconds(0.5f);
        UIFeedbackController.Instance?.CloseAllFeedbackScreens();
        MainUIController.Instance?.OpenScreen(GameScreen.MainScreen);
        yield return Wait.Seconds(0.5f);
        LogoAnimationCanvas.Instance?.HideClouds();
    }

    void HandleOnGameScreenChanged(GameScreen screen)
    {
        if (screen != GameScreen.MainScreen)
            return;
        DisarmMasterClientCheck();
        GameController.Instance?.EndMatch();
        Client.LeaveRoom();
        ConnectToService(force: false);
    }

    protected override void AppPaused()
    {
        Client.LocalPlayer.Properties[InPauseKey] = true;
        if (CurrentMatch == MatchState.Prepared && MatchRules.Now.MayLeave)
            GoHome();
        if (!Room.IsJoined || UseOfflineMode)
            return;
        SwitchMasterClient();
        LeaveRoom();
        AnalyticsController.Instance?.LogEvent("LeaveMatchWithButton");
    }

    protected override void AppResumed()
    {
        Client.LocalPlayer.Properties[InPauseKey] = false;
        ConnectToService(force: false);
        if (!MatchRules.Now.MayLeave || CurrentMatch != MatchState.Running || GameController.Instance is not { } match)
            return;
        match.WasCutOff = true;
        match.CancelGame(forceCancel: true, skipWaitingTime: true);
    }

    void HandleOnPrepareCancelGame()
    {
        SwitchMasterClient();
        LeaveRoom();
        LoadEmptyScene();
    }

    void HandleOnCancelGame(bool forceCancel, bool skipWaitingTime)
    {
        GUIController.Instance?.DisablePanels(leaveGame: true);
        DisarmMasterClientCheck();
        RoomName = "";
        // The player can start the next battle from the result screen, so connect now.
        ConnectToService(force: false);
    }

    void HandleOnRoundFinished(RoomPlayer winner)
    {
        DisarmMasterClientCheck();
        After(SecondsUntilLeaving, LeaveRoom);
        After(SecondsUntilEmpty, LoadEmptyScene);
    }

    /// <summary>Leaves the room, or stops joining it.</summary>
    public void LeaveRoom()
    {
        way?.Stop();
        isStillJoinOrCreateRoom = false;
        Client.LeaveRoom();
    }

    void LoadEmptyScene() => Scenes.Load(EmptyScene);
}

namespace Skirmora.UI;

// Respawning, leaving the battle, and continuing in another one.
public sealed partial class GUIController
{
    /// <summary>Brings the player's army back after its death.</summary>
    public void StartRespawn()
    {
        if (!IsBattleScreen)
            return;
        PanelKilledBy.IsShown = false;
        GameController.Instance?.GameCanceled = false;
        ActionRespawn();
    }

    public void ActionRespawn()
    {
        if (TellIfConnectionIsLost())
            return;
        InputController.Instance?.ActionFreezeCoolDownIsActive = false;
        LogoAnimationCanvas.Instance?.StartCountdownAnimationAfterRespawn();
        OnGamePanelOpenClose.Raise(false);
    }

    [Unused] public void ActionLeaveBattle() => LeaveBattle(loadEmptyScene: true);

    public void LeaveBattle() => LeaveBattle(loadEmptyScene: false);

    void LeaveBattle(bool loadEmptyScene)
    {
        DisablePanels(true);
        SaveController.Instance?.Save();
        Run(Leave(loadEmptyScene));
    }

    static IEnumerator<Wait> Leave(bool loadEmptyScene)
    {
        NetworkController.Instance?.LeaveRoom();
        yield return Wait.FrameEnd;
        MainUIController.Instance?.OpenScreen(GameScreen.MainScreen);
        TimeController.Instance?.StopBattleTimer();
        if (loadEmptyScene)
            Scenes.Load(NetworkController.EmptyScene);
    }

    /// <summary>Continues in a new room. Ends the current match, if any, and gives the player the rewards for it.</summary>
    [Unused]
    public void ActionContinueBattle()
    {
        if (GameController.Instance is { } match)
        {
            match.GameCanceled |= match.CurrentMatch == GameController.MatchState.Running;
            match.EndMatch();
            match.PayMatch();
        }
        MissionController.Instance?.CheckCurrentMission();
        DisablePanels(false);
        LeaderboardController.Instance?.ClearCurrentLeaderboard();
        MainUIController.Instance?.OpenScreen(GameScreen.Waiting);
        NetworkController.Instance?.LeaveAndJoinNewRoom();
        SaveController.Instance?.Save();
    }

    /// <summary>Returns to the battle when the player has decided not to leave it.</summary>
    public void ActionContinueGame()
    {
        // If the army has fallen in the meantime, the player will respawn from the panel that shows who beat the army.
        if (TellIfConnectionIsLost() || PanelDeathVignette.IsShown)
            return;
        DisablePanels(false);
        PanelGameUI?.IsShown = true;
        GuiGame.Instance?.InGameButtonsAvailable = true;
    }

    /// <summary>Opens the treasure room with the result of the match.</summary>
    public void ShowTreasureChamber()
    {
        DisablePanels(true);
        MainUIController.Instance?.OpenScreen(GameScreen.Upgrades, GameScreen.TreasureChamber, true);
    }

    [Unused]
    public void ActionForwardToMapResult()
    {
        DisablePanels(true);
        ActionForwardToMainScreen();
    }

    [Unused] public void ActionForwardToMainScreen() => MainUIController.Instance?.OpenScreen(GameScreen.MainScreen);

    public void ActionForwardToHeroScreen()
    {
        CutsceneController.Instance?.ShowCutscene(GameScreen.Hero);
        After(2, OpenHeroScreenDelayed);
    }

    void OpenHeroScreenDelayed() => MainUIController.Instance?.OpenScreen(GameScreen.Hero, true);

    void OpenForgeScreenDelayed() => MainUIController.Instance?.OpenScreen(GameScreen.Forge, true);

    [Unused] public void OnRestartClick() => GameController.Instance?.RestartGame();
}

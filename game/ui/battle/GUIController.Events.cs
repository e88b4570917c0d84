namespace Skirmora.UI;

// Reactions to events of the match.
public sealed partial class GUIController
{
    const float SecondsToSeeTheEnd = 3, SecondsUntilResult = 2;

    Action TellCriticalHit => field ??= ShowCriticalHitText;
    Action OfferFaces => field ??= ShowEmojiReaction;

    protected override void Activated()
    {
        Instance = this;
        Hear(SwarmGroupController.OnFocusOnDeathPosition, HandleOnFocusOnDeathPosition);
        Hear(SwarmGroupController.OnPlayerKilled, HandleOnPlayerKilled);
        Hear(SwarmsController.OnPlayerSwarmHitCritical, HandleOnPlayerSwarmHitCritical);
        Hear(LeaderboardController.OnRoundFinished, HandleOnRoundFinished);
        Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);
        Hear(NetworkController.OnPrepareToConnectToRoom, HandleOnPrepareToConnectToRoom);
        Hear(GameController.OnCancelGame, HandleOnCancelGame);
        Hear(CutsceneController.OnCutsceneAborted, HandleOnCutsceneAborted);
        Hear(LiveMissionController.OnLiveMissionFinished, HandleOnLiveMissionFinished);
        Hear(MainUIController.OnPotionWheelVisibilityChanged, HandleOnPotionWheelVisibilityChanged);
    }

    protected override void Deactivated()
    {
        Instance = null;
    }

    void HandleOnFocusOnDeathPosition(bool focusOn)
    {
        if (focusOn)
            ShowDeathVignette();
    }

    void HandleOnPlayerKilled(int victimId, int killerId, bool wasPlayer, SwarmController.HitByType hitBy)
    {
        if (victimId == Multiplayer.Client.LocalPlayer.Actor)
            PanelGameUI?.IsShown = false;
    }

    void HandleOnPlayerSwarmHitCritical(float delay)
    {
        if (!playerKilled)
            Reschedule(TellCriticalHit, delay);
        playerKilled = false;
    }

    void HandleOnRoundFinished(RoomPlayer winner)
    {
        // There are no more respawns, and the winner is about to be shown in this panel's place.
        PanelKilledBy.IsShown = false;
        After(SecondsToSeeTheEnd, DisablePanelsAfterLeaveGame);
        After(SecondsToSeeTheEnd, SetUiToHandleOnRoundFinished);
    }

    /// <summary>Closes the battle's controls after a round, and then opens the result.</summary>
    public void SetUiToHandleOnRoundFinished()
    {
        if (!IsBattleScreen)
            return;
        controls.Close();
        if (!MatchRules.Now.IsPaid)
            Reschedule(LeaveBattle, SecondsUntilResult);
        Reschedule(ShowTreasureChamber, SecondsUntilResult);
    }

    void HandleOnMatchCountdownEnded(bool afterRespawn)
    {
        if (afterRespawn)
            StartGameUI(true);
        else if (!MatchRules.Now.IsWholeRound)
            return;
        else
            PanelGameUI?.InitButtons();
        if (SwarmGroupController.Instance is { } army && army.IsAlive())
            army.GetSwarms()[0].Display.Introduce();
        OnShowInGameUI.Raise(true);
    }

    void HandleOnPrepareToConnectToRoom()
    {
        // Drops everything left from the last match. Loading the new map also removes the old controls.
        CancelAll();
        DisablePanels(true);
        lastBattle = SwarmsController.Instance;
        ShowGameUI(true);
    }

    void HandleOnCancelGame(bool forceCancel, bool isSkipWaitingTime)
    {
        // Close windows that only made sense during the battle. The one about a lost connection may still be open if the computer was asleep when the
        // battle ended.
        UIFeedbackController.Instance?.CloseAllFeedbackScreens();
        Action next = MatchRules.Now.IsPaid ? ShowTreasureChamber : LeaveBattle;
        if (!isSkipWaitingTime)
            Reschedule(next, SecondsUntilResult);
        else
        {
            Cancel(next);
            next();
        }
    }

    void HandleOnPotionWheelVisibilityChanged(bool isOpen)
    {
        if (isOpen)
            HideEmojiReaction();
    }

    void HandleOnCutsceneAborted(GameScreen screen)
    {
        if (screen == GameScreen.Forge)
            OpenForgeScreenDelayed();
        else if (screen == GameScreen.Hero)
        {
            Cancel(OpenHeroScreenDelayed);
            OpenHeroScreenDelayed();
        }
    }

    void HandleOnLiveMissionFinished(string winnerName, int winnerId) => After(3, OfferFaces);

    void Reschedule(Action method, float seconds)
    {
        Cancel(method);
        After(seconds, method);
    }
}

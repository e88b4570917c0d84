namespace Skirmora;

// The state that is also kept on the server, for the player's other machines.
public sealed partial class SaveController : IFrame
{
    const string CloudSaveKey = "CloudSave", DecidedKey = "DecidedCloudSave";

    /// <summary>Means that the player hasn't decided yet since this install became a different player.</summary>
    const string Undecided = "none";

    /// <summary>Whether the player wants the same state on all machines.</summary>
    public static bool IsCloudSaveEnabled => Settings.Int(CloudSaveKey) == 1;

    /// <summary>A state from another machine that is waiting for the player's decision.</summary>
    public SaveGame? OfferedSaveGame { get; private set; }

    /// <summary>The play time of the state that the player has refused: only the next start offers it again.</summary>
    long refusedPlayTime;

    /// <summary>How long the player has played on all machines, in ticks of 100 ns.</summary>
    long playedTime;

    /// <summary>Counts the play time. A game behind other windows isn't being played, and changing the clock doesn't make a state newer.</summary>
    void IFrame.Frame()
    {
        if (Desk.IsInFront)
            playedTime += (long)(Time.Delta * TimeSpan.TicksPerSecond);
    }

    public void EnableCloudSave(bool active)
    {
        Settings.SetInt(CloudSaveKey, active ? 1 : 0);
        SyncCloudSave();
    }

    /// <summary>Checks at once what the server has, and sends this state if it is newer.</summary>
    public void SyncCloudSave()
    {
        (refusedPlayTime, OfferedSaveGame) = (0, null);
        CloudSave.Instance?.RequestSaveGame();
        Save();
    }

    /// <summary>The other player's state is offered, whichever was played longer, and however often the program restarts first.</summary>
    public static void BecomeAnother()
    {
        Settings.SetText(DecidedKey, Undecided);
        CloudStates.Forget();
    }

    /// <summary>Called when the server has no state to decide about.</summary>
    public static void ForgetDecision() => Settings.Delete(DecidedKey);

    /// <summary>Lets the player decide about a state on the main screen, replacing any earlier offer; null if there is nothing to decide.</summary>
    public void LoadCloudSave(SaveGame? saveGame)
    {
        if ((saveGame?.Name, saveGame?.PlayedTime) == (OfferedSaveGame?.Name, OfferedSaveGame?.PlayedTime))
            return;
        OfferedSaveGame = saveGame;
        if (UIFeedbackController.Instance?.Find<UIOverrideSaveFeedback>() is { IsOn: true } question)
            question.ActionClose();
    }

    /// <summary>Whether the state has more play time than this machine's, or comes from another machine. Without names, nothing else is known.</summary>
    public bool IsOther(SaveGame saveGame) => IsNewFromElsewhere(saveGame) || saveGame.PlayedTime > Math.Max(playedTime, refusedPlayTime);

    /// <summary>Whether it contains something that this state lacks, whichever was played longer, and the player hasn't decided about it yet.</summary>
    static bool IsNewFromElsewhere(SaveGame saveGame) => Settings.Text(DecidedKey) is var decided
        && (decided == Undecided || (saveGame.Install != "" && saveGame.Install != GameState.Instance?.DeviceId && decided != $"{saveGame.PlayedTime}"));

    void OfferCloudSave()
    {
        if (OfferedSaveGame == null || CloudSave.Instance is { IsAboutToLook: true } || TutorialController.IsInTutorial
            || MainUIController.Instance is not { IsMainScreenFree: true })
            return;
        AppStartPanelsController.Instance?.OnlyGiftFollows = true;
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.OverrideWithCloudSave, OfferedSaveGame);
    }

    /// <summary>Loads a state that contains everything this machine has.</summary>
    public void GoOnWith(SaveGame saveGame)
    {
        OfferedSaveGame = saveGame;
        OverrideLocalSaveWithCloud(true);
        // Other screens may show outdated things. Joining a battle continues.
        if (GameController.Instance is not { CurrentMatch: GameController.MatchState.None }
            || MainUIController.Instance is not { CurrentGameScreen: not (GameScreen.Loading or GameScreen.MainScreen) } menu)
            return;
        UIFeedbackController.Instance?.CloseAllFeedbackScreens();
        menu.OpenScreen(GameScreen.MainScreen);
    }

    /// <summary>Continues with the state from the other machine, or with this one. If that isn't decided for good, the next start asks again.</summary>
    public void OverrideLocalSaveWithCloud(bool doOverride)
    {
        if (OfferedSaveGame is not { } offered)
            return;
        OfferedSaveGame = null;
        Settings.SetText(DecidedKey, $"{offered.PlayedTime}");
        if (doOverride)
            Take(offered);
        else
            Refuse(offered);
    }

    void Refuse(SaveGame offered)
    {
        refusedPlayTime = offered.PlayedTime;
        // The chosen state counts as the newer one everywhere.
        if (CloudSave.Outgrow(offered))
            playedTime = Math.Max(playedTime, offered.PlayedTime + 1);
        Save();
    }

    void Take(SaveGame offered)
    {
        Save();
        var own = CurrentSaveGame;
        if (LoadSave(offered, isOverride: true, isRefresh: false))
        {
            CloudSave.Outgrow(offered);
            Save();
            CloudSave.Instance?.Take(offered);
            return;
        }
        Log.Error("The saved game from the server can't be used. The player goes on with the own one.");
        LoadSave(own, isOverride: true, isRefresh: false);
        CloudSave.Instance?.Leave(offered);
        Save();
    }
}

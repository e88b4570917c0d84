namespace Skirmora;

// The state that lies on the server, too, and comes along to other machines.
public sealed partial class SaveController : IFrame
{
    const string CloudSaveKey = "CloudSave", DecidedKey = "DecidedCloudSave";

    /// <summary>Stands for a decision that the player hasn't made yet, since this install has become another player.</summary>
    const string Undecided = "none";

    /// <summary>The player wants the same state on all machines.</summary>
    public static bool IsCloudSaveEnabled => Settings.Int(CloudSaveKey) == 1;

    /// <summary>A state from another machine, which waits for the player's decision.</summary>
    public SaveGame? OfferedSaveGame { get; private set; }

    /// <summary>The play time of the state that the player has refused: only the next start offers it again.</summary>
    long refusedPlayTime;

    /// <summary>How long the player has played, on whichever machine it was, in ticks of 100 ns.</summary>
    long playedTime;

    /// <summary>A game that lies open behind other windows isn't played, and no clock that is set makes a state newer.</summary>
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

    /// <summary>Looks at once what the server has, and brings it this state if that is the newer one.</summary>
    public void SyncCloudSave()
    {
        (refusedPlayTime, OfferedSaveGame) = (0, null);
        CloudSave.Instance?.RequestSaveGame();
        Save();
    }

    /// <summary>What the other player has is offered, whichever was played longer and however often the program ends before.</summary>
    public static void BecomeAnother()
    {
        Settings.SetText(DecidedKey, Undecided);
        CloudStates.Forget();
    }

    /// <summary>The server has no state to decide about.</summary>
    public static void ForgetDecision() => Settings.Delete(DecidedKey);

    /// <summary>Lets the player decide about a state on the main screen, instead of the one that was offered before; null if there is nothing to decide.</summary>
    public void LoadCloudSave(SaveGame? saveGame)
    {
        if ((saveGame?.Name, saveGame?.PlayedTime) == (OfferedSaveGame?.Name, OfferedSaveGame?.PlayedTime))
            return;
        OfferedSaveGame = saveGame;
        if (UIFeedbackController.Instance?.Find<UIOverrideSaveFeedback>() is { IsOn: true } question)
            question.ActionClose();
    }

    /// <summary>The state has more play time than this machine's, or another machine has brought it. That is all that shows without names.</summary>
    public bool IsOther(SaveGame saveGame) => IsNewFromElsewhere(saveGame) || saveGame.PlayedTime > Math.Max(playedTime, refusedPlayTime);

    /// <summary>It holds what this state lacks, whichever was played longer, until the player has decided about it.</summary>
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

    /// <summary>Takes a state in which nothing of this machine's is missing.</summary>
    public void GoOnWith(SaveGame saveGame)
    {
        OfferedSaveGame = saveGame;
        OverrideLocalSaveWithCloud(true);
        // Other screens may show what is gone. A way into a battle goes on.
        if (GameController.Instance is not { CurrentMatch: GameController.MatchState.None }
            || MainUIController.Instance is not { CurrentGameScreen: not (GameScreen.Loading or GameScreen.MainScreen) } menu)
            return;
        UIFeedbackController.Instance?.CloseAllFeedbackScreens();
        menu.OpenScreen(GameScreen.MainScreen);
    }

    /// <summary>Goes on with the state from the other machine, or with this one. Where that isn't the last word for good, the next start asks again.</summary>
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
        // The state that was chosen counts as the newer one everywhere.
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

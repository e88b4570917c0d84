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
    public static void BecomeAnother() => Settings.SetText(DecidedKey, Undecided);

    /// <summary>The server has no state to decide about.</summary>
    public static void ForgetDecision() => Settings.Delete(DecidedKey);

    /// <summary>Offers the player a state with more play time than this machine's, or what another machine has brought, on the main screen.</summary>
    public void LoadCloudSave(SaveGame saveGame)
    {
        if (IsNewFromElsewhere(saveGame) || saveGame.PlayedTime > Math.Max(playedTime, refusedPlayTime))
            OfferedSaveGame = saveGame;
    }

    /// <summary>It holds what this state lacks, whichever was played longer, until the player has decided about it.</summary>
    static bool IsNewFromElsewhere(SaveGame saveGame) => Settings.Text(DecidedKey) is var decided
        && (decided == Undecided || (saveGame.Install != "" && saveGame.Install != GameState.Instance?.DeviceId && decided != $"{saveGame.PlayedTime}"));

    void OfferCloudSave()
    {
        if (OfferedSaveGame == null || TutorialController.IsInTutorial || MainUIController.Instance is not { IsMainScreenFree: true })
            return;
        AppStartPanelsController.Instance?.OnlyGiftFollows = true;
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.OverrideWithCloudSave, OfferedSaveGame);
    }

    /// <summary>Takes the state from the other machine, or forgets it until the next start.</summary>
    public void OverrideLocalSaveWithCloud(bool doOverride)
    {
        var offered = OfferedSaveGame;
        OfferedSaveGame = null;
        if (!doOverride || offered == null)
        {
            refusedPlayTime = offered?.PlayedTime ?? refusedPlayTime;
            Settings.SetText(DecidedKey, $"{refusedPlayTime}");
            return;
        }
        Save();
        var own = CurrentSaveGame;
        if (!LoadSave(offered, isOverride: true, isRefresh: false))
        {
            Log.Error("The saved game from the server can't be used. The player goes on with the own one.");
            LoadSave(own, isOverride: true, isRefresh: false);
        }
        Settings.SetText(DecidedKey, $"{offered.PlayedTime}");
        Save();
    }
}

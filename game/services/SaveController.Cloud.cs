namespace Skirmora;

// The state that lies on the server, too, and comes along to other machines.
public sealed partial class SaveController
{
    const string CloudSaveKey = "CloudSave";

    /// <summary>The player wants the same state on all machines.</summary>
    public static bool IsCloudSaveEnabled => Settings.Int(CloudSaveKey) == 1;

    /// <summary>A state from another machine, which waits for the player's decision.</summary>
    public SaveGame? OfferedSaveGame { get; private set; }

    /// <summary>The play time of the state that the player has refused: only the next start offers it again.</summary>
    long refusedPlayTime;

    /// <summary>How long the player has played, on whichever machine it was.</summary>
    long PlayedTime => ticksTimePlayedInSaveGame + (Time.Utc - timeWhenSaveGameWasLoaded).Ticks;

    public void EnableCloudSave(bool active)
    {
        Settings.SetInt(CloudSaveKey, active ? 1 : 0);
        SyncCloudSave();
    }

    /// <summary>Looks at once what the server has, and brings it this state if that is the newer one.</summary>
    public void SyncCloudSave()
    {
        refusedPlayTime = 0;
        CloudSave.Instance?.RequestSaveGame();
        Save();
    }

    /// <summary>Offers the player a state with more play time than this machine's, on the main screen.</summary>
    public void LoadCloudSave(SaveGame saveGame, bool evenIfOlder = false)
    {
        if (evenIfOlder || saveGame.PlayedTime > Math.Max(PlayedTime, refusedPlayTime))
            OfferedSaveGame = saveGame;
    }

    void OfferCloudSave()
    {
        if (OfferedSaveGame != null && !TutorialController.IsInTutorial && MainUIController.Instance is { IsMainScreenFree: true })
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
            return;
        }
        Save();
        var own = CurrentSaveGame;
        if (!LoadSave(offered, isOverride: true, isRefresh: false))
        {
            Log.Error("The saved game from the server can't be used. The player goes on with the own one.");
            LoadSave(own, isOverride: true, isRefresh: false);
        }
        Save();
    }
}

namespace Skirmora;

// The copy of the state on the server, for the player's other machines.
public sealed partial class SaveController : IFrame
{
    const string CloudSaveKey = "CloudSave", DecidedKey = "DecidedCloudSave";

    /// <summary>Stored in place of a decision if this install now belongs to a different player, who hasn't chosen a state yet.</summary>
    const string Undecided = "none";

    /// <summary>
    /// Whether the player's server keeps the state for all of their machines. Players allow that for each server, because whoever runs it could
    /// change what they own. No other server gets the state, or gives one.
    /// </summary>
    public static bool IsCloudSaveEnabled => Array.Exists(Servers.KeysHere(CloudSaveKey), static key => Settings.Int(key) == 1);

    /// <summary>Whether the player has ever been asked about that on this server, or has decided it in the settings.</summary>
    public static bool IsCloudSaveDecided => Array.Exists(Servers.KeysHere(CloudSaveKey), Settings.Has);

    /// <summary>
    /// The play time of the last state on this server that the player has decided about, or <see cref="Undecided"/>; empty if there was none.
    /// </summary>
    static string Decided
    {
        get => Servers.KeysHere(DecidedKey).Select(static key => Settings.Text(key)).FirstOrDefault(static decided => decided != "", "");
        set
        {
            foreach (var key in Servers.KeysHere(DecidedKey))
                Settings.SetText(key, value);
        }
    }

    /// <summary>A state from another machine that is waiting for the player's decision.</summary>
    public SaveGame? OfferedSaveGame { get; private set; }

    /// <summary>The play time of the state that the player has refused. It isn't offered again before the next start.</summary>
    long refusedPlayTime;

    /// <summary>The total play time on all machines, in ticks of 100 ns.</summary>
    long playedTime;

    /// <summary>Counts the play time, but only while the game is in the foreground. It doesn't use the clock, which the player could change.</summary>
    void IFrame.Frame()
    {
        if (Desk.IsInFront)
            playedTime += (long)(Time.Delta * TimeSpan.TicksPerSecond);
    }

    public void EnableCloudSave(bool active)
    {
        foreach (var key in Servers.KeysHere(CloudSaveKey))
            Settings.SetInt(key, active ? 1 : 0);
        SyncCloudSave();
    }

    /// <summary>Earlier versions didn't ask for each server. What the player decided was meant for the one where they were registered.</summary>
    static void KeepDecisionsAtHome()
    {
        var home = ServerCommunicationController.SavedHome;
        foreach (var key in (string[])[CloudSaveKey, DecidedKey, FacebookController.LoginKey])
            Settings.Rename(key, Servers.KeyAt(home, key));
    }

    /// <summary>Requests the server's state at once, and sends this machine's if it is newer.</summary>
    public void SyncCloudSave()
    {
        (refusedPlayTime, OfferedSaveGame) = (0, null);
        CloudSave.Instance?.RequestSaveGame();
        Save();
    }

    /// <summary>
    /// Called when this install switches to a different player. That player's state will be offered, whatever its play time, even after a restart.
    /// </summary>
    public static void BecomeAnother()
    {
        Decided = Undecided;
        CloudStates.Forget();
    }

    /// <summary>Called when there is no state on the server, so the player has nothing to decide.</summary>
    public static void ForgetDecision() => Decided = "";

    /// <summary>Offers the player this saved game on the main screen, replacing any earlier offer; null withdraws the offer.</summary>
    public void LoadCloudSave(SaveGame? saveGame)
    {
        if ((saveGame?.Name, saveGame?.PlayedTime) == (OfferedSaveGame?.Name, OfferedSaveGame?.PlayedTime))
            return;
        OfferedSaveGame = saveGame;
        if (UIFeedbackController.Instance?.Find<UIOverrideSaveFeedback>() is { IsOn: true } question)
            question.ActionClose();
    }

    /// <summary>
    /// Whether the state has more play time than this machine's, or comes from another machine. Used when names can't tell how the two are related.
    /// </summary>
    public bool IsOther(SaveGame saveGame) => IsNewFromElsewhere(saveGame) || saveGame.PlayedTime > Math.Max(playedTime, refusedPlayTime);

    /// <summary>Whether the state comes from another machine or player, and the player hasn't decided about it yet.</summary>
    static bool IsNewFromElsewhere(SaveGame saveGame) => Decided is var decided
        && (decided == Undecided || (saveGame.Install != "" && saveGame.Install != GameState.Instance?.DeviceId && decided != $"{saveGame.PlayedTime}"));

    void OfferCloudSave()
    {
        if (OfferedSaveGame == null || CloudSave.Instance is { IsAboutToLook: true } || TutorialController.IsInTutorial
            || MainUIController.Instance is not { IsMainScreenFree: true })
            return;
        AppStartPanelsController.Instance?.OnlyGiftFollows = true;
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.OverrideWithCloudSave, OfferedSaveGame);
    }

    /// <summary>Loads a newer state that contains everything on this machine, so the player doesn't need to be asked.</summary>
    public void GoOnWith(SaveGame saveGame)
    {
        OfferedSaveGame = saveGame;
        OverrideLocalSaveWithCloud(true);
        // Return to the main screen, because other screens may show outdated data. But don't interrupt players who are joining a battle.
        if (GameController.Instance is not { CurrentMatch: GameController.MatchState.None }
            || MainUIController.Instance is not { CurrentGameScreen: not (GameScreen.Loading or GameScreen.MainScreen) } menu)
            return;
        UIFeedbackController.Instance?.CloseAllFeedbackScreens();
        menu.OpenScreen(GameScreen.MainScreen);
    }

    /// <summary>Continues with the offered state or with this machine's, as the player has decided.</summary>
    public void OverrideLocalSaveWithCloud(bool doOverride)
    {
        if (OfferedSaveGame is not { } offered)
            return;
        OfferedSaveGame = null;
        Decided = $"{offered.PlayedTime}";
        if (doOverride)
            Take(offered);
        else
            Refuse(offered);
    }

    void Refuse(SaveGame offered)
    {
        refusedPlayTime = offered.PlayedTime;
        CloudSave.TakeGifts(from: offered, offered);
        // Makes this machine's state the newer one for all machines.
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
            MainUIController.SkipCelebration();
            var hasMore = CloudSave.TakeGifts(from: own, offered);
            CloudSave.Outgrow(offered);
            Save();
            CloudSave.Instance?.Take(offered, hasMore);
            return;
        }
        Log.Error("The saved game from the server can't be used. The player goes on with the own one.");
        LoadSave(own, isOverride: false, isRefresh: false);
        CloudSave.Instance?.Leave(offered);
        Save();
    }
}

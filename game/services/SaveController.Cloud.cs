namespace Skirmora;

// The copy of the state on the server, for the player's other machines.
public sealed partial class SaveController : IFrame
{
    const string CloudSaveKey = "CloudSave";

    /// <summary>
    /// Whether the player's server keeps the state for all of their machines. Players allow that for each server, because whoever runs it could
    /// change what they own. No other server gets the state, or gives one.
    /// </summary>
    public static bool IsCloudSaveEnabled => Array.Exists(Servers.KeysHere(CloudSaveKey), static key => Settings.Int(key) == 1);

    /// <summary>Whether the player has ever been asked about that on this server, or has decided it in the settings.</summary>
    public static bool IsCloudSaveDecided => Array.Exists(Servers.KeysHere(CloudSaveKey), Settings.Has);

    readonly CloudStates names = new();

    /// <summary>A state from another machine that is waiting for the player's decision.</summary>
    public SaveGame? OfferedSaveGame { get; private set; }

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

    /// <summary>Requests the server's state at once, and sends this machine's if it is newer.</summary>
    public void SyncCloudSave()
    {
        OfferedSaveGame = null;
        CloudSave.Instance?.RequestSaveGame();
        Save();
    }

    /// <summary>Offers the player this saved game on the main screen, replacing any earlier offer; null withdraws the offer.</summary>
    public void LoadCloudSave(SaveGame? saveGame)
    {
        if (saveGame?.Lineage.Name == OfferedSaveGame?.Lineage.Name)
            return;
        OfferedSaveGame = saveGame;
        if (UIFeedbackController.Instance?.Find<UIOverrideSaveFeedback>() is { IsOn: true } question)
            question.ActionClose();
    }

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
        if (doOverride)
            Take(offered);
        else
            Keep(offered, isChoice: true);
    }

    /// <summary>Continues with this machine's state and the gifts of the other one.</summary>
    /// <param name="isChoice">Whether the player has chosen so.</param>
    public void Keep(SaveGame other, bool isChoice)
    {
        Save();
        TakeGifts(from: other, to: CurrentSaveGame);
        CloudStates.Keep(CurrentSaveGame, other, isChoice);
        playedTime = Math.Max(playedTime, other.PlayedTime);
        Save();
    }

    /// <summary>Adds the gifts of a state that is given up, unless the two belong to different players. False if there are none.</summary>
    static bool TakeGifts(SaveGame from, SaveGame to) =>
        from.Lineage.IsRelatedTo(to.Lineage) && OfferController.Instance is { } gifts && gifts.TakeGiftsOf(from);

    void Take(SaveGame offered)
    {
        Save();
        var own = CurrentSaveGame;
        if (LoadSave(offered, isOverride: true, isRefresh: false))
        {
            MainUIController.SkipCelebration();
            names.Take(own, offered, hasMore: TakeGifts(from: own, to: offered));
            Save();
            return;
        }
        Log.Error("The saved game from the server can't be used. The player goes on with the own one.");
        LoadSave(own, isOverride: false, isRefresh: false);
        CloudSave.Instance?.Leave(offered);
        Save();
    }
}

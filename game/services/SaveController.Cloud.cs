using System.Security.Cryptography;

namespace Skirmora;

// The copy of the state on the server, for the player's other machines.
public sealed partial class SaveController : IFrame
{
    const string CloudSaveKey = "CloudSave", StateKey = "SavedGame";

    const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    /// <summary>
    /// New whenever the program starts. If the machine's files were copied or restored, what is won from then on can't get the same names again.
    /// </summary>
    readonly string run = RandomNumberGenerator.GetString(Letters, 8);

    int changes;

    string NextName => $"{run}-{changes + 1}";

    /// <summary>The total play time on all machines, in ticks of 100 ns.</summary>
    long playedTime;

    /// <summary>
    /// Whether the player's server keeps the state for all of their machines. Players allow that for each server, because whoever runs it could
    /// change what they own. No other server gets the state, or gives one.
    /// </summary>
    public static bool IsCloudSaveEnabled => Array.Exists(Servers.KeysHere(CloudSaveKey), static key => Settings.Int(key) == 1);

    /// <summary>Whether the player has ever been asked about that on this server, or has decided it in the settings.</summary>
    public static bool IsCloudSaveDecided => Array.Exists(Servers.KeysHere(CloudSaveKey), Settings.Has);

    /// <summary>The state of the last save, even if that was before the program started.</summary>
    public SaveGame CurrentSaveGame { get => field ??= SaveGame.ReadOwn(Settings.Text(StateKey)) ?? new(); private set; }

    /// <summary>A state from another machine that is waiting for the player's decision.</summary>
    public SaveGame? OfferedSaveGame { get; private set; }

    /// <summary>Whether the player has to decide before the game looks for a battle. What they win there would be lost with one of the answers.</summary>
    public bool MustChoose => OfferedSaveGame != null && !TutorialController.IsInTutorial;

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

    /// <summary>
    /// Gives the current state, which has grown from the last one, a new name if anything has changed. It is stored whole, so that the next version can tell
    /// what the player has won since then, even if it counts more than this one.
    /// </summary>
    void NameState(SaveGame last)
    {
        var state = CurrentSaveGame;
        (state.Lineage, state.Root) = (last.Lineage, last.Root);
        if (last.Lineage.Name == "" || !state.IsSameAs(last))
        {
            state.Lineage = last.Lineage.Add(NextName);
            changes++;
        }
        // What changes while another version's state is loaded isn't the player's doing, except for a battle in which the game died.
        if (state.Root == "" || (state.Version == last.Version || GameController.Instance is { IsUnpaid: true }) && state.HasProgressSince(last))
            state.Root = state.Lineage.Name;
        Settings.SetText(StateKey, state.Write());
    }

    /// <summary>Continues with the server's state or with this machine's, whichever contains the other. If neither does, the player has to decide.</summary>
    public void Meet(SaveGame other)
    {
        // If each contains the other, they only differ in gifts and settings, and the server's are the latest.
        var isTaken = other.Contains(CurrentSaveGame);
        var mustAsk = TutorialController.IsInTutorial || !isTaken && !CurrentSaveGame.Contains(other);
        LoadCloudSave(mustAsk ? other : null);
        if (mustAsk)
            return;
        Settle(other, isTaken);
        // Return to the main screen, because other screens may show outdated data. But don't interrupt players who are joining a battle.
        if (!isTaken || GameController.Instance is not { CurrentMatch: GameController.MatchState.None }
            || MainUIController.Instance is not { CurrentGameScreen: not (GameScreen.Loading or GameScreen.MainScreen) } menu)
            return;
        UIFeedbackController.Instance?.CloseAllFeedbackScreens();
        menu.OpenScreen(GameScreen.MainScreen);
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
        // Right after the start, the player's other machine may still be running. It sends its last state when this one connects.
        var isConnecting = TimeController.MayServerTell && NetworkController.Line is not (Line.Online or Line.Alone);
        if (OfferedSaveGame != null && !isConnecting && CloudSave.Instance is not { IsAboutToLook: true } && MainUIController.Instance is { IsMainScreenFree: true })
            AskWhichToKeep();
    }

    /// <summary>Asks the player which saved game to continue with. Returns false if there is nothing to choose.</summary>
    public bool AskWhichToKeep()
    {
        if (!MustChoose)
            return false;
        AppStartPanelsController.Instance?.OnlyGiftFollows = true;
        return UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.OverrideWithCloudSave, OfferedSaveGame) == true;
    }

    /// <summary>Continues with the offered state or with this machine's, as the player has decided.</summary>
    public void OverrideLocalSaveWithCloud(bool doOverride)
    {
        if (OfferedSaveGame is not { } offered)
            return;
        OfferedSaveGame = null;
        Settle(offered, doOverride);
    }

    /// <summary>Continues with the server's state or with this machine's, which then counts as both, and gets the gifts of both.</summary>
    void Settle(SaveGame other, bool isTaken)
    {
        Save();
        var own = CurrentSaveGame;
        if (isTaken && !Take(other))
        {
            LoadSave(own, isOverride: false);
            Save();
            return;
        }
        var (kept, left) = isTaken ? (other, own) : (own, other);
        // The states of different players have no names in common.
        if (own.Lineage.IsRelatedTo(other.Lineage))
        {
            OfferController.Instance?.TakeGiftsOf(left);
            if (kept.Contains(left))
                UpdateServers(kept.Lineage, left);
        }
        CurrentSaveGame = kept;
        // A state that has only grown from this one keeps its name, because nothing is new.
        if (!isTaken || !other.Lineage.Contains(own.Lineage.Name))
            CurrentSaveGame.Lineage = own.Lineage.Include(other.Lineage);
        Save();
    }

    /// <summary>Adds what the player has done on servers in a state that they leave without giving up anything, such as an application for a team.</summary>
    void UpdateServers(Lineage kept, SaveGame left)
    {
        servers.Update(kept, left);
        foreach (var part in Parts.Where(static part => part.IsOfServer))
            Try(part.Section, "loaded", () => part.Load(servers.Here.GetValueOrDefault(part.Section)));
    }

    bool Take(SaveGame other)
    {
        if (LoadSave(other, isOverride: true))
        {
            MainUIController.SkipCelebration();
            return true;
        }
        Log.Error("The saved game from the server can't be used. The player goes on with the own one.");
        CloudSave.Instance?.Leave();
        return false;
    }
}

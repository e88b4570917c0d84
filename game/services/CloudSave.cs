using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Keeps the player's state on the server, where it only replaces one that it grew from: see <see cref="CloudStates"/>. So no machine undoes the
/// player's progress on another one. On a server that knows no names, the state with more play time counts.
/// </summary>
public sealed class CloudSave : Component
{
    /// <summary>Anything that the player wins, receives or spends is sent at once, everything else after a minute.</summary>
    const float SecondsBetweenWins = 1, SecondsBetweenSaves = 60;

    /// <summary>The pause after a lost answer.</summary>
    const float SecondsBetweenTries = 15;

    /// <summary>How long the player's other machine, which goes offline when this one connects, has to send its last state.</summary>
    const float SecondsForOthers = 2;

    /// <summary>The longest that the program waits for the server's state before it loads its own.</summary>
    const float PatienceAtStart = 2;

    /// <summary>The longest that the program waits for its last save.</summary>
    static readonly TimeSpan PatienceAtEnd = TimeSpan.FromSeconds(2);

    /// <summary>The request for the server's state at the start of the program.</summary>
    WebRequest? firstLook;

    /// <summary>The name of the state that the server had when it was last asked; empty if there was none, or the server knows no names.</summary>
    string seen = "";

    /// <summary>The server, and the player there, that the state belongs to.</summary>
    string owner = "";

    /// <summary>The play time of that state.</summary>
    long lastLoadedPlayTime;

    /// <summary>The name of a state that this version of the game can't use. It stays on the server for those that can.</summary>
    string unusable = "";

    /// <summary>Whether it is known what the server has.</summary>
    bool isSaveGameFetched;

    double nextWinAt, nextSaveAt;

    /// <summary>Raised when the server has accepted a state from this machine.</summary>
    public static Signal OnTaken { get; } = new();

    public static CloudSave? Instance { get => field.OrNone(); private set; }

    static ServerCommunicationController? Server => ServerCommunicationController.Instance is { IsRegisteredOnServer: true } server ? server : null;

    static SaveController Saves => SaveController.Instance!;

    static bool IsInBattle => GameController.Instance is { CurrentMatch: GameController.MatchState.Running };

    /// <summary>Whether the game is about to ask what the server has.</summary>
    public bool IsAboutToLook => IsPending(RequestSaveGame);

    /// <summary>Whether the state from another machine may soon replace this one.</summary>
    public static bool MayReplaceState =>
        SaveController.IsCloudSaveEnabled && Server != null && Instance is { isSaveGameFetched: false } || SaveController.Instance is { OfferedSaveGame: not null };

    /// <summary>Whether the server has everything that the player had at the last save, or isn't supposed to.</summary>
    public static bool IsUpToDate => !SaveController.IsCloudSaveEnabled || !CloudStates.Remembered.AreBehind(Saves.CurrentSaveGame, Owner(ServerCommunicationController.Server));

    /// <summary>Whether the program has just started, and is still waiting for the server's state.</summary>
    public bool IsAwaited => firstLook is { IsOver: false };

    bool MaySave => SaveController.IsCloudSaveEnabled && Saves is { CurrentSaveGame.Sections.Count: > 0, OfferedSaveGame: null }
        && (seen != "" ? seen != unusable : isSaveGameFetched && Saves.CurrentSaveGame.PlayedTime >= lastLoadedPlayTime);

    /// <summary>The player on a server.</summary>
    static string Owner(Uri? server) => $"{server?.Authority} {GameState.Instance?.UserIdFromServer}";

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(ServerCommunicationController.OnServerReached, HandleOnServerReached);
        Hear(ServerCommunicationController.OnPlayerRegistered, _ => RequestSaveGame());
        Hear(Multiplayer.OnConnected, LookAgain);
    }

    /// <summary>Asks this early so that nothing is done to a state that is about to be replaced by another machine's.</summary>
    protected override void Started()
    {
        if (SaveController.IsCloudSaveEnabled)
            firstLook = ServerCommunicationController.Instance?.AskEarly("save", PatienceAtStart);
    }

    /// <summary>Compares the state that the server had at the start. Called once this machine's own state is loaded.</summary>
    public void TakeFirstLook()
    {
        if (firstLook is { IsOver: true } && ServerResponseData.Read(firstLook.Answer) is { Code: 200, JsonData: { } data })
            Judge(data, Owner(NetworkController.UsualServer));
    }

    /// <summary>While this machine was asleep, the player may have continued on another one.</summary>
    protected override void AppResumed() => RequestSaveGame();

    void HandleOnServerReached()
    {
        // What was seen on another server, or for another player, doesn't count here.
        if (owner != Owner(ServerCommunicationController.Server))
            (seen, unusable) = ("", "");
        RequestSaveGame();
    }

    /// <summary>Going online here puts the player's other machine offline, and that one first sends its state.</summary>
    void LookAgain()
    {
        if (Multiplayer.Client.IsOffline)
            return;
        isSaveGameFetched = false;
        Cancel(RequestSaveGame);
        After(SecondsForOthers, RequestSaveGame);
    }

    /// <summary>
    /// Asks for the server's state. If this machine's state didn't grow from it, it is loaded if nothing can be lost here, otherwise offered to the
    /// player.
    /// </summary>
    public void RequestSaveGame()
    {
        isSaveGameFetched = false;
        nextSaveAt = Time.Now + SecondsBetweenTries;
        // The state isn't replaced in the middle of a battle. The server is asked again afterwards.
        if (SaveController.IsCloudSaveEnabled && !IsInBattle)
            Server?.Ask("GET", "save", Load);
    }

    void Load(ServerResponseData response)
    {
        if (response is { Code: 200, JsonData: { } data } && !IsInBattle)
        {
            isSaveGameFetched = !IsAboutToLook;
            Judge(data, Owner(ServerCommunicationController.Server));
        }
        // Without an answer, the game asks again.
        SaveGame();
    }

    /// <summary>Decides between this machine's state and the one on the server, or lets the player do so.</summary>
    void Judge(JsonObject data, string owner)
    {
        var loaded = Skirmora.SaveGame.Read(data.Text("record"));
        (seen, this.owner, lastLoadedPlayTime) = (data.Text("state"), owner, loaded?.PlayedTime ?? 0);
        if (loaded != null)
            (loaded.Name, loaded.SavedAt) = (seen, DateTime.UnixEpoch.AddSeconds(Math.Clamp(data.Long("saved_at"), 0, uint.MaxValue)));
        else if (seen == "")
            SaveController.ForgetDecision();
        Saves.Save();
        if (loaded != null && seen != "" && seen != unusable && !TutorialController.IsInTutorial
            && CloudStates.Remembered.AreContainedIn(loaded, Saves.CurrentSaveGame, owner))
        {
            Saves.GoOnWith(loaded);
            return;
        }
        Compare(loaded);
        Saves.LoadCloudSave(loaded != null && (seen == "" ? Saves.IsOther(loaded) : seen != unusable && !CloudStates.Remembered.Origins.Contains(seen)) ? loaded : null);
    }

    /// <summary>Finds out whether this machine's state grew from the one on the server.</summary>
    void Compare(SaveGame? loaded)
    {
        var known = CloudStates.Remembered;
        if (seen == "")
            (known with { Owner = "" }).Remember();
        else if (known.Origins.Contains(seen))
            known.Meet(seen, owner).Remember();
        // A state from an older game is named after its play time. It may have come from this machine.
        else if (long.TryParse(seen, out var played) && (loaded == null ? played <= Saves.CurrentSaveGame.PlayedTime : !Saves.IsOther(loaded)))
            known.Outgrow(loaded ?? new() { Name = seen }).Remember();
        else if (loaded == null)
            unusable = seen;
    }

    /// <summary>Makes the next state saved here replace the other one. False if the server knows no names.</summary>
    public static bool Outgrow(SaveGame other)
    {
        if (other.Name != "")
            CloudStates.Remembered.Outgrow(other).Remember();
        return other.Name != "";
    }

    /// <summary>Called when the other state was loaded and saved here.</summary>
    public void Take(SaveGame other)
    {
        if (other.Name != "")
        {
            CloudStates.Remembered.Take(other, Saves.CurrentSaveGame, owner).Remember();
            Settings.Flush();
        }
        SaveGame();
    }

    /// <summary>Called when the other state can't be used here. It stays on the server for machines that can use it.</summary>
    public void Leave(SaveGame other) => unusable = other.Name;

    /// <summary>
    /// Called whenever the state is saved on this machine. The server gets it at once if the player has won, received or spent something.
    /// </summary>
    public void SaveGame()
    {
        // The state is saved again at the end of the battle.
        if (!SaveController.IsCloudSaveEnabled || IsInBattle)
            return;
        Cancel(Save);
        After((float)Math.Max(0, (isSaveGameFetched && !IsUpToDate ? nextWinAt : nextSaveAt) - Time.Now), Save);
    }

    void Save()
    {
        if (IsInBattle)
            return;
        if (!isSaveGameFetched)
            RequestSaveGame();
        else if (!MaySave || Server is not { } server)
            return;
        else if (Write() is { } state)
            server.Ask("PUT", "save", response => HandleAnswer(response.Code, state.Sent), state.Form);
        else
            After(SecondsBetweenTries, Save);
    }

    /// <summary>The state as it is sent. Its name is written to the disk first, because the answer may be lost. Null while the disk is full.</summary>
    ((string, string)[] Form, CloudStates Sent)? Write()
    {
        (nextWinAt, nextSaveAt) = (Time.Now + SecondsBetweenWins, Time.Now + SecondsBetweenSaves);
        var state = Saves.CurrentSaveGame;
        var sent = CloudStates.Remembered.Send(state);
        sent.Remember();
        // Without a folder nothing is remembered, so no later start needs the name.
        if (Settings.Folder != null && !Settings.Flush())
            return null;
        state.Origins = sent.Origins;
        return ([("played", $"{state.PlayedTime}"), ("record", Json.Write(state.SerializeData())), ("state", sent.Name), ("origins", string.Join(' ', sent.Origins))],
            sent with { Owner = Owner(ServerCommunicationController.Server) });
    }

    void HandleAnswer(int code, CloudStates sent)
    {
        if (code == 200)
        {
            HandleTaken(sent);
            return;
        }
        // The server's present state will show what happened to it.
        isSaveGameFetched = false;
        nextSaveAt = Time.Now + (code == 400 ? SecondsBetweenSaves : SecondsBetweenTries);
        if (code == 409)
            RequestSaveGame();
        else
            SaveGame();
    }

    static void HandleTaken(CloudStates sent)
    {
        // The player may have won something since then, which is already being sent.
        if (CloudStates.Remembered is var known && known.Name == sent.Name)
            (known with { Owner = sent.Owner }).Remember();
        OnTaken.Raise();
    }

    /// <summary>Sends the server the last state before the connection ends.</summary>
    public void SaveLast()
    {
        if (SendLast() is var (request, sent))
            Run(Await(request, sent));
    }

    IEnumerator<Wait> Await(WebRequest request, CloudStates sent)
    {
        yield return Wait.For(request);
        if (request.Answer.Status == 200)
            HandleTaken(sent);
    }

    /// <summary>Sends the server the final state.</summary>
    public void SaveAtEnd()
    {
        if (SendLast() is not var (request, sent))
            return;
        Web.Await(PatienceAtEnd);
        if (request.Answer.Status == 200)
            HandleTaken(sent);
    }

    (WebRequest Request, CloudStates Sent)? SendLast() =>
        MaySave && Server is { } server && Write() is { } state && server.Tell("PUT", "save", state.Form) is { } request ? (request, state.Sent) : null;
}

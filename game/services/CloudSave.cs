using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Keeps the player's state on the server, where it only replaces one that it grew from: see <see cref="CloudStates"/>. So no machine undoes what the
/// player has done at another one meanwhile. With a server that knows no names, the state with more play time counts.
/// </summary>
public sealed class CloudSave : Component
{
    /// <summary>What the player wins, gets or spends is sent at once, everything else after a minute.</summary>
    const float SecondsBetweenWins = 1, SecondsBetweenSaves = 60;

    /// <summary>After a lost answer.</summary>
    const float SecondsBetweenTries = 15;

    /// <summary>Another machine that this one puts offline has sent its last state by then.</summary>
    const float SecondsForOthers = 2;

    /// <summary>The program waits no longer than this for what the server has, before it loads its own state.</summary>
    const float PatienceAtStart = 2;

    /// <summary>The program doesn't wait longer for its last save.</summary>
    static readonly TimeSpan PatienceAtEnd = TimeSpan.FromSeconds(2);

    /// <summary>Asked for at the start of the program.</summary>
    WebRequest? firstLook;

    /// <summary>The name of the state that the server had when it was last asked; empty if there was none, or it knows no names.</summary>
    string seen = "";

    /// <summary>The player to whom it belongs, on that server.</summary>
    string owner = "";

    /// <summary>The play time of that state.</summary>
    long lastLoadedPlayTime;

    /// <summary>The name of a state that this version of the game can't use. It stays on the server for those that can.</summary>
    string unusable = "";

    /// <summary>It is known what the server has.</summary>
    bool isSaveGameFetched;

    double nextWinAt, nextSaveAt;

    /// <summary>Raised when the server has taken a state of this machine.</summary>
    public static Signal OnTaken { get; } = new();

    public static CloudSave? Instance { get => field.OrNone(); private set; }

    static ServerCommunicationController? Server => ServerCommunicationController.Instance is { IsRegisteredOnServer: true } server ? server : null;

    static SaveController Saves => SaveController.Instance!;

    static bool IsInBattle => GameController.Instance is { CurrentMatch: GameController.MatchState.Running };

    /// <summary>What the server has may change within a moment.</summary>
    public bool IsAboutToLook => IsPending(RequestSaveGame);

    /// <summary>The state of another machine may soon take the place of this one.</summary>
    public static bool MayReplaceState =>
        SaveController.IsCloudSaveEnabled && Server != null && Instance is { isSaveGameFetched: false } || SaveController.Instance is { OfferedSaveGame: not null };

    /// <summary>Everything that the player had at the last save lies on the server, if it is to lie there at all.</summary>
    public static bool IsUpToDate => !SaveController.IsCloudSaveEnabled || !CloudStates.Remembered.AreBehind(Saves.CurrentSaveGame, Owner(ServerCommunicationController.Server));

    /// <summary>The program has just started, and the server is being asked for its state.</summary>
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

    /// <summary>Asks so early that nothing happens yet in a state that another machine's is about to replace.</summary>
    protected override void Started()
    {
        if (SaveController.IsCloudSaveEnabled)
            firstLook = ServerCommunicationController.Instance?.AskEarly("save", PatienceAtStart);
    }

    /// <summary>Judges what the server had at the start. Called once this machine's own state is loaded.</summary>
    public void TakeFirstLook()
    {
        if (firstLook is { IsOver: true } && ServerResponseData.Read(firstLook.Answer) is { Code: 200, JsonData: { } data })
            Judge(data, Owner(NetworkController.UsualServer));
    }

    /// <summary>While this machine slept, the player may have gone on at another one.</summary>
    protected override void AppResumed() => RequestSaveGame();

    void HandleOnServerReached()
    {
        // What was seen on another server, or for another player, doesn't count here.
        if (owner != Owner(ServerCommunicationController.Server))
            (seen, unusable) = ("", "");
        RequestSaveGame();
    }

    /// <summary>Going online here puts the player's other machine offline, which sends what it still has.</summary>
    void LookAgain()
    {
        if (Multiplayer.Client.IsOffline)
            return;
        isSaveGameFetched = false;
        Cancel(RequestSaveGame);
        After(SecondsForOthers, RequestSaveGame);
    }

    /// <summary>Asks what the server has. What this machine's state didn't grow from is taken if there is nothing to lose here, or offered to the player.</summary>
    public void RequestSaveGame()
    {
        isSaveGameFetched = false;
        nextSaveAt = Time.Now + SecondsBetweenTries;
        // The state isn't replaced in the middle of a battle. After it, the server is asked again.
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
        // Without an answer it is asked for again.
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
        // The name of what an older game has brought is its play time. That may have been the game on this machine.
        else if (long.TryParse(seen, out var played) && (loaded == null ? played <= Saves.CurrentSaveGame.PlayedTime : !Saves.IsOther(loaded)))
            known.Outgrow(loaded ?? new() { Name = seen }).Remember();
        else if (loaded == null)
            unusable = seen;
    }

    /// <summary>Makes the next state that is saved here replace the other one. False if the server knows no names.</summary>
    public static bool Outgrow(SaveGame other)
    {
        if (other.Name != "")
            CloudStates.Remembered.Outgrow(other).Remember();
        return other.Name != "";
    }

    /// <summary>The other state was loaded and saved here.</summary>
    public void Take(SaveGame other)
    {
        if (other.Name != "")
        {
            CloudStates.Remembered.Take(other, Saves.CurrentSaveGame, owner).Remember();
            Settings.Flush();
        }
        SaveGame();
    }

    /// <summary>The other state can't be used here. It stays on the server for machines that can.</summary>
    public void Leave(SaveGame other) => unusable = other.Name;

    /// <summary>Called whenever the state is saved on this machine. The server gets it at once if the player has won, got or spent something.</summary>
    public void SaveGame()
    {
        // The end of a battle saves again.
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

    /// <summary>The state as it is sent. Its name is on the disk before that, because the answer may be lost. Null while the disk is full.</summary>
    ((string, string)[] Form, CloudStates Sent)? Write()
    {
        (nextWinAt, nextSaveAt) = (Time.Now + SecondsBetweenWins, Time.Now + SecondsBetweenSaves);
        var state = Saves.CurrentSaveGame;
        var sent = CloudStates.Remembered.Send(state);
        sent.Remember();
        // Where nothing is remembered, no later start will ask for it.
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
        // What the server has now shows what became of it.
        isSaveGameFetched = false;
        nextSaveAt = Time.Now + (code == 400 ? SecondsBetweenSaves : SecondsBetweenTries);
        if (code == 409)
            RequestSaveGame();
        else
            SaveGame();
    }

    static void HandleTaken(CloudStates sent)
    {
        // The player may have won something since, and that is under way, too.
        if (CloudStates.Remembered is var known && known.Name == sent.Name)
            (known with { Owner = sent.Owner }).Remember();
        OnTaken.Raise();
    }

    /// <summary>Brings the server the last state before it goes out of reach.</summary>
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

    /// <summary>Brings the server the last state of all.</summary>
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

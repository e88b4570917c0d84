using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Keeps the player's state on the server. A state only replaces one that it contains (see <see cref="Lineage"/>), so no machine undoes the player's
/// progress on another one.
/// </summary>
public sealed class CloudSave : Component
{
    /// <summary>The minimum pause between two saves on the server.</summary>
    const float SecondsBetweenSaves = 1;

    /// <summary>The pause after a request that wasn't answered, and after a state that the server has refused.</summary>
    const float SecondsBetweenTries = 15, SecondsAfterRefusal = 60;

    /// <summary>How long a saved game from a server may be, without the servers' records. Other servers accept 256 KB with them, and it will still grow.</summary>
    const int MostBytes = 96 << 10;

    /// <summary>How long to wait for the last state of the player's other machine, which goes offline when this one connects.</summary>
    const float SecondsForOthers = 2;

    /// <summary>How long the program waits at the start for the server's state before it loads its own.</summary>
    const float PatienceAtStart = 2;

    /// <summary>How long the program waits on exit for the last save to reach the server.</summary>
    static readonly TimeSpan PatienceAtEnd = TimeSpan.FromSeconds(2);

    /// <summary>The request for the server's state at the start of the program.</summary>
    WebRequest? firstLook;

    /// <summary>The state that the server had when it last answered; null if it hasn't yet.</summary>
    Copy? seen;

    /// <summary>A state that this version of the game can't load. It stays on the server for other versions.</summary>
    Copy? unusable;

    /// <summary>Whether the game knows which state is on the server.</summary>
    bool isSaveGameFetched;

    double nextSaveAt;

    /// <summary>A state on a server, or on its way there.</summary>
    /// <param name="Name">The state's name; empty if the server has none.</param>
    /// <param name="Owner">The server, and the player there.</param>
    sealed record Copy(string Name, string Owner);

    /// <summary>Raised when the server has accepted a state from this machine.</summary>
    public static Signal OnTaken { get; } = new();

    public static CloudSave? Instance { get => field.OrNone(); private set; }

    static ServerCommunicationController? Server => ServerCommunicationController.Instance is { IsRegisteredOnServer: true } server ? server : null;

    static SaveController Saves => SaveController.Instance!;

    static bool IsInBattle => GameController.Instance is { CurrentMatch: GameController.MatchState.Running };

    /// <summary>Whether the game is about to request the server's state.</summary>
    public bool IsAboutToLook => IsPending(RequestSaveGame);

    /// <summary>
    /// Whether this machine's state may soon be replaced by another machine's. Until the game is online, the player may still be in a battle there.
    /// </summary>
    public static bool MayReplaceState =>
        SaveController.IsCloudSaveEnabled && Server != null && (Instance is { isSaveGameFetched: false } || NetworkController.Line is not (Line.Online or Line.Alone))
        || SaveController.Instance is { OfferedSaveGame: not null };

    /// <summary>Whether the server has the state of the last save. Also true if the player doesn't save on the server.</summary>
    public static bool IsUpToDate => !SaveController.IsCloudSaveEnabled
        || Instance?.seen == new Copy(Saves.CurrentSaveGame.Lineage.Name, Owner(ServerCommunicationController.Server));

    /// <summary>Whether the program has just started, and is still waiting for the server's state.</summary>
    public bool IsAwaited => firstLook is { IsOver: false };

    /// <summary>Whether the server lacks this machine's state, and may get it.</summary>
    bool MustSave => !IsUpToDate && Saves is { SavegameLoaded: true, OfferedSaveGame: null } && seen != null && seen != unusable;

    /// <summary>Identifies the player on a server.</summary>
    static string Owner(Uri? server) => $"{server?.Authority} {GameState.Instance?.UserIdFromServer}";

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(ServerCommunicationController.OnServerReached, RequestSaveGame);
        Hear(ServerCommunicationController.OnPlayerRegistered, RequestSaveGame);
        Hear(Multiplayer.OnConnected, LookAgain);
    }

    /// <summary>Requests the server's state as early as possible, so that the player doesn't start with a state that is about to be replaced.</summary>
    protected override void Started()
    {
        if (SaveController.IsCloudSaveEnabled)
            firstLook = ServerCommunicationController.Instance?.AskEarly("save", PatienceAtStart);
    }

    /// <summary>Called when this machine's state is loaded. Compares it with the server's state, which was requested at the start.</summary>
    public void TakeFirstLook()
    {
        if (firstLook is { IsOver: true } && ServerResponseData.Read(firstLook.Answer) is { Code: 200, JsonData: { } data })
            Judge(data, Owner(NetworkController.UsualServer));
    }

    /// <summary>Requests the server's state again, because the player may have continued on another machine in the meantime.</summary>
    protected override void AppResumed() => RequestSaveGame();

    /// <summary>
    /// Requests the server's state a moment after connecting. Connecting takes the player's other machine offline, but that machine first sends its
    /// last state.
    /// </summary>
    void LookAgain()
    {
        if (Multiplayer.Client.IsOffline)
            return;
        isSaveGameFetched = false;
        Cancel(RequestSaveGame);
        After(SecondsForOthers, RequestSaveGame);
    }

    /// <summary>
    /// Requests the server's state. If another machine has saved a new one there, it is loaded, or offered to the player if loading it would lose
    /// anything.
    /// </summary>
    public void RequestSaveGame()
    {
        isSaveGameFetched = false;
        nextSaveAt = Time.Now + SecondsBetweenTries;
        // The state isn't replaced in the middle of a battle. Another request follows afterwards.
        if (SaveController.IsCloudSaveEnabled && !IsInBattle)
            Server?.Ask("GET", "save", Load);
    }

    void Load(ServerResponseData response)
    {
        // While the server took its time, the player may have forbidden it to keep the state.
        if (response is { Code: 200, JsonData: { } data } && !IsInBattle && SaveController.IsCloudSaveEnabled)
        {
            isSaveGameFetched = !IsAboutToLook;
            nextSaveAt = Time.Now + SecondsBetweenSaves;
            Judge(data, Owner(ServerCommunicationController.Server));
        }
        // If there was no answer, this repeats the request later.
        SaveGame();
    }

    /// <summary>Compares the server's state with this machine's, unless that has grown from it.</summary>
    void Judge(JsonObject data, string owner)
    {
        seen = new(data.Text("state"), owner);
        Saves.Save();
        var isKnown = seen.Name == "" || seen == unusable || Saves.CurrentSaveGame.Lineage.Contains(seen.Name);
        if (!isKnown && Read(data) is { } state)
        {
            Saves.Meet(state);
            return;
        }
        if (!isKnown)
            Leave();
        Saves.LoadCloudSave(null);
    }

    static SaveGame? Read(JsonObject data)
    {
        var state = Skirmora.SaveGame.Read(data.Text("record"));
        // Whatever the record says, the server knows the state by this name.
        state?.Lineage = state.Lineage.Add(data.Text("state"));
        state?.SavedAt = data.Date("saved_at");
        return state?.Length > MostBytes ? null : state;
    }

    /// <summary>Called when this machine can't load the server's state. The state stays on the server for other machines.</summary>
    public void Leave() => unusable = seen;

    /// <summary>Called when the state was saved on this machine. Schedules the next save on the server, if anything has changed.</summary>
    public void SaveGame()
    {
        // Don't send the state in the middle of a battle, because it is saved again at the end.
        if (IsInBattle || !SaveController.IsCloudSaveEnabled)
            return;
        Cancel(Save);
        if (!isSaveGameFetched || MustSave)
            After((float)Math.Max(0, nextSaveAt - Time.Now), Save);
    }

    void Save()
    {
        if (IsInBattle)
            return;
        if (!isSaveGameFetched)
            RequestSaveGame();
        else if (!MustSave || Server is not { } server)
            return;
        // Another machine's last state comes first. It couldn't replace this one, because it doesn't contain it.
        else if (MayReplaceState)
            After(SecondsBetweenTries, Save);
        else
        {
            var (form, sent) = Write();
            server.Ask("PUT", "save", response => HandleAnswer(response.Code, sent), form);
        }
    }

    /// <summary>Prepares the state for sending. If the disk is full, the game takes it back from the server at the next start.</summary>
    ((string, string)[] Form, Copy Sent) Write()
    {
        nextSaveAt = Time.Now + SecondsBetweenSaves;
        var state = Saves.CurrentSaveGame;
        return ([("record", state.Write()), ("names", $"{state.Lineage}")],
            new(state.Lineage.Name, Owner(ServerCommunicationController.Server)));
    }

    void HandleAnswer(int code, Copy sent)
    {
        if (code == 200)
        {
            HandleTaken(sent);
            return;
        }
        // The server may have received the state anyway, so request its state again.
        isSaveGameFetched = false;
        nextSaveAt = Time.Now + (code == 400 ? SecondsAfterRefusal : SecondsBetweenTries);
        if (code == 409)
            RequestSaveGame();
        else
            SaveGame();
    }

    void HandleTaken(Copy sent)
    {
        seen = sent;
        OnTaken.Raise();
    }

    /// <summary>Sends the last state to the server before the connection is closed.</summary>
    public void SaveLast()
    {
        if (SendLast() is var (request, sent))
            Run(Await(request, sent));
    }

    IEnumerator<Wait> Await(WebRequest request, Copy sent)
    {
        yield return Wait.For(request);
        if (ServerResponseData.Read(request.Answer).Code == 200)
            HandleTaken(sent);
    }

    /// <summary>Sends the last state to the server before the program ends, and waits for the answer.</summary>
    public void SaveAtEnd()
    {
        if (SendLast() is not var (request, sent))
            return;
        Web.Await(PatienceAtEnd);
        if (ServerResponseData.Read(request.Answer).Code == 200)
            HandleTaken(sent);
    }

    (WebRequest Request, Copy Sent)? SendLast() =>
        MustSave && Server is { } server && Write() is var (form, sent) && server.Tell("PUT", "save", form) is { } request ? (request, sent) : null;
}

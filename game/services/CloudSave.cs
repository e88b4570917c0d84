namespace Skirmora;

/// <summary>Keeps the player's state on the server: the one with the most play time, whichever machine it comes from.</summary>
public sealed class CloudSave : Component
{
    const float SecondsBetweenSaves = 60;

    /// <summary>The program doesn't wait longer for its last save.</summary>
    static readonly TimeSpan PatienceAtEnd = TimeSpan.FromSeconds(2);

    /// <summary>Of the state that the server had.</summary>
    long lastLoadedPlayTime;

    /// <summary>It is known what the server has. Before that, nothing there may be replaced.</summary>
    bool isSaveGameFetched;

    double nextSaveAt;

    public static CloudSave? Instance { get => field.OrNone(); private set; }

    static ServerCommunicationController? Server => ServerCommunicationController.Instance is { IsRegisteredOnServer: true } server ? server : null;

    static SaveGame Current => SaveController.Instance!.CurrentSaveGame;

    /// <summary>The state of another machine may still take the place of this one.</summary>
    public static bool MayReplaceState => SaveController.IsCloudSaveEnabled && Instance is { isSaveGameFetched: false } || SaveController.Instance is { OfferedSaveGame: not null };

    bool MaySave => isSaveGameFetched && SaveController.IsCloudSaveEnabled && Current is { Sections.Count: > 0 } && Current.PlayedTime >= lastLoadedPlayTime
        && SaveController.Instance is { OfferedSaveGame: null };

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(ServerCommunicationController.OnServerReached, RequestSaveGame);
        Hear(ServerCommunicationController.OnPlayerRegistered, _ => RequestSaveGame());
    }

    /// <summary>Fetches what the server has. A state with more play time, or from another machine, is offered to the player; any other is replaced.</summary>
    public void RequestSaveGame()
    {
        isSaveGameFetched = false;
        nextSaveAt = Time.Now + SecondsBetweenSaves;
        if (SaveController.IsCloudSaveEnabled)
            Server?.Ask("GET", "save", Load);
    }

    void Load(ServerResponseData response)
    {
        if (response is not { Code: 200, JsonData: { } data })
        {
            // Gifts wait for the answer, so it is asked for again in a minute.
            SaveGame();
            return;
        }
        isSaveGameFetched = true;
        var loaded = Skirmora.SaveGame.Read(data.Text("record"));
        lastLoadedPlayTime = loaded?.PlayedTime ?? 0;
        if (loaded == null)
            SaveController.ForgetDecision();
        else
        {
            loaded.SavedAt = DateTime.UnixEpoch.AddSeconds(Math.Clamp(data.Long("saved_at"), 0, uint.MaxValue));
            SaveController.Instance?.LoadCloudSave(loaded);
        }
        SaveController.Instance?.Save();
        Save();
    }

    /// <summary>Called whenever the state is saved on this machine. The server gets it once a minute at most.</summary>
    public void SaveGame()
    {
        if (SaveController.IsCloudSaveEnabled && !IsPending(Save))
            After((float)Math.Max(0, nextSaveAt - Time.Now), Save);
    }

    void Save()
    {
        nextSaveAt = Time.Now + SecondsBetweenSaves;
        if (!isSaveGameFetched)
            RequestSaveGame();
        else if (MaySave)
            Server?.Ask("PUT", "save", response =>
            {
                if (response.Code != 400)
                    return;
                // Another machine has brought a newer one meanwhile. It is fetched in a minute, as it may be one that can't be read here.
                isSaveGameFetched = false;
                SaveGame();
            }, Write(Current));
    }

    static (string, string)[] Write(SaveGame record) => [("played", $"{record.PlayedTime}"), ("record", Json.Write(record.SerializeData()))];

    /// <summary>Brings the server the last state of all.</summary>
    public void SaveAtEnd()
    {
        if (!MaySave)
            return;
        Server?.Tell("PUT", "save", Write(Current));
        Web.Await(PatienceAtEnd);
    }
}

using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Sends requests to the player's server, one at a time, and passes on the answers. Each server has its own players and
/// friends, so the player has to register on each.
/// </summary>
public sealed partial class ServerCommunicationController : Component
{
    const string RecordKey = "ServerCommunicationData", HomeKey = "server", IdKey = "user_id";

    /// <summary>How many seconds to wait for an answer.</summary>
    const float Patience = 15;

    const int LongestAnswer = 4 << 20, LongestName = 36;

    /// <summary>The server on which this install is registered, such as "play.example:7777".</summary>
    string home = "";

    /// <summary>The server that the game was connected to at the last check. Still set on exit, when the connection is already closed.</summary>
    Uri? reached;

    bool isAsking;

    /// <summary>Raised when the game has connected to a different server.</summary>
    public static Signal OnServerReached { get; } = new();

    /// <summary>Raised with the player's id on the server.</summary>
    public static Signal<string> OnPlayerRegistered { get; } = new();

    /// <summary>Raised when the registration fails. The argument is true if the game is still connected to a server.</summary>
    public static Signal<bool> OnPlayerRegisteredFailed { get; } = new();

    public static Signal OnPlayerUpdated { get; } = new();
    public static Signal OnPlayerUpdateFailed { get; } = new();

    public static ServerCommunicationController? Instance { get => field.OrNone(); private set; }

    /// <summary>The server that the game has found, even if the player isn't online there; null if there is none.</summary>
    public static Uri? Server => Balancing.Instance.isBackendServerOnline ? Instance?.reached : null;

    /// <summary>The server's address for the player to read. If it is long, only its end, which says whose server it is.</summary>
    public static string ServerName =>
        Server?.Authority is not { } name ? "" : name.Length > LongestName ? $"…{name[^LongestName..]}" : name;

    public bool IsRegisteredOnServer => Server is { } server && server.Authority == home;

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(Multiplayer.OnLineChanged, LookForServer);
        Hear(SaveController.OnSaveGameLoaded, LookForServer);
    }

    void LookForServer()
    {
        // A server whose rooms are for another version still keeps the player's saved game.
        var here = (Multiplayer.Client.Server ?? Multiplayer.Client.OtherVersion)?.Address;
        // After an interruption, it is usually the same server that answers again.
        if (here == reached || Multiplayer.Client.Line == Line.Searching || SaveController.Instance is not { SavegameLoaded: true })
            return;
        reached = here;
        if (here != null)
            Servers.Note(here);
        if (Server != null)
            OnServerReached.Raise();
    }

    /// <summary>The registration belongs to this machine, and isn't part of the saved game.</summary>
    public void SaveValues() => SavedRecord.Save(RecordKey, new() { [HomeKey] = home, [IdKey] = GameState.Instance?.UserIdFromServer });

    /// <summary>Loads the registration if it is from the present server. On any other, the player's number may be somebody else's.</summary>
    public void LoadValues() => SavedRecord.Load(RecordKey, record =>
    {
        if (!Servers.AreHere(record.Text(HomeKey)))
            return;
        home = record.Text(HomeKey);
        GameState.Instance?.UserIdFromServer = record.Text(IdKey, GameState.NotRegistered);
    });

    /// <summary>The web address for requests to a server. They use the same port as its rooms.</summary>
    public static string AddressOf(Uri server) => $"{(server.Scheme == "wss" ? "https" : "http")}://{server.Authority}/";

    /// <summary>Sends a request to the server. The answer is dropped if the player has switched to another server in the meantime.</summary>
    /// <param name="form">Fields without a value aren't sent.</param>
    public void Ask(string method, string path, Action<ServerResponseData> answer, params (string Name, string Value)[] form)
    {
        if (Server is { } server)
            Run(Await(server, method, path, answer, form));
    }

    IEnumerator<Wait> Await(Uri server, string method, string path, Action<ServerResponseData> answer, (string Name, string Value)[] form)
    {
        while (isAsking)
            yield return Wait.Frame;
        isAsking = true;
        var response = new ServerResponseData(0, null);
        var request = Send(server, method, path, form, read: given => response = ServerResponseData.Read(given));
        yield return Wait.For(request);
        isAsking = false;
        if (Server is { } current && current.Authority != server.Authority)
            yield break;
        if (response.Code != 200)
            Log.Debug($"{method} {path.Split('?')[0]}: {response.Code} {request.Answer.Error}");
        // This install isn't registered any more.
        if (response.Code == 403)
            Forget();
        answer(response);
    }

    /// <param name="read">Reads the answer on another thread; see <see cref="WebRequest.Read"/>.</param>
    WebRequest Send(
        Uri server, string method, string path, (string Name, string Value)[] form, float patience = Patience, Action<WebAnswer>? read = null) =>
        Web.Send(new(method, AddressOf(server) + path)
        {
            Headers = server.Authority == home ? new() { ["auth-key"] = $"auth-{GameState.Instance?.UserIdFromServer}-{InstallSecret.For(server)}" } : [],
            Form = [.. form.Where(field => field.Value != "")],
            SecondsLimit = patience,
            BytesLimit = LongestAnswer,
            Read = read,
        });

    /// <summary>
    /// Sends a request at once, even while another is running, because the connection is about to be closed. Null if there is no server any more.
    /// </summary>
    public WebRequest? Tell(string method, string path, params (string Name, string Value)[] form) =>
        Server is { } server ? Send(server, method, path, form) : null;

    /// <summary>Sends a request to the player's usual server before the player's state is loaded. Null if this install isn't registered there.</summary>
    public WebRequest? AskEarly(string path, float patience)
    {
        // The request needs the player's id, and the state isn't loaded yet.
        LoadValues();
        return NetworkController.UsualServer is { } server && server.Authority == home ? Send(server, "GET", path, [], patience) : null;
    }

    void Forget()
    {
        home = "";
        GameState.Instance?.UserIdFromServer = GameState.NotRegistered;
    }

    /// <summary>Registers the install on the server, with the player's name and level.</summary>
    /// <param name="playerName">The name that the player has just chosen; empty to keep the old one.</param>
    public void Register(string playerName)
    {
        if (Server is not { } server)
            return;
        Ask("POST", "users", response =>
        {
            if (response.Code == 200 && TakePlayer(response.JsonData.Object("user"), server, playerName))
                OnPlayerRegistered.Raise(GameState.Instance?.UserIdFromServer ?? "");
            else
                OnPlayerRegisteredFailed.Raise(Server != null);
        }, ("name", playerName != "" ? playerName : Player.Instance?.PlayerName ?? ""), ("level", $"{Level.PlayerLevel}"),
            ("prestige_level", $"{Level.PrestigeLevel}"), ("password", InstallSecret.For(server)));
    }

    /// <summary>Stores the player's id and name from the server's answer. False if the answer doesn't contain them.</summary>
    /// <param name="chosenName">The name for which the player has asked; empty if they haven't.</param>
    public bool TakePlayer(JsonNode? user, Uri server, string chosenName = "")
    {
        if (PlayerData.ParseUserData(user) is not { } known)
            return false;
        home = server.Authority;
        GameState.Instance?.UserIdFromServer = known.PlayerID;
        if (chosenName != "")
            Player.Instance?.PlayerName = chosenName;
        Player.Instance?.TakeServersName(known.PlayerName);
        return true;
    }

    /// <summary>Sends the player's name and level. An empty name leaves the old one unchanged.</summary>
    public void UpdateUser(string playerName)
    {
        if (!IsRegisteredOnServer || Server is not { } server)
            return;
        var name = playerName == "" && Player.Instance is { IsNameUnique: false } player ? player.PlayerName : playerName;
        Ask("PUT", "user", response =>
        {
            if (response.Code == 200 && TakePlayer(response.JsonData.Object("user"), server, playerName))
                OnPlayerUpdated.Raise();
            else if (response.Code == 200)
            {
                // The server has lost its data, so the player has to register again.
                Forget();
                Register(playerName);
            }
            else if (response.Code == 400)
                OnPlayerUpdateFailed.Raise();
            else if (response.Code == 500)
                Forget();
        }, ("name", name), ("level", $"{Level.PlayerLevel}"), ("prestige_level", $"{Level.PrestigeLevel}"));
    }

    /// <summary>Searches for players by name, with or without the number that makes the name unique.</summary>
    public void GetUser(string username) =>
        Ask("GET", $"users?name={Uri.EscapeDataString(username)}", response => FriendsController.Instance?.ReceivedSearchResult(response.JsonData));

    public void AddFriend(string friendId) => ChangeFriends("POST", $"users/{Uri.EscapeDataString(friendId)}/friendships");

    public void AcceptFriend(string friendshipId) => ChangeFriends("PUT", $"friendships/{Uri.EscapeDataString(friendshipId)}");

    public void DeleteFriend(string friendshipId) => ChangeFriends("DELETE", $"friendships/{Uri.EscapeDataString(friendshipId)}");

    void ChangeFriends(string method, string path)
    {
        if (IsRegisteredOnServer)
            Ask(method, path, _ => GetFriends());
    }

    /// <summary>Fetches the list of friends.</summary>
    public void GetFriends()
    {
        if (IsRegisteredOnServer)
            Ask("GET", $"users/{GameState.Instance?.UserIdFromServer}/friendships",
                response => FriendsController.Instance?.ReceivedUpdateFriendList(response.JsonData));
    }

    /// <summary>
    /// Tells the server who invited the player to the game. Only calls back if the server has accepted or refused this; otherwise it has to be repeated.
    /// </summary>
    public void AcceptShareInvite(string inviter, string network, Action onAnswered) => Ask("POST", $"invites/{Uri.EscapeDataString(inviter)}", response =>
    {
        if (response.Code is 200 or 400)
            onAnswered();
    }, ("type", network));

    /// <summary>Fetches the messages from the server's operator to all players.</summary>
    public void GetMessages(Action<JsonArray> take)
    {
        if (IsRegisteredOnServer)
            Ask("GET", "messages", response => take(response.JsonData.List("messages") ?? []));
    }

    /// <summary>Sends the player's result in a competition, and passes on whether the server has accepted it.</summary>
    public void EnterCompetition(int competition, string email, string hashtag, uint value, int minutes, Action<bool> answered) =>
        Ask("POST", "competitions", response => answered(response.Code == 200),
            ("competition", $"{competition}"), ("email", email), ("type", hashtag), ("value", $"{value}"), ("minutes", $"{minutes}"));

    /// <summary>
    /// Invites a friend into the player's room. As long as the player is in that room, this is repeated until the server has answered.
    /// </summary>
    public void SendInvitePush(string friendId)
    {
        var name = Multiplayer.Client.Room.Name;
        Ask("POST", "pushes", response =>
        {
            if (response.Code is 0 or 429 or 503 && Multiplayer.Client.Room is { IsJoined: true } room && room.Name == name)
                After(1, () => SendInvitePush(friendId));
        }, ("friend_id", friendId));
    }
}

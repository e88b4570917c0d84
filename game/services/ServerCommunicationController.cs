using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Asks the server on which the player plays, one question after the other, and hands on what it answers. Each server has players and
/// friends of its own: at another one the player is registered anew.
/// </summary>
public sealed partial class ServerCommunicationController : Component
{
    const string RecordKey = "ServerCommunicationData";

    /// <summary>A server that says nothing for so long won't answer any more.</summary>
    const float Patience = 15;

    const int LongestAnswer = 4 << 20;

    /// <summary>The server that knows this install, such as "play.example:7777".</summary>
    string home = "";

    /// <summary>The server within reach, as of a second ago: also when the program ends and the connection is closed already.</summary>
    Uri? reached;

    /// <summary>Whoever answers there knows no players.</summary>
    bool isNone;

    bool isAsking;

    /// <summary>Raised when another server than before comes within reach.</summary>
    public static Signal OnServerReached { get; } = new();

    /// <summary>Raised with the player's id on the server.</summary>
    public static Signal<string> OnPlayerRegistered { get; } = new();

    /// <summary>Raised with whether the game server is in use at all.</summary>
    public static Signal<bool> OnPlayerRegisteredFailed { get; } = new();

    public static Signal OnPlayerUpdated { get; } = new();
    public static Signal OnPlayerUpdateFailed { get; } = new();

    public static ServerCommunicationController? Instance { get => field.OrNone(); private set; }

    /// <summary>The server within reach; none while the player is alone.</summary>
    public static Uri? Server => Balancing.Instance.isBackendServerOnline && Instance is { isNone: false } here ? here.reached : null;

    public bool IsRegisteredOnServer => Server is { } server && server.Authority == home;

    protected override void Created() => Instance = this;

    protected override void Activated() => Hear(TimeController.OnTickAction, LookForServer);

    void LookForServer()
    {
        var here = Multiplayer.Client.Server?.Address;
        if (here == reached || SaveController.Instance is not { SavegameLoaded: true })
            return;
        (reached, isNone) = (here, false);
        if (Server != null)
            OnServerReached.Raise();
    }

    /// <summary>Who the player is, belongs to this machine and goes into no record.</summary>
    public void SaveValues() =>
        SavedRecord.Save(RecordKey, new() { ["isRegisteredOnServer"] = home != "", ["server"] = home });

    public void LoadValues() => SavedRecord.Load(RecordKey, record => home = record.Text("server"));

    /// <summary>The address at which a server answers questions: players reach its rooms on the same port.</summary>
    public static string AddressOf(Uri server) => $"{(server.Scheme == "wss" ? "https" : "http")}://{server.Authority}/";

    /// <summary>Asks the server something. The answer comes within some seconds, unless the player is at another server by then.</summary>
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
        var request = Send(server, method, path, form);
        yield return Wait.For(request);
        isAsking = false;
        if (Server is { } current && current.Authority != server.Authority)
            yield break;
        var response = ServerResponseData.Read(request.Answer);
        if (response.Code != 200)
            Log.Debug($"{method} {path.Split('?')[0]}: {response.Code} {request.Answer.Error}");
        HeedCode(response.Code, path);
        answer(response);
    }

    WebRequest Send(Uri server, string method, string path, (string Name, string Value)[] form, float patience = Patience) => Web.Send(new(method, AddressOf(server) + path)
    {
        Headers = server.Authority == home ? new() { ["auth-key"] = $"auth-{GameState.Instance?.UserIdFromServer}-{InstallSecret.For(server)}" } : [],
        Form = [.. form.Where(field => field.Value != "")],
        SecondsLimit = patience,
        BytesLimit = LongestAnswer,
    });

    /// <summary>Tells the server something at once, whatever else is being asked: it is about to go out of reach. Null if it has already.</summary>
    public WebRequest? Tell(string method, string path, params (string Name, string Value)[] form) =>
        Server is { } server ? Send(server, method, path, form) : null;

    /// <summary>Asks the server on which the player was last, before the player's state is loaded. Null if that one doesn't know this install.</summary>
    public WebRequest? AskEarly(string path, float patience)
    {
        // Both say who the player is there.
        GameState.Instance?.LoadValues();
        LoadValues();
        return NetworkController.UsualServer is { } server && server.Authority == home ? Send(server, "GET", path, [], patience) : null;
    }

    /// <summary>A server may not know this install any more, or be none that the game can talk to.</summary>
    void HeedCode(int code, string path)
    {
        if (code == 403)
            Forget();
        // A server of another version may lack any other question.
        else if (code == 404 && path is "users" or "user")
            isNone = true;
    }

    void Forget()
    {
        home = "";
        GameState.Instance?.UserIdFromServer = GameState.NotRegistered;
    }

    /// <summary>Makes the install known to the server, under the player's name and level.</summary>
    public void Register(string playerName)
    {
        if (Server is not { } server)
            return;
        Ask("POST", "users", response =>
        {
            if (response.Code == 200 && TakePlayer(response.JsonData.Object("user"), server))
                OnPlayerRegistered.Raise(GameState.Instance?.UserIdFromServer ?? "");
            else
                OnPlayerRegisteredFailed.Raise(Server != null);
        }, ("name", playerName != "" ? playerName : Player.Instance?.PlayerName ?? ""), ("level", $"{Level.PlayerLevel}"),
            ("prestige_level", $"{Level.PrestigeLevel}"), ("password", InstallSecret.For(server)));
    }

    /// <summary>Takes over who the player is on the server; false if it doesn't say that.</summary>
    public bool TakePlayer(JsonNode? user, Uri server)
    {
        if (PlayerData.ParseUserData(user) is not { } known)
            return false;
        home = server.Authority;
        GameState.Instance?.UserIdFromServer = known.PlayerID;
        Player.Instance?.PlayerName = known.PlayerName;
        return true;
    }

    /// <summary>Sends the player's name and level; an empty name stands for the player's own, if the server doesn't know it yet.</summary>
    public void UpdateUser(string playerName)
    {
        if (!IsRegisteredOnServer || Server is not { } server)
            return;
        if (playerName == "" && Player.Instance is { IsNameUnique: false } player)
            playerName = player.PlayerName;
        Ask("PUT", "user", response =>
        {
            if (response.Code == 200 && TakePlayer(response.JsonData.Object("user"), server))
                OnPlayerUpdated.Raise();
            else if (response.Code == 200)
            {
                // Its data were emptied: who has come into its rooms since has no name there yet.
                Forget();
                Register(playerName);
            }
            else if (response.Code == 400)
                OnPlayerUpdateFailed.Raise();
            else if (response.Code == 500)
                Forget();
        }, ("name", playerName), ("level", $"{Level.PlayerLevel}"), ("prestige_level", $"{Level.PrestigeLevel}"));
    }

    /// <summary>Looks for players of a name, with or without the number that makes it unique.</summary>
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

    /// <summary>Tells who has brought the player into the game. Once the server has answered, whatever it thinks of that, nobody asks again.</summary>
    public void AcceptShareInvite(string inviter, string network, Action onAnswered) => Ask("POST", $"invites/{Uri.EscapeDataString(inviter)}", response =>
    {
        if (response.Code is 200 or 400)
            onAnswered();
    }, ("type", network));

    /// <summary>Fetches what the server's owner tells all players.</summary>
    public void GetMessages(Action<JsonArray> take)
    {
        if (IsRegisteredOnServer)
            Ask("GET", "messages", response => take(response.JsonData.List("messages") ?? []));
    }

    /// <summary>Hands in the player's result of a competition, and tells whether the server has it.</summary>
    public void EnterCompetition(int competition, string email, string hashtag, uint value, int minutes, Action<bool> answered) =>
        Ask("POST", "competitions", response => answered(response.Code == 200),
            ("competition", $"{competition}"), ("email", email), ("type", hashtag), ("value", $"{value}"), ("minutes", $"{minutes}"));

    /// <summary>Asks a friend into the room in which the player is.</summary>
    public void SendInvitePush(string friendId) => Ask("POST", "pushes", _ => { }, ("friend_id", friendId));
}

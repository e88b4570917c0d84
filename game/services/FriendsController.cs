using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Manages the player's friends, friend requests and searches for players. The server's list is authoritative.</summary>
public sealed class FriendsController : Component
{
    const string RecordKey = "Friends";

    /// <summary>The longest list that is accepted from a server.</summary>
    const int Most = 300;

    /// <summary>The minimum pause between two updates. Strangers can trigger updates, and the server limits each player's requests.</summary>
    const float SecondsBetweenNews = 10;

    readonly List<PlayerData> friends = [], pending = [], requested = [], search = [];

    /// <summary>When the next update is allowed.</summary>
    double nextNews;

    /// <summary>Raised after a search, with whether the server answered.</summary>
    public static Signal<bool> OnSearched { get; } = new();

    public static FriendsController? Instance { get => field.OrNone(); private set; }

    /// <summary>Players who have sent this player a friend request.</summary>
    public IReadOnlyList<PlayerData> Pending => pending;

    /// <summary>Players to whom this player has sent a friend request.</summary>
    public IReadOnlyList<PlayerData> Requested => requested;

    /// <summary>The results of the last search.</summary>
    public IReadOnlyList<PlayerData> Search => search;

    public IReadOnlyList<PlayerData> GetFriends() => friends;

    /// <summary>Whether the server accepts no more friends. Each server has its own limit.</summary>
    public bool IsFull { get; private set; }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(Multiplayer.OnConnected, Refresh);
        Hear(Multiplayer.OnNewsCame, HandleOnNewsCame);
        Hear(ServerCommunicationController.OnPlayerRegistered, Refresh);
        Hear(NetworkController.OnUpdatePlayersInRoom, HandleOnUpdatePlayersInRoom);
    }

    /// <summary>Fetches the list of friends again.</summary>
    static void Refresh() => ServerCommunicationController.Instance?.GetFriends();

    void HandleOnNewsCame(News news)
    {
        if (news.Kind == News.Friends)
            LookSoon();
    }

    void LookSoon()
    {
        if (!IsPending(LookAtNews))
            After((float)Math.Max(0.5, nextNews - Time.Now), LookAtNews);
    }

    void LookAtNews()
    {
        nextNews = Time.Now + SecondsBetweenNews;
        Refresh();
    }

    static void HandleOnUpdatePlayersInRoom(IReadOnlyList<RoomPlayer> players)
    {
        foreach (var player in players)
            _ = new PlayerData(player);
    }

    /// <summary>Updates the level, nation and status of a player who is a friend.</summary>
    public void UpdateFriend(PlayerData playerData)
    {
        if (Find(friends, playerData) is { } friend)
            (friend.PlayerLevel, friend.PlayerNation, friend.PlayerStatus) = (playerData.PlayerLevel, playerData.PlayerNation, playerData.PlayerStatus);
    }

    static PlayerData? Find(List<PlayerData> among, PlayerData player) => among.Find(player.Equals);

    /// <summary>Whether this is the player, a friend, or somebody with an open friend request.</summary>
    public bool IsKnown(PlayerData player) =>
        player.PlayerID == GameState.Instance?.UserIdFromServer || friends.Contains(player) || pending.Contains(player) || requested.Contains(player);

    /// <summary>Searches for players by name.</summary>
    public void SearchFriend(string friendName) => ServerCommunicationController.Instance?.GetUser(friendName);

    public void SendAddFriendRequest(PlayerData player)
    {
        requested.Add(player);
        ServerCommunicationController.Instance?.AddFriend(player.PlayerID);
    }

    public void SendAcceptFriend(PlayerData player)
    {
        pending.Remove(player);
        friends.Add(player);
        ServerCommunicationController.Instance?.AcceptFriend(player.FriendShipId);
    }

    /// <summary>Ends a friendship or a friend request for both players.</summary>
    public void SendDeleteFriend(PlayerData player)
    {
        foreach (var list in (List<PlayerData>[])[friends, pending, requested])
            list.Remove(player);
        ServerCommunicationController.Instance?.DeleteFriend(player.FriendShipId);
    }

    public void ReceivedSearchResult(JsonObject? data)
    {
        search.Clear();
        search.AddRange((data.List("users") ?? []).Take(Most).Select(PlayerData.ParseUserData).OfType<PlayerData>().Distinct());
        OnSearched.Raise(data?.ContainsKey("users") == true);
    }

    /// <summary>Handles the server's list. If the connection was broken just then, asks again.</summary>
    /// <param name="data">Null without an answer.</param>
    public void ReceivedUpdateFriendList(JsonObject? data)
    {
        if (data == null)
            LookSoon();
        if (data.List("friendships") is not { } friendships)
            return;
        IsFull = data.Bool("full");
        PlayerData[] known = [.. friends, .. pending, .. requested];
        foreach (var list in (List<PlayerData>[])[friends, pending, requested])
            list.Clear();
        foreach (var friendship in friendships.Take(Most))
            Take(friendship, known);
        FacebookController.OnFriendsLoaded.Raise();
    }

    void Take(JsonNode? friendship, PlayerData[] known)
    {
        if (PlayerData.ParseUserData(friendship.Object("user")) is not { } player)
            return;
        // Keep the old entry: the screen refers to it, and it contains the player's status, which the server's list doesn't.
        if (Array.Find(known, player.Equals) is { } old)
        {
            (old.PlayerName, old.PlayerLevel) = (player.PlayerName, player.PlayerLevel);
            player = old;
        }
        player.FriendShipId = friendship.Text("id");
        var list = friendship.Int("state", 1) switch { -1 => requested, 0 => pending, 1 => friends, _ => null };
        if (list?.Contains(player) == false)
            list.Add(player);
    }

    /// <summary>Friends aren't part of the saved game, because other machines get them from the server.</summary>
    public void SaveValues() => Settings.SetText(RecordKey, Json.Write(new JsonArray([.. friends.Select(friend => friend.GetPlayerDataJson())])));

    /// <summary>Loads the friends of the last start, unless they are from another server.</summary>
    public void LoadValues()
    {
        if (GameState.Instance is { UserIdFromServer: GameState.NotRegistered })
            return;
        foreach (var stored in Json.Parse(Settings.Text(RecordKey), out _) as JsonArray ?? [])
            if (new PlayerData(stored) is var friend && !friends.Contains(friend))
                friends.Add(friend);
    }
}

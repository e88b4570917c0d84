namespace Skirmora;

/// <summary>
/// Keeps the score table of a match. Every peer has its own copy and tells the others new totals, never differences, so that all copies
/// become the same. The master decides when the round is over, and who has won it.
/// </summary>
public sealed partial class LeaderboardController : Component
{
    /// <summary>What points are given for.</summary>
    public enum PointIncreaseSource : byte
    {
        Mercenary,
        RangeAttack,
        MeleeAttack,
        EnemyKilled,
        TerrorGoatAttack,
        LiveMission,
    }

    /// <summary>Keeps the records that stand for bots apart from the players.</summary>
    const int FirstBotActor = 1000;

    // The order of the rows decides ties. A new row comes last, or takes the place of the one that was removed last.
    readonly Dictionary<RoomPlayer, PlayerScore> currentLeaderboard = [];
    SharedObject shared = null!;

    /// <summary>Raised with the table when it has changed.</summary>
    public static Signal<IReadOnlyDictionary<RoomPlayer, PlayerScore>> OnLeaderboardChanged { get; } = new();

    /// <summary>Raised with what the player got points for, and how many.</summary>
    public static Signal<PointIncreaseSource, uint> OnPlayerPointsChanged { get; } = new();

    public static LeaderboardController? Instance { get => field.OrNone(); private set; }

    /// <summary>What the player's last points were for.</summary>
    public PointIncreaseSource LastPointIncreaseSource { get; private set; }

    static CurrentRoom Room => Multiplayer.Client.Room;

    protected override void Created()
    {
        Instance = this;
        shared = Object.Get<NetworkView>()!.Shared;
        shared.Receive<RoomPlayer, int, int, int, int, int, byte, byte>("OnPlayerScore", From.Anybody, OnPlayerScore);
        shared.Receive<int, int, int, int, byte, byte>("OnScoreGiven", From.Master, OnScoreGiven);
        shared.Receive<int, byte, int, int, int, byte>("OnBotScore", From.Master, OnBotScore);
        shared.Receive<RoomPlayer, int>("OnPlayerQuitGame", From.Anybody, (sender, _) => Remove(row => row == sender));
        shared.Receive<int, string, int[]>("OnRoundDecided", From.Master, OnRoundDecided);
    }

    protected override void Activated()
    {
        Hear(GameController.OnRestart, HandleOnRestart);
        Hear(Multiplayer.OnJoined, HandleOnJoined);
        Hear(Multiplayer.OnPlayerEntered, HandleOnPlayerEntered);
        Hear(Multiplayer.OnPlayerLeft, HandleOnPlayerLeft);
        Hear(Multiplayer.OnMasterChanged, HandleOnMasterChanged);
        Hear(Multiplayer.OnLeft, ClearCurrentLeaderboard);
    }

    void HandleOnRestart()
    {
        (isRoundFinished, isTimeUp) = (false, false);
        ClearCurrentLeaderboard();
    }

    public void ClearCurrentLeaderboard() => currentLeaderboard.Clear();

    void HandleOnJoined()
    {
        foreach (var player in Room.Players)
            AddRow(player);
        Announce();
    }

    void HandleOnPlayerEntered(RoomPlayer player)
    {
        AddRow(player);
        Announce();
        if (Room.IsMaster)
            SendTable(player);
    }

    void AddRow(RoomPlayer player) => currentLeaderboard.TryAdd(player, new PlayerScore(0, 0, 0, 0, player.Actor, IsBot: false));

    void Announce() => OnLeaderboardChanged.Raise(currentLeaderboard);

    void HandleOnPlayerLeft(RoomPlayer player)
    {
        if (!isRoundFinished)
            Remove(row => row == player);
    }

    /// <summary>The last master may have left before it could tell a late player, or decide the round.</summary>
    void HandleOnMasterChanged(RoomPlayer master)
    {
        if (master != Room.Local)
            return;
        SendTable(To.Others);
        if (isTimeUp)
            TimeIsUp();
        else
            EvaluateMatchEnd();
    }

    /// <summary>Takes a bot whose army is gone out of the table.</summary>
    public void RemoveBot(string botName)
    {
        if (!isRoundFinished)
            Remove(row => IsBot(row, botName));
    }

    void Remove(Func<RoomPlayer, bool> isMeant)
    {
        if (currentLeaderboard.Keys.FirstOrDefault(isMeant) is { } player)
            currentLeaderboard.Remove(player);
        Announce();
    }

    /// <summary>Tells the others that the player gives up.</summary>
    public void SendPlayerQuitGameRpc()
    {
        if (Room.IsJoined)
            shared.Call("OnPlayerQuitGame", To.Others, Room.Local.Actor);
    }
}

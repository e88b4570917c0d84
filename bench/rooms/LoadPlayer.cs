using System.Diagnostics;

namespace Skirmora.Bench;

/// <summary>Simulates a player's network traffic in a battle: sends the army's state twice a second, and five orders a second to the others.</summary>
sealed class LoadPlayer : IRoomScene
{
    const double CallEvery = 0.2;
    const double LongestStay = 120;

    /// <summary>How many seconds the friends' screen waits before it asks again where friends are.</summary>
    const double LookEvery = 5;

    static readonly byte[] State = new byte[73];
    static readonly byte[] Order = new byte[22];

    readonly RoomClient client;
    readonly Func<double> clock;
    readonly List<float> delays;
    readonly Random random;
    SharedObject? army;
    double nextCall;
    double leaveAt;
    double nextLook;

    /// <param name="delays">Collects how many milliseconds each order took from one player to another.</param>
    public LoadPlayer(Region region, string room, int seed, Func<double> clock, List<float> delays)
    {
        (this.clock, this.delays, random) = (clock, delays, new Random(seed));
        client = new RoomClient(this, clock, "nobody yet") { Regions = [region] };
        client.LobbyEntered += () => client.JoinOrCreate(room, new RoomOptions());
        client.Room.Joined += Start;
        client.Disconnected += _ => Lost++;
        client.Connect("Skirmora", "bench", region.Name);
    }

    /// <summary>The friends whom the player keeps looking for, if any.</summary>
    public IReadOnlyList<string> Friends { get; set; } = [];

    public int Lost { get; private set; }
    public bool IsPlaying => client.Room.IsJoined;

    void Start()
    {
        army = client.Room.Objects.Make("Army", default)!;
        nextCall = clock() + random.NextDouble() * CallEvery;
        leaveAt = clock() + random.NextDouble() * LongestStay;
    }

    public void Update()
    {
        client.Update();
        if (Friends.Count > 0 && clock() > nextLook)
        {
            nextLook = clock() + LookEvery * (0.5 + random.NextDouble());
            client.FindFriends(Friends);
        }
        if (!IsPlaying || clock() < nextCall)
            return;
        nextCall += CallEvery;
        army!.Call("Go", To.Others, Now, Order);
        if (clock() > leaveAt)
            client.LeaveRoom();
    }

    // The time in microseconds, which wraps around.
    static int Now => unchecked((int)(Stopwatch.GetTimestamp() / (Stopwatch.Frequency / 1_000_000)));

    void IRoomScene.Load(string map, Action loaded) => loaded();

    bool IRoomScene.Create(SharedObject made)
    {
        made.Stream(state => state.Add(State), _ => { });
        made.Receive("Go", From.Owner, (int sentAt, byte[] order) => delays.Add(unchecked(Now - sentAt) / 1000f));
        return true;
    }

    void IRoomScene.Destroy(SharedObject gone)
    {
    }
}

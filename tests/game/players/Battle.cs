using Skirmora.Rooms.Tests;
using Skirmora.Server.Tests;

namespace Skirmora.Tests;

/// <summary>Several players in one process and one room, each with a whole copy of the game.</summary>
public sealed class Battle(double frame = Time.Step) : Meeting(frame), IDisposable
{
    readonly List<GamePlayer> players = [];

    /// <summary>Servers of a cluster talk to each other in real time, so the players' time may run at most five times as fast.</summary>
    static readonly TimeSpan FrameOfCluster = TimeSpan.FromSeconds(Time.Step / 5);

    bool isServed, isClustered;
    RealServer? server;

    /// <summary>Opens the service on a real port, for players who connect over real sockets.</summary>
    /// <param name="folder">Where the service keeps the accounts.</param>
    public async Task<RealServer> Serve(string folder)
    {
        isServed = true;
        return server = await RealServer.Start(folder, () => Now);
    }

    /// <summary>Starts a server of the cluster in its own process, with its own clock.</summary>
    /// <param name="folder">Where the servers keep their shared data.</param>
    public async Task<ServerProcess> ServeInCluster(string folder)
    {
        isServed = isClustered = true;
        return await ServerProcess.Start(folder);
    }

    public override void Until(Func<bool> happened)
    {
        if (isClustered)
            Patience.Until(() =>
            {
                Wait(Time.Step);
                return happened();
            });
        else
            base.Until(happened);
    }

    /// <summary>Adds a player who can connect to the service, but hasn't done so yet.</summary>
    /// <param name="prepare">Registers what the player's game needs besides its own templates and scenes.</param>
    public GamePlayer Add(string name, Action? prepare = null)
    {
        var player = new GamePlayer(Service, name, Delay, (float)Frame);
        players.Add(player);
        player.Client.Regions = [new Region("here", player.Cable.Connect)];
        if (prepare != null)
            player.Do(prepare);
        return player;
    }

    /// <summary>Adds a player, and runs the whole program until it reaches the main screen.</summary>
    /// <param name="server">The server on which the player meets others; null for a service in this process.</param>
    /// <param name="isOnIslands">Whether battles take place on the real islands instead of a plain one.</param>
    public GamePlayer Start(string name, Uri? server = null, bool isOnIslands = false, int level = 1)
    {
        var player = Add(name, () =>
        {
            PlayerTest.CutOffWeb();
            Settings.SetText("PlayerName", Multiplayer.Client.Nick);
            SceneObject.Find("Multiplayer")!.Destroy();
            Registry.Fill();
            if (!isOnIslands)
                Arena.ReplaceMaps();
            Veteran.Begin();
            FirstScene.Open(level);
        });
        if (server != null)
            player.Cable.Open = player.Ask(() => Servers.At(server).Open);
        player.Client.Regions = [new Region("here", player.Cable.Connect) { Address = server }];
        player.Client.Trouble.Delay = Delay;
        Wait(2);
        return player;
    }

    /// <summary>Adds a player to the room, and waits until all other clients have been told. The first player is the master.</summary>
    /// <param name="prepare">Registers what the player's game needs besides its own templates and scenes.</param>
    public GamePlayer Join(string name, Action? prepare = null)
    {
        var player = Add(name, prepare);
        var client = player.Client;
        client.Connect("Skirmora", "1.0", "here");
        Until(() => client.IsReady);
        client.JoinOrCreate("Valhalla", new RoomOptions());
        Until(() => client.Room.IsJoined);
        Wait(2 * Delay + Time.Step);
        return player;
    }

    /// <summary>Does something in the game of each player whose machine is on.</summary>
    public void DoAll(Action order) => players.FindAll(player => !player.IsOff).ForEach(player => player.Do(order));

    protected override void UpdateService()
    {
        if (server == null)
            base.UpdateService();
        else
            server.Update();
    }

    protected override void LiveFrame()
    {
        foreach (var player in players)
        {
            if (!player.IsOff)
                player.Frame();
        }
        if (!isServed)
            return;
        if (isClustered)
            Thread.Sleep(FrameOfCluster);
        players.ForEach(player => player.AwaitWeb());
        AwaitAnswers(players.Select(player => player.Cable));
    }

    public void Dispose() => players.ForEach(player => player.End());
}

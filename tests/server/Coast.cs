using System.Diagnostics;
using Microsoft.AspNetCore.Builder;
using Skirmora.Rooms;
using Skirmora.Rooms.Tests;

namespace Skirmora.Server.Tests;

/// <summary>Servers on real ports, and players who reach them over real sockets in real time.</summary>
public sealed class Coast : IAsyncDisposable
{
    readonly Stopwatch watch = Stopwatch.StartNew();
    readonly List<WebApplication> servers = [];
    readonly List<ServerProcess> processes = [];
    readonly List<Islander> players = [];

    public string Folder { get; } = Directory.CreateTempSubdirectory("skirmora-").FullName;

    /// <summary>Starts a server and says where it is.</summary>
    public async Task<Uri> Serve()
    {
        var port = ServerProcess.FreePort();
        var server = GameServer.Build(new Settings { Address = "127.0.0.1", Port = port, Data = Folder });
        await server.StartAsync();
        servers.Add(server);
        return new Uri($"ws://127.0.0.1:{port}");
    }

    public Task Stop() => servers[0].StopAsync();

    /// <summary>Starts a server of the cluster in a process of its own.</summary>
    public async Task<ServerProcess> ServeInCluster()
    {
        var process = await ServerProcess.Start(Folder, inCluster: true);
        processes.Add(process);
        return process;
    }

    /// <summary>The secret of a player's install, the same for the same name.</summary>
    public static string SecretOf(string name) => name.PadLeft(36, '-');

    /// <summary>A player who is on the way to a server.</summary>
    public Islander Add(string name, Uri server)
    {
        var region = WebSocketConnection.Region("here", server, SecretOf(name));
        var player = new Islander(name, new Cable(region.Open), () => watch.Elapsed.TotalSeconds);
        player.Client.Regions = [region with { Open = player.Cable.Connect }];
        player.Client.Connect("Skirmora", "1.0", "here");
        players.Add(player);
        return player;
    }

    /// <summary>A player in a room that everybody may open.</summary>
    public Islander Join(string name, Uri server, string room = "Valhalla") =>
        Enter(name, server, client => client.JoinOrCreate(room, new RoomOptions()));

    /// <summary>A player who goes its own way into a room.</summary>
    public Islander Enter(string name, Uri server, Action<RoomClient> go)
    {
        var player = Add(name, server);
        Until(() => player.Client.IsReady);
        go(player.Client);
        Until(() => player.Room.IsJoined);
        return player;
    }

    public void Wait(double seconds)
    {
        for (var end = watch.Elapsed.TotalSeconds + seconds; watch.Elapsed.TotalSeconds < end; Thread.Sleep(5))
            players.ForEach(player => player.Client.Update());
    }

    public void Until(Func<bool> happened)
    {
        for (var end = watch.Elapsed.TotalSeconds + 120; !happened(); Wait(0.01))
            Assert.True(watch.Elapsed.TotalSeconds < end, "It never happens.");
    }

    public async ValueTask DisposeAsync()
    {
        players.ForEach(player => player.Client.Disconnect());
        processes.ForEach(process => process.Dispose());
        foreach (var server in servers)
        {
            await server.StopAsync();
            await server.DisposeAsync();
        }
        Directory.Delete(Folder, recursive: true);
    }
}

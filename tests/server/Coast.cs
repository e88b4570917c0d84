using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Skirmora.Rooms;
using Skirmora.Rooms.Tests;

namespace Skirmora.Server.Tests;

/// <summary>Servers on real ports, and players who reach them over real sockets.</summary>
/// <param name="isOnPostgres">Whether the accounts are in a PostgreSQL database instead of the folder.</param>
public sealed class Coast(bool isOnPostgres = false) : Meeting(frame: 0.05), IAsyncDisposable
{
    readonly string? database = isOnPostgres ? PostgresSchema.Make() : null;
    readonly List<ServerProcess> processes = [];
    readonly List<Islander> players = [];
    RealServer? server;

    public string Folder { get; } = Directory.CreateTempSubdirectory("skirmora-").FullName;

    /// <summary>The command-line settings that say where the accounts are.</summary>
    public string[] WhereAccountsAre => database == null ? ["--data", Folder] : ["--database", database];

    internal Database OpenDatabase() => Database.Open(new() { Data = Folder, Database = database });

    /// <inheritdoc cref="RealServer.AddNewerColumns"/>
    public void AddNewerColumns() => RealServer.AddNewerColumns(Folder, database);

    /// <summary>Starts a server and returns its address.</summary>
    /// <param name="places">How many connections it accepts.</param>
    /// <param name="season">The times of the league's seasons, as on the command line.</param>
    /// <param name="time">The league's clock.</param>
    /// <param name="isOpen">Whether other machines can reach it, too.</param>
    public async Task<Uri> Serve(int places = 10_000, string? season = null, TimeProvider? time = null, bool isOpen = false)
    {
        server = await RealServer.Start(Folder, () => Now, places, season, time, database: database, isOpen: isOpen);
        return server.Address;
    }

    /// <summary>The warnings and errors that the server has logged.</summary>
    public IReadOnlyCollection<string> Warnings => server!.Warnings;

    /// <inheritdoc cref="RealServer.Requests"/>
    public IEnumerable<string> Requests => server!.Requests;

    public Task Stop() => server!.Stop();

    /// <summary>Starts a server of the cluster in its own process, with its own clock.</summary>
    public Task<ServerProcess> ServeInCluster() => ServeApart(isAlone: false);

    /// <summary>Starts a server in its own process, inside the cluster or alone.</summary>
    public async Task<ServerProcess> ServeApart(bool isAlone)
    {
        var process = await ServerProcess.Start(Folder, isAlone, database);
        processes.Add(process);
        // A newer version joins the cluster, too.
        AddNewerColumns();
        return process;
    }

    /// <summary>
    /// The server's address in the local network: connections to it seem to come from another machine. Without a network, the test is skipped.
    /// </summary>
    public static Uri FromOutside(Uri server) => AllFromOutside(server)[0];

    /// <summary>The same for each address that this machine has there.</summary>
    public static Uri[] AllFromOutside(Uri server)
    {
        Uri[] all = [.. NetworkInterface.GetAllNetworkInterfaces().SelectMany(card => card.GetIPProperties().UnicastAddresses).Select(known => known.Address)
            .Where(address => address.AddressFamily == AddressFamily.InterNetwork && !IPAddress.IsLoopback(address))
            .Select(own => new UriBuilder(server) { Host = $"{own}" }.Uri)];
        Assert.SkipWhen(all.Length == 0, "This machine has no address but its own.");
        return all;
    }

    /// <summary>The secret that identifies a player to the server. It depends only on the player's name.</summary>
    public static string SecretOf(string name) => name.PadLeft(36, '-');

    /// <summary>Adds a player who starts connecting to a server.</summary>
    /// <param name="dialler">Opens the connection; null for the usual way.</param>
    public Islander Add(string name, Uri server, HttpMessageInvoker? dialler = null)
    {
        var region = WebSocketConnection.Region("here", server, SecretOf(name), dialler);
        var player = new Islander(name, new Cable(region.Open), () => Now);
        player.Client.Connect("Skirmora", "1.0", "here");
        players.Add(player);
        return player;
    }

    /// <summary>Adds a player to a room, which opens if it doesn't exist yet.</summary>
    public Islander Join(string name, Uri server, string room = "Valhalla", HttpMessageInvoker? dialler = null) =>
        Enter(name, server, client => client.JoinOrCreate(room, new RoomOptions()), dialler);

    /// <summary>Adds a player who enters a room in the given way.</summary>
    public Islander Enter(string name, Uri server, Action<RoomClient> go, HttpMessageInvoker? dialler = null)
    {
        var player = Add(name, server, dialler);
        Until(() => player.Client.IsReady);
        go(player.Client);
        Until(() => player.Room.IsJoined);
        return player;
    }

    protected override void UpdateService() => server?.Update();

    protected override void LiveFrame()
    {
        players.ForEach(player => player.Client.Update());
        AwaitAnswers(players.Select(player => player.Cable));
    }

    /// <summary>Also waits in real time, because what happens between servers doesn't follow the players' clock.</summary>
    public override void Until(Func<bool> happened) => Patience.Until(() =>
    {
        Wait(0.05);
        return happened();
    });

    public async ValueTask DisposeAsync()
    {
        players.ForEach(player => player.Client.Disconnect());
        processes.ForEach(process => process.Dispose());
        if (server != null)
            await server.DisposeAsync();
        Directory.Delete(Folder, recursive: true);
    }
}

using System.Net;
using System.Net.Sockets;

namespace Skirmora.Server;

/// <summary>The settings from the command line.</summary>
sealed record Settings
{
    public const string Help = """
        ./serve [settings]

          --address 192.168.1.5         serves only this address of the machine, such as localhost; all by default
          --port 7000                   the port for players; 7777 by default
          --certificate server.pem      speaks TLS, with a certificate and its key in one file
          --data /var/lib/skirmora      the folder for the accounts and the owner's files; ~/.local/share/Skirmora/server by default
          --season 3m+11m+1m            seasons of the league: time to join, to play, for the results; 4d+8d+2d by default. Ends a running season that has other times
          --cluster play.example:7000   joins the servers that share the accounts; this is where players reach this one
          --private 10.0.0.5            where the cluster's servers on other machines reach this one; strangers must not
          --database Host=10.0.0.9      keeps the accounts in PostgreSQL, for servers on several machines; by default in a file in the data folder

        ./serve gift OLE_1042 500 gold  gives a player gold, rubies or globes, even while servers run; --data and --database as above
        """;

    /// <summary>How much memory a connection takes up, with TLS.</summary>
    const int BytesOfConnection = 64 << 10;

    static readonly long QuarterOfMemory = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 4;

    public string Address { get; init; } = "*";
    public int Port { get; init; } = 7777;
    public string? Certificate { get; init; }

    /// <summary>The folder for the accounts and the owner's files. If none is named, one inside the user's own data folder is used.</summary>
    public string Data { get => field ??= FindUsualFolder(); init; }

    /// <summary>The times of the league's seasons; null leaves a running season as it is.</summary>
    public SeasonTimes? Season { get; init; }

    /// <summary>The address at which players reach this server of a cluster; null if it runs alone.</summary>
    public string? Cluster { get; init; }

    /// <summary>
    /// The address at which the cluster's other servers reach this one; null if all are on this machine. Its port is the players' port plus 1000.
    /// </summary>
    public IPAddress? Private { get; init; }

    /// <summary>How to reach the PostgreSQL database with the accounts; null if they are in a file. It may contain a password.</summary>
    public string? Database { get; init; }

    /// <summary>When more players than this connect, one who isn't in a room is disconnected. They may take up a quarter of the memory.</summary>
    public int MaxConnections { get; init; } = (int)Math.Min(10_000, QuarterOfMemory / BytesOfConnection);

    /// <summary>How much memory may be taken up by what the rooms keep for players, such as messages that these haven't read yet, in bytes.</summary>
    public long MaxMemory { get; init; } = QuarterOfMemory;

    /// <summary>How many requests a player can send in a burst. After that, only two a second are allowed.</summary>
    public int RequestsAtOnce { get; init; } = 60;

    static string FindUsualFolder() => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Skirmora", "server");

    /// <summary>Reads the command line. If it isn't valid, returns null and the reason.</summary>
    public static Settings? Read(string[] words, out string reason)
    {
        var settings = new Settings();
        reason = "";
        foreach (var pair in words.Chunk(2))
        {
            switch (pair)
            {
                case ["--address", var address] when address == "localhost" || ReadAddress(address) != null:
                    settings = settings with { Address = address };
                    break;
                case ["--port", var text] when ushort.TryParse(text, out var port):
                    settings = settings with { Port = port };
                    break;
                case ["--certificate", var file]:
                    settings = settings with { Certificate = file };
                    break;
                case ["--data", var folder]:
                    settings = settings with { Data = folder };
                    break;
                case ["--season", var text] when SeasonTimes.Read(text) is { } times:
                    settings = settings with { Season = times };
                    break;
                case ["--cluster", var address] when IsHostWithPort(address):
                    settings = settings with { Cluster = address };
                    break;
                case ["--private", var text] when ReadAddress(text) is { } address:
                    settings = settings with { Private = address };
                    break;
                case ["--database", var address]:
                    settings = settings with { Database = address };
                    break;
                default:
                    reason = $"This setting isn't known, or its value doesn't fit: {string.Join(' ', pair)}";
                    return null;
            }
        }
        reason = settings switch
        {
            // Otherwise a service would begin with new accounts, in a folder with this name.
            { Data: ['~', ..] and var folder } => $"Only a shell replaces the ~ in --data {folder}, so write the whole path.",
            { Database: null, Private: { } address } when !IPAddress.IsLoopback(address) =>
                "Servers on several machines can't share a file. Besides --private they need --database.",
            // Without it, servers on several machines would all claim to be at the same address, and end each other.
            { Database: not null, Cluster: not null, Private: null } =>
                "With --database, a cluster needs --private: the address at which its other servers reach this one.",
            _ => "",
        };
        return reason == "" ? settings : null;
    }

    /// <summary>Games add this to the "wss://" with which they reached the cluster, so it must be complete without it.</summary>
    static bool IsHostWithPort(string text) =>
        text.LastIndexOf(':') is > 0 and var colon && Uri.CheckHostName(text[..colon]) != UriHostNameType.Unknown && ushort.TryParse(text[(colon + 1)..], out _);

    /// <summary>The address in this text; null if it isn't a complete one. .NET also reads "10.5", as 10.0.0.5.</summary>
    static IPAddress? ReadAddress(string text) =>
        IPAddress.TryParse(text, out var address) && (address.AddressFamily == AddressFamily.InterNetworkV6 || $"{address}" == text) ? address : null;
}

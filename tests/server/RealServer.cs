using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Routing;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;

namespace Skirmora.Server.Tests;

/// <summary>A server in this process, on a real port. Its rooms use the test's clock.</summary>
public sealed class RealServer : IAsyncDisposable
{
    readonly WebApplication program;

    readonly Diary diary = new();

    RealServer(WebApplication program)
    {
        this.program = program;
        program.Services.GetRequiredService<ILoggerFactory>().AddProvider(diary);
    }

    /// <summary>The warnings and errors that it has logged.</summary>
    public IReadOnlyCollection<string> Warnings => diary.Warnings;

    /// <summary>Where players reach it.</summary>
    public Uri Address => new(program.Urls.Single().Replace("http", "ws").Replace("[::]", "127.0.0.1"));

    /// <summary>All requests that it handles, such as "GET /users/{whose}/friendships".</summary>
    public IEnumerable<string> Requests =>
        from source in ((IEndpointRouteBuilder)program).DataSources
        from request in source.Endpoints.OfType<RouteEndpoint>()
        select $"{request.Metadata.GetMetadata<HttpMethodMetadata>()?.HttpMethods[0] ?? "GET"} {request.RoutePattern.RawText}";

    /// <summary>Lets its rooms do what is due by the test's clock.</summary>
    public void Update() => program.Services.GetRequiredService<Turns>().Take(rooms => rooms.Update()).Wait();

    /// <param name="folder">Where it keeps the accounts.</param>
    /// <param name="clock">The time of its rooms, in seconds; null for this machine's clock.</param>
    /// <param name="places">How many connections it accepts.</param>
    /// <param name="season">The times of the league's seasons, as on the command line.</param>
    /// <param name="time">The league's clock.</param>
    /// <param name="isPatient">
    /// Whether players may send any number of requests. Otherwise, they may send too many, because their clock can run faster in tests.
    /// </param>
    /// <param name="database">The PostgreSQL database with the accounts, if they aren't in the folder.</param>
    /// <param name="isOpen">Whether other machines can reach it, too.</param>
    /// <param name="certificate">A file with its certificate and key, if players shall reach it over TLS.</param>
    /// <param name="origin">Says where a connection comes from; null for what the network says.</param>
    public static async Task<RealServer> Start(
        string folder, Func<double>? clock, int places = 10_000, string? season = null, TimeProvider? time = null, bool isPatient = false, string? database = null,
        bool isOpen = false, string? certificate = null, Func<IPEndPoint, IPEndPoint>? origin = null)
    {
        var settings = new Settings
        {
            Address = isOpen ? "*" : "127.0.0.1",
            Port = 0,
            Data = folder,
            Database = database,
            Certificate = certificate,
            MaxConnections = places,
            Season = season == null ? null : SeasonTimes.Read(season),
            RequestsAtOnce = isPatient ? int.MaxValue : 60,
        };
        var server = new RealServer(GameServer.Build(settings, clock, time, origin));
        await server.program.StartAsync();
        return server;
    }

    /// <summary>Adds a column to each table of the accounts, as a newer version of the server may do.</summary>
    /// <param name="database">The PostgreSQL database with the accounts, if they aren't in the folder.</param>
    public static void AddNewerColumns(string folder, string? database = null)
    {
        using var accounts = Database.Open(new() { Data = folder, Database = database });
        if (accounts.HasTable("newer"))
            return;
        var tables = accounts.List(static row => row.GetString(0), database == null
            ? "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite%'"
            : "SELECT tablename FROM pg_tables WHERE schemaname = current_schema()");
        accounts.Create($"CREATE TABLE newer (id INTEGER); {string.Concat(tables.Select(static table => $"ALTER TABLE {table} ADD COLUMN newer INTEGER NOT NULL DEFAULT 0;"))}");
    }

    /// <summary>Stops the server properly.</summary>
    public Task Stop() => program.StopAsync();

    /// <summary>Breaks all connections and closes the port, without telling anybody.</summary>
    public Task Kill() => program.Services.GetRequiredService<IServer>().StopAsync(new CancellationToken(canceled: true));

    public async ValueTask DisposeAsync()
    {
        await program.StopAsync();
        await program.DisposeAsync();
    }
}

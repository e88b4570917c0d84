using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Microsoft.Extensions.Logging.Console;
using Orleans.Configuration;
using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>The server: one port for players' sockets and for the question whether it is well.</summary>
static class GameServer
{
    /// <param name="clock">The seconds by which the rooms live; else those of this machine.</param>
    /// <param name="time">The date by which the league lives; else that of this machine.</param>
    public static WebApplication Build(Settings settings, Func<double>? clock = null, TimeProvider? time = null)
    {
        // Settings for some other server may lie in the folder where this one is started.
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        // Its owner's files belong there, wherever the accounts are.
        Directory.CreateDirectory(settings.Data);
        Log(builder.Logging);
        Listen(builder, settings);
        var services = builder.Services;
        services.AddRateLimiter(RequestLimits.Set);
        services.AddSingleton(_ => Database.Open(settings)).AddSingleton<Clerk>().AddSingleton<Accounts>().AddSingleton<Asker>()
            .AddSingleton<Profiles>().AddSingleton<Friendships>().AddSingleton<SavedGames>().AddSingleton<SavesUnderWay>().AddSingleton<PlayerRequests>()
            .AddSingleton(settings).AddSingleton(time ?? TimeProvider.System).AddSingleton<Transactions>().AddSingleton<Seasons>().AddSingleton<League>()
            .AddSingleton<ResultsPage>().AddSingleton<Tuning>().AddSingleton<Invites>().AddSingleton<Messages>().AddSingleton<Entries>().AddSingleton<Offers>()
            .AddSingleton<Certificate>();
        services.AddTransient<Warnings>().AddSingleton<FailedRequests>();
        services.AddSingleton(provider =>
            new RoomService(clock ?? StartClock(), settings.Cluster ?? "", settings.MaxConnections) { Log = provider.GetRequiredService<Warnings>().Write });
        services.AddHostedService<Pulse>().AddHostedService<Courier>().AddHostedService<Inspector>();
        if (settings.Cluster != null)
            JoinCluster(builder, settings);

        var app = builder.Build();
        // Before anybody comes: without these there is nothing to serve.
        app.Services.GetRequiredService<Certificate>();
        app.Services.GetRequiredService<Accounts>();
        var (clerk, friendships) = (app.Services.GetRequiredService<Clerk>(), app.Services.GetRequiredService<Friendships>());
        app.Services.GetRequiredService<RoomService>().FriendsOf = id => clerk.Ask(() => friendships.Of(id));
        // First, as the limits depend on who comes, and whether with a socket.
        app.UseWebSockets();
        app.Use(app.Services.GetRequiredService<FailedRequests>().Contain);
        app.Use(RequestLimits.EndLate);
        var asker = app.Services.GetRequiredService<Asker>();
        app.Use(asker.Recognize);
        app.UseRateLimiter();
        app.Use(app.Services.GetRequiredService<SavesUnderWay>().Admit);
        app.Use(asker.Confirm);
        app.Map("/", Serve);
        app.MapGet("/health", (RoomService rooms) => rooms.Status);
        app.MapGet("/league", (ResultsPage page, HttpContext context) => page.Send(context));
        app.MapGet(Tuning.Path, (Tuning tuning, HttpContext context) => tuning.Send(context));
        app.Services.GetRequiredService<PlayerRequests>().Map(app);
        app.Lifetime.ApplicationStopping.Register(app.Services.GetRequiredService<RoomService>().Stop);
        return app;
    }

    static void Log(ILoggingBuilder log)
    {
        log.AddSimpleConsole(line => (line.SingleLine, line.TimestampFormat) = (true, "yyyy-MM-dd HH:mm:ss "));
        // A slow terminal must not hold up the battles.
        log.Services.Configure<ConsoleLoggerOptions>(console => console.QueueFullMode = ConsoleLoggerQueueFullMode.DropWrite);
        log.SetMinimumLevel(LogLevel.Warning);
        log.AddFilter("Skirmora", LogLevel.Information).AddFilter("Microsoft.Hosting.Lifetime", LogLevel.Information);
        // What keeps the server from starting is said once, by the program.
        log.AddFilter("Microsoft.Extensions.Hosting", LogLevel.Critical);
        // Whoever breaks off in the middle of a request would write a page here. What fails in this program is written down by itself.
        log.AddFilter("Microsoft.AspNetCore.Server.Kestrel", LogLevel.Critical);
        // These report every try to reach a server that is gone.
        log.AddFilter("Orleans", LogLevel.Critical).AddFilter("Polly", LogLevel.Critical);
    }

    static void Listen(WebApplicationBuilder builder, Settings settings)
    {
        builder.WebHost.UseUrls($"{(settings.Certificate == null ? "http" : "https")}://{settings.Address}:{settings.Port}");
        // The rooms choose who has to go. A refusal here would hit whoever comes, and write a page of log each time.
        builder.WebHost.ConfigureKestrel(kestrel => kestrel.Limits.MaxConcurrentUpgradedConnections = null);
        if (settings.Certificate == null)
            return;
        builder.WebHost.UseKestrelHttpsConfiguration();
        // The web server would look for it beside the program, not where the server is started.
        var file = Path.GetFullPath(settings.Certificate);
        builder.Configuration["Kestrel:Certificates:Default:Path"] = file;
        builder.Configuration["Kestrel:Certificates:Default:KeyPath"] = file;
    }

    /// <summary>Who has one long address has all that begin with the same 64 bits.</summary>
    public static IPAddress HomeOf(IPAddress address) =>
        address.IsIPv4MappedToIPv6 || address.AddressFamily == AddressFamily.InterNetwork
            ? address
            : new IPAddress([.. address.GetAddressBytes()[..8], .. new byte[8]]);

    static void JoinCluster(WebApplicationBuilder builder, Settings settings)
    {
        builder.Services.AddHostedService<Gossip>()
            // After a crash of several servers the cluster takes its time. Players needn't wait for that.
            .Configure<HostOptions>(host => host.ServicesStartConcurrently = true);
        builder.UseOrleans(silo => silo
            .ConfigureEndpoints(settings.Private, siloPort: settings.Port + 1000, gatewayPort: 0)
            // How long a crashed server counts as one that must be asked before others may join: three times this.
            .Configure<ClusterMembershipOptions>(cluster => cluster.IAmAliveTablePublishTimeout = TimeSpan.FromSeconds(3))
            .Services.AddSingleton<IMembershipTable, MemberTable>());
    }

    static Func<double> StartClock()
    {
        var start = Stopwatch.GetTimestamp();
        return () => Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    static async Task Serve(HttpContext context, Accounts accounts, Clerk clerk, RoomService rooms)
    {
        long? Find() => accounts.Find(PlayerRequests.SecretOf(context.Request), context.Connection.RemoteIpAddress!);
        if (!context.WebSockets.IsWebSocketRequest || (Asker.Of(context) ?? await clerk.Ask(Find)) is not { } id)
        {
            context.Response.StatusCode = StatusCodes.Status401Unauthorized;
            return;
        }
        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        var messages = new MessageSocket(socket, Limits.MessageBytes);
        var visitor = rooms.Connect($"{id}", messages.Send, messages.Close, $"{HomeOf(context.Connection.RemoteIpAddress!)}");
        try
        {
            await messages.Run(message => rooms.Receive(visitor, message));
        }
        finally
        {
            rooms.Disconnect(visitor);
        }
    }
}

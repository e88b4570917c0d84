using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Https;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Console;
using Orleans.Configuration;
using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>The server: one port for players' sockets, their requests and health checks.</summary>
static class GameServer
{
    /// <summary>
    /// The most bytes that the web server reads ahead. What players send while they have to wait stays in the network, and not in the memory.
    /// </summary>
    const int MostUnread = 2 * Limits.MessageBytes;

    /// <param name="clock">The rooms' clock, in seconds; null for this machine's clock.</param>
    /// <param name="time">The league's clock; null for this machine's clock.</param>
    /// <param name="origin">Says where a connection comes from; null for what the network says.</param>
    public static WebApplication Build(Settings settings, Func<double>? clock = null, TimeProvider? time = null, Func<IPEndPoint, IPEndPoint>? origin = null)
    {
        // Not the working directory: it may contain another server's settings.
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        // Needed even if the accounts are in a database elsewhere, because this folder also holds the owner's files.
        Directory.CreateDirectory(settings.Data);
        Log(builder.Logging);
        Listen(builder, settings, origin);
        var services = builder.Services;
        services.AddRateLimiter(RequestLimits.Set);
        services.AddSingleton(_ => Database.Open(settings)).AddSingleton<Clerk>().AddSingleton<Disk>().AddSingleton<Accounts>().AddSingleton<Asker>()
            .AddSingleton<Profiles>().AddSingleton<Friendships>().AddSingleton<SavedGames>().AddSingleton<Doorman>().AddSingleton<PlayerRequests>()
            .AddSingleton(settings).AddSingleton(time ?? TimeProvider.System).AddSingleton<Transactions>().AddSingleton<Seasons>().AddSingleton<League>()
            .AddSingleton<ResultsPage>().AddSingleton<Tuning>().AddSingleton<Invites>().AddSingleton<Messages>().AddSingleton<Entries>().AddSingleton<Offers>()
            .AddSingleton<Certificate>().AddSingleton(new Guests(settings.MaxConnections));
        services.AddTransient<Warnings>().AddSingleton<FailedRequests>();
        services.AddSingleton<SocketTransportFactory>().AddSingleton<IConnectionListenerFactory, Door>();
        services.Configure<SocketTransportOptions>(sockets => sockets.MaxReadBufferSize = MostUnread);
        services.AddSingleton(provider =>
        {
            var rooms = new RoomService(clock ?? StartClock(), settings.Cluster ?? "", settings.MaxConnections, settings.MaxMemory);
            rooms.Log = provider.GetRequiredService<Warnings>().Write;
            return new Turns(rooms, StartClock());
        });
        services.AddHostedService<Pulse>().AddHostedService<Courier>().AddHostedService<Inspector>();
        if (settings.Cluster != null)
            JoinCluster(builder, settings);

        var app = builder.Build();
        // Created now, so that the server doesn't start if one of them fails.
        app.Services.GetRequiredService<Certificate>();
        app.Services.GetRequiredService<Accounts>();
        var (turns, clerk, friendships) =
            (app.Services.GetRequiredService<Turns>(), app.Services.GetRequiredService<Clerk>(), app.Services.GetRequiredService<Friendships>());
        _ = turns.Take(rooms => rooms.FriendsOf = (visitor, tell) => _ = FindFriends(visitor, tell));
        app.Use(async (context, next) =>
        {
            await Caller.Of(context).Turn;
            // A request can come in thousands of pieces, and the web server would be busy with each. The game never sends any.
            if (context.Request.Headers.TransferEncoding.Count > 0)
                context.Abort();
            else
                await next(context);
        });
        // The rate limits depend on who sends the request, and on whether it opens a socket, so that is found out first.
        app.UseWebSockets();
        app.Use(app.Services.GetRequiredService<FailedRequests>().Contain);
        app.Use(RequestLimits.EndLate);
        var asker = app.Services.GetRequiredService<Asker>();
        app.Use(asker.Recognize);
        app.UseRateLimiter();
        app.Use(asker.Confirm);
        app.Map("/", Serve);
        app.MapGet("/health", async (Turns turns) => await turns.Take(rooms => rooms.Status) + "\n");
        // These two are the same for everybody and kept in memory, so it doesn't matter how many people behind one address ask for them.
        app.MapGet("/league", (ResultsPage page, HttpContext context) => page.Send(context)).DisableRateLimiting();
        app.MapGet(Tuning.Path, (Tuning tuning, HttpContext context) => tuning.Send(context)).DisableRateLimiting();
        app.Services.GetRequiredService<PlayerRequests>().Map(app);
        app.Lifetime.ApplicationStopping.Register(() => turns.Take(rooms => rooms.Stop()));
        return app;

        async Task FindFriends(Visitor visitor, Action<IReadOnlySet<string>> tell)
        {
            var found = await clerk.Ask(() => friendships.Of(visitor.UserId), visitor.Home.Address, visitor.UserId);
            await turns.Take(_ => tell(found), visitor.Home.Address, visitor.UserId);
        }
    }

    static void Log(ILoggingBuilder log)
    {
        log.AddSimpleConsole(line => (line.SingleLine, line.TimestampFormat) = (true, "yyyy-MM-dd HH:mm:ss "));
        // A slow terminal must not hold up the battles, so lines that it can't take are dropped.
        log.Services.Configure<ConsoleLoggerOptions>(console => console.QueueFullMode = ConsoleLoggerQueueFullMode.DropWrite);
        log.SetMinimumLevel(LogLevel.Warning);
        log.AddFilter("Skirmora", LogLevel.Information).AddFilter("Microsoft.Hosting.Lifetime", LogLevel.Information);
        // The program itself reports why the server can't start.
        log.AddFilter("Microsoft.Extensions.Hosting", LogLevel.Critical);
        // Otherwise every interrupted request would log a stack trace. Failures in this program are logged separately.
        log.AddFilter("Microsoft.AspNetCore.Server.Kestrel", LogLevel.Critical);
        // Otherwise every attempt to reach a server that is gone would be logged.
        log.AddFilter("Orleans", LogLevel.Critical).AddFilter("Polly", LogLevel.Critical).AddFilter(typeof(ClusterServer).FullName, LogLevel.Critical);
    }

    static void Listen(WebApplicationBuilder builder, Settings settings, Func<IPEndPoint, IPEndPoint>? origin)
    {
        var address = settings.Address.Contains(':') ? $"[{settings.Address}]" : settings.Address;
        builder.WebHost.UseUrls($"{(settings.Certificate == null ? "http" : "https")}://{address}:{settings.Port}");
        // The room service disconnects idle players when it is full. A limit here would refuse every new connection instead, and log a stack trace
        // each time.
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Limits.MaxConcurrentUpgradedConnections = null;
            // Anybody can begin a request, even without an account. The game's own headers have some hundred bytes.
            kestrel.Limits.MaxRequestHeadersTotalSize = 8 * 1024;
            kestrel.Limits.RequestHeadersTimeout = TimeSpan.FromSeconds(5);
            kestrel.Limits.MaxRequestBufferSize = MostUnread;
            var guests = kestrel.ApplicationServices.GetRequiredService<Guests>();
            var doorman = kestrel.ApplicationServices.GetRequiredService<Doorman>();
            var certificate = kestrel.ApplicationServices.GetRequiredService<Certificate>();
            kestrel.ConfigureEndpointDefaults(port =>
            {
                // With TLS, clients could choose HTTP/2, and have many players on one connection. A Caller is only one.
                port.Protocols = HttpProtocols.Http1;
                if (origin != null)
                    port.Use(next => connection =>
                    {
                        connection.RemoteEndPoint = origin((IPEndPoint)connection.RemoteEndPoint!);
                        return next(connection);
                    });
                port.Use(next => connection => Caller.Admit(connection, next, guests, doorman));
                if (settings.Certificate != null)
                    port.UseHttps(new TlsHandshakeCallbackOptions { OnConnection = certificate.Show });
            });
        });
    }

    /// <summary>
    /// The address, or only the first 48 bits of an IPv6 address, because one customer of a provider can have all that start with them.
    /// </summary>
    public static IPAddress HomeOf(IPAddress address) =>
        address.IsIPv4MappedToIPv6 || address.AddressFamily == AddressFamily.InterNetwork
            ? address
            : new IPAddress([.. address.GetAddressBytes()[..6], .. new byte[10]]);

    /// <summary>What the room service calls the home. This machine has no limits there, because only the server's owner uses it.</summary>
    public static string NameOf(IPAddress address) => IPAddress.IsLoopback(address) ? "" : $"{HomeOf(address)}";

    static void JoinCluster(WebApplicationBuilder builder, Settings settings)
    {
        var own = new IPEndPoint(settings.Private ?? IPAddress.Loopback, settings.Port + 1000);
        MakeSureItIsFree(own);
        builder.Services.AddSingleton<Gossip>().AddSingleton<ClusterServers>().AddHostedService(services => services.GetRequiredService<Gossip>())
            // After several servers have crashed, the cluster takes a while to settle. Players needn't wait for that.
            .Configure<HostOptions>(host => host.ServicesStartConcurrently = true);
        builder.UseOrleans(silo => silo
            .ConfigureEndpoints(own.Address, siloPort: own.Port, gatewayPort: 0)
            .AddGrainService<ClusterServer>()
            .Configure<ClusterMembershipOptions>(cluster =>
            {
                // A server that joins must reach all others, except those that have been silent for three times this long. So crashed ones don't hold
                // it up for long.
                cluster.IAmAliveTablePublishTimeout = TimeSpan.FromSeconds(3);
                // To a server whose clock is fast, all others would seem to have been joining for too long, and it would end them.
                cluster.EvictWhenMaxJoinAttemptTimeExceeded = false;
            })
            .Services.AddSingleton<IMembershipTable, MemberTable>().AddSingleton<IFatalErrorHandler, Expulsion>());
    }

    /// <summary>Joining a cluster ends the server that had the same address before. If that one is still running, this one mustn't even try.</summary>
    static void MakeSureItIsFree(IPEndPoint own)
    {
        try
        {
            using var port = new TcpListener(own);
            port.Start();
        }
        catch (SocketException trouble)
        {
            throw new IOException($"The servers of a cluster talk 1000 above the players' port, but {own} can't be used: {trouble.Message}", trouble);
        }
    }

    static Func<double> StartClock()
    {
        var start = Stopwatch.GetTimestamp();
        return () => Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    static async Task Serve(HttpContext context, Accounts accounts, Clerk clerk, Turns turns, IHostApplicationLifetime life)
    {
        long? Find() => accounts.Find(PlayerRequests.SecretOf(context.Request), context.Connection.RemoteIpAddress!);
        if (!context.WebSockets.IsWebSocketRequest || (Asker.Of(context) ?? await clerk.Ask(Find, context)) is not { } id)
        {
            await PlayerRequests.Send(context, StatusCodes.Status401Unauthorized);
            return;
        }
        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        var caller = Caller.Of(context);
        caller.BecomePlayer();
        var messages = new MessageSocket(socket, Limits.MessageBytes);
        var (home, userId) = (NameOf(context.Connection.RemoteIpAddress!), $"{id}");
        var visitor = await turns.Take(rooms => rooms.Connect(userId, messages, home), home, userId);
        // Everybody else has already been told.
        if (life.ApplicationStopping.IsCancellationRequested)
            await turns.Take(rooms => rooms.Stop());
        ReadOnlyMemory<byte> message = default;
        // Made once, because thousands of messages arrive in a second.
        Func<RoomService, double> receive = rooms => rooms.Receive(visitor, message.Span);
        try
        {
            await messages.Run(async arrived =>
            {
                message = arrived;
                caller.Deliver(message.Length);
                // Task.Delay ignores parts of a millisecond, so without rounding up, this would ask again and again during the last one.
                while (await turns.Take(receive, home, userId) is > 0 and var seconds)
                    await Task.Delay((int)Math.Ceiling(1000 * seconds));
            });
        }
        finally
        {
            await turns.Take(rooms => rooms.Disconnect(visitor), home, userId);
        }
    }
}

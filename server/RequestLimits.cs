using System.Net;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.RateLimiting;

namespace Skirmora.Server;

/// <summary>How much one player, or one address, may ask for, and how much of it may be under way at once.</summary>
static class RequestLimits
{
    /// <summary>Saved games of one player that travel at once, either way: an honest game has one under way, and maybe one that it has given up.</summary>
    const int SavesOfPlayer = 2;

    /// <summary>Saved games of one address that travel at once. A whole school may save after a round.</summary>
    const int SavesOfAddress = 200;

    /// <summary>A game waits no longer for an answer.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);

    public static void Set(RateLimiterOptions limiter)
    {
        limiter.GlobalLimiter = PartitionedRateLimiter.CreateChained(
            PartitionedRateLimiter.Create<HttpContext, string>(RateOf),
            PartitionedRateLimiter.Create<HttpContext, string>(context => SavesOf(context, isHome: false)),
            PartitionedRateLimiter.Create<HttpContext, string>(context => SavesOf(context, isHome: true)));
        limiter.RejectionStatusCode = StatusCodes.Status429TooManyRequests;
    }

    /// <summary>
    /// Whom the server knows has a limit of its own, so that a whole school can play behind one address. Strangers share theirs, so that
    /// nobody can knock all the time. On this machine is only who runs the server.
    /// </summary>
    static RateLimitPartition<string> RateOf(HttpContext context)
    {
        var from = context.Connection.RemoteIpAddress!;
        var isAtHome = IPAddress.IsLoopback(from);
        if (isAtHome && context.WebSockets.IsWebSocketRequest)
            return RateLimitPartition.GetNoLimiter("");
        return Asker.Of(context) is { } id
            ? Limit($"{id}", context.RequestServices.GetRequiredService<Settings>().RequestsAtOnce, aSecond: 2)
            : isAtHome ? RateLimitPartition.GetNoLimiter("") : Limit($"{GameServer.HomeOf(from)}", atOnce: 100, aSecond: 3);
    }

    static RateLimitPartition<string> Limit(string whose, int atOnce, int aSecond) =>
        RateLimitPartition.GetTokenBucketLimiter(whose, _ => new TokenBucketRateLimiterOptions
        {
            TokenLimit = atOnce,
            TokensPerPeriod = aSecond,
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        });

    /// <summary>Saved games are large, and those whose last bytes never come, or are never taken, would fill the memory.</summary>
    static RateLimitPartition<string> SavesOf(HttpContext context, bool isHome)
    {
        var from = context.Connection.RemoteIpAddress!;
        if (!context.Request.Path.StartsWithSegments("/save") || Asker.Of(context) is not { } id || (isHome && IPAddress.IsLoopback(from)))
            return RateLimitPartition.GetNoLimiter("");
        return RateLimitPartition.GetConcurrencyLimiter(
            isHome ? $"{GameServer.HomeOf(from)}" : $"{id}",
            _ => new() { PermitLimit = isHome ? SavesOfAddress : SavesOfPlayer });
    }

    /// <summary>Ends what takes too long. Only the sockets of players, which have no path, may stay.</summary>
    public static async Task EndLate(HttpContext context, RequestDelegate next)
    {
        using var patience = new CancellationTokenSource(context.Request.Path == "/" ? Timeout.InfiniteTimeSpan : Patience);
        using var end = patience.Token.Register(context.Abort);
        await next(context);
    }
}

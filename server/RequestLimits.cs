using System.Net;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.RateLimiting;

namespace Skirmora.Server;

/// <summary>How often one player, or one address, may send requests, and how long these may take.</summary>
static class RequestLimits
{
    /// <summary>The longest that a client waits for an answer.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);

    public static void Set(RateLimiterOptions limiter)
    {
        limiter.GlobalLimiter = PartitionedRateLimiter.Create<HttpContext, string>(LimitOf);
        limiter.OnRejected = static async (rejected, _) => await PlayerRequests.Send(rejected.HttpContext, StatusCodes.Status429TooManyRequests);
    }

    /// <summary>
    /// Each known player has their own limit, so that a whole school can play behind one address. Strangers at the same address share one. Strangers
    /// and sockets on this machine have none, because only the server's owner uses it.
    /// </summary>
    static RateLimitPartition<string> LimitOf(HttpContext context)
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

    /// <summary>Aborts requests that take too long, except players' sockets, which have no path.</summary>
    public static async Task EndLate(HttpContext context, RequestDelegate next)
    {
        using var patience = new CancellationTokenSource(context.Request.Path == "/" ? Timeout.InfiniteTimeSpan : Patience);
        using var end = patience.Token.Register(context.Abort);
        await next(context);
    }
}

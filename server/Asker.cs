using System.Collections.Concurrent;
using System.Net;
using System.Threading.RateLimiting;

namespace Skirmora.Server;

/// <summary>Finds out who sent a request, because the rate limits depend on it. It runs before they apply, so it limits its own lookups.</summary>
sealed class Asker(Accounts accounts, Clerk clerk) : IDisposable
{
    /// <summary>How many unknown secrets are looked up for one address: at once, and per second after that. Anybody can send made-up ones.</summary>
    const int NewAtOnce = 200, NewASecond = 10;

    static readonly object Key = new();

    readonly PartitionedRateLimiter<IPAddress> newSecrets = PartitionedRateLimiter.Create<IPAddress, IPAddress>(LimitNew);

    /// <summary>The player that each secret belonged to when it was last used, by the secret's hash.</summary>
    readonly ConcurrentDictionary<string, long> known = [];

    public void Dispose() => newSecrets.Dispose();

    /// <summary>Requests from this machine aren't limited, because only the server's owner sends them.</summary>
    static RateLimitPartition<IPAddress> LimitNew(IPAddress from) => IPAddress.IsLoopback(from)
        ? RateLimitPartition.GetNoLimiter(from)
        : RateLimitPartition.GetTokenBucketLimiter(GameServer.HomeOf(from), _ => new()
        {
            TokenLimit = NewAtOnce,
            TokensPerPeriod = NewASecond,
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        });

    /// <summary>The user id of the sender; null for strangers.</summary>
    public static long? Of(HttpContext context) => context.Items[Key] as long?;

    /// <summary>Runs before the rate limits apply. Players who were here before are recognised without a database query.</summary>
    public async Task Recognize(HttpContext context, RequestDelegate next)
    {
        var secret = PlayerRequests.SecretOf(context.Request);
        if (!Accounts.IsSecret(secret))
        {
            await next(context);
            return;
        }
        if (known.TryGetValue(NameOf(secret), out var player))
            context.Items[Key] = player;
        else if (newSecrets.AttemptAcquire(context.Connection.RemoteIpAddress!).IsAcquired)
            await LookUp(context, secret);
        else
        {
            // Not 403, which would make the client drop its registration.
            context.Response.StatusCode = StatusCodes.Status429TooManyRequests;
            return;
        }
        await next(context);
    }

    /// <summary>Runs after the rate limits, and looks the player up again: the install may belong to somebody else by now.</summary>
    public async Task Confirm(HttpContext context, RequestDelegate next)
    {
        if (Of(context) != null)
            await LookUp(context, PlayerRequests.SecretOf(context.Request));
        await next(context);
    }

    async Task LookUp(HttpContext context, string secret)
    {
        var player = await clerk.Ask(() => accounts.Know(secret), context);
        context.Items[Key] = player;
        if (player != null)
            known[NameOf(secret)] = player.Value;
    }

    /// <summary>The secret's hash as text. The secrets themselves are never kept.</summary>
    static string NameOf(string secret) => Convert.ToBase64String(Accounts.Hash(secret));
}

using System.Collections.Concurrent;
using System.Net;
using System.Threading.RateLimiting;

namespace Skirmora.Server;

/// <summary>Finds out who asks. The limits depend on it, and yet nobody may keep the accounts busy with questions before any limit applies.</summary>
sealed class Asker(Accounts accounts, Clerk clerk) : IDisposable
{
    /// <summary>How many secrets that haven't been here since the server started are looked up for one address. They may all be made up.</summary>
    const int NewAtOnce = 200, NewASecond = 10;

    static readonly object Key = new();

    readonly PartitionedRateLimiter<IPAddress> newSecrets = PartitionedRateLimiter.Create<IPAddress, IPAddress>(LimitNew);

    /// <summary>Whose the secrets were when they were last here, by their hashes.</summary>
    readonly ConcurrentDictionary<string, long> known = [];

    public void Dispose() => newSecrets.Dispose();

    /// <summary>On this machine is only who runs the server.</summary>
    static RateLimitPartition<IPAddress> LimitNew(IPAddress from) => IPAddress.IsLoopback(from)
        ? RateLimitPartition.GetNoLimiter(from)
        : RateLimitPartition.GetTokenBucketLimiter(GameServer.HomeOf(from), _ => new()
        {
            TokenLimit = NewAtOnce,
            TokensPerPeriod = NewASecond,
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        });

    /// <summary>The user id of whoever asks; none for strangers.</summary>
    public static long? Of(HttpContext context) => context.Items[Key] as long?;

    /// <summary>Before the limits: whoever was here before is known without a look at the accounts.</summary>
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
            // Not 403, on which a game gives up its registration.
            context.Response.StatusCode = StatusCodes.Status429TooManyRequests;
            return;
        }
        await next(context);
    }

    /// <summary>After the limits: the install may belong to another player by now.</summary>
    public async Task Confirm(HttpContext context, RequestDelegate next)
    {
        if (Of(context) != null)
            await LookUp(context, PlayerRequests.SecretOf(context.Request));
        await next(context);
    }

    async Task LookUp(HttpContext context, string secret)
    {
        var player = await clerk.Ask(() => accounts.Know(secret));
        context.Items[Key] = player;
        if (player != null)
            known[NameOf(secret)] = player.Value;
    }

    /// <summary>Secrets themselves are kept nowhere.</summary>
    static string NameOf(string secret) => Convert.ToBase64String(Accounts.Hash(secret));
}

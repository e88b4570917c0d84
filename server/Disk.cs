using System.Net;
using System.Threading.RateLimiting;

namespace Skirmora.Server;

/// <summary>
/// The accounts only ever grow. So each address can only add to them what a whole school needs in a day. This machine has no limit, because only the server's
/// owner uses it.
/// </summary>
sealed class Disk
{
    /// <summary>What an account usually takes up in the end, in bytes: a saved game, friends and results.</summary>
    public const int OfAccount = 50 << 10;

    /// <summary>How much of that is for the saved game. A longer one needs additional space.</summary>
    public const int OfSave = 32 << 10;

    const int ADay = 20 << 20;

    readonly PartitionedRateLimiter<IPAddress> homes = PartitionedRateLimiter.Create<IPAddress, IPAddress>(LimitOf);

    static RateLimitPartition<IPAddress> LimitOf(IPAddress from) => IPAddress.IsLoopback(from)
        ? RateLimitPartition.GetNoLimiter(from)
        : RateLimitPartition.GetTokenBucketLimiter(GameServer.HomeOf(from), _ => new()
        {
            TokenLimit = ADay,
            TokensPerPeriod = ADay / (24 * 60),
            ReplenishmentPeriod = TimeSpan.FromMinutes(1),
        });

    /// <summary>Gives somebody at this address so many bytes, unless too many have been added from there.</summary>
    public bool TryTake(int bytes, IPAddress from) => bytes <= 0 || homes.AttemptAcquire(from, bytes).IsAcquired;
}

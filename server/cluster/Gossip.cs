using System.Collections.Concurrent;
using System.Diagnostics;
using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>Tells the cluster's other servers which rooms and players are here, and hears the same from them.</summary>
sealed class Gossip(Turns turns, ClusterServers servers, Settings settings, ILogger<Gossip> log) : BackgroundService
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.5), Silence = TimeSpan.FromSeconds(Timing.Silence);

    /// <summary>When each server last called, by the address at which players reach it.</summary>
    readonly ConcurrentDictionary<string, long> heardAt = [];

    IEnumerable<string> Present =>
        from other in heardAt where other.Key != settings.Cluster && Stopwatch.GetElapsedTime(other.Value) < Silence select other.Key;

    protected override async Task ExecuteAsync(CancellationToken stopping)
    {
        var calls = new Dictionary<SiloAddress, Task>();
        var known = "";
        while (!stopping.IsCancellationRequested)
        {
            var description = await turns.Take(rooms => rooms.Describe());
            // A server that hasn't answered the last call yet isn't called again, so that nothing piles up.
            calls = servers.Others.ToDictionary(
                other => other, other => calls.GetValueOrDefault(other) is { IsCompleted: false } call ? call : Call(other, description));
            var now = string.Join(", ", Present.Order());
            if (now != known)
                log.LogInformation("This cluster's other servers: {Servers}", now == "" ? "none" : now);
            known = now;
            await Task.Delay(Pause, stopping).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    async Task Call(SiloAddress other, byte[] description)
    {
        try
        {
            await servers.At(other).Hear(settings.Cluster!, description);
        }
        catch (Exception disorder) when (disorder is OrleansException or TimeoutException or ObjectDisposedException)
        {
            // Servers come and go, and this one may be ending.
        }
    }

    public async Task Hear(string address, byte[] description)
    {
        if (address != settings.Cluster)
        {
            // Read here, because the players would have to wait for it.
            var neighbour = new Neighbour(address, description);
            await turns.Take(rooms => rooms.Learn(neighbour));
        }
        else if (!heardAt.ContainsKey(address))
            log.LogWarning("Another server has the name {Name}, too, so players of the two never meet. Give each its own name after --cluster.", address);
        heardAt[address] = Stopwatch.GetTimestamp();
    }
}

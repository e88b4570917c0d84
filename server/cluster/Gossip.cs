using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>Exchanges lists of rooms and players with the cluster's other servers.</summary>
sealed class Gossip(RoomService rooms, IGrainFactory grains, Settings settings, ILogger<Gossip> log) : BackgroundService
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.5);

    protected override async Task ExecuteAsync(CancellationToken stopping)
    {
        var known = "";
        while (!stopping.IsCancellationRequested)
        {
            var others = await Exchange();
            foreach (var (address, description) in others)
                rooms.Learn(address, description);
            var now = string.Join(", ", others.Keys.Order());
            if (now != known)
                log.LogInformation("This cluster's other servers: {Servers}", now == "" ? "none" : now);
            known = now;
            await Task.Delay(Pause, stopping).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    async Task<Dictionary<string, byte[]>> Exchange()
    {
        try
        {
            return await grains.GetGrain<IServerList>(0).Exchange(settings.Cluster!, rooms.Describe());
        }
        catch (Exception disorder) when (disorder is OrleansException or TimeoutException)
        {
            // Servers come and go. Until the cluster has settled, this server carries on alone.
            return [];
        }
    }
}

using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>Exchanges lists of rooms and players with the cluster's other servers.</summary>
sealed class Gossip(
    RoomService rooms, IGrainFactory grains, IClusterMembershipService members, ILocalSiloDetails own, Settings settings, ILogger<Gossip> log) : BackgroundService
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.5);

    protected override async Task ExecuteAsync(CancellationToken stopping)
    {
        var (known, isUnique) = ("", true);
        while (!stopping.IsCancellationRequested)
        {
            var others = await Exchange();
            foreach (var (address, description) in others)
                rooms.Learn(address, description);
            var now = string.Join(", ", others.Keys.Order());
            if (now != known)
                log.LogInformation("This cluster's other servers: {Servers}", now == "" ? "none" : now);
            known = now;
            var twin = FindTwin();
            if (twin != null && isUnique)
                log.LogWarning("The server at {Twin} has the name {Name}, too, so players of the two never meet. Give each its own name after --cluster.",
                    twin.SiloAddress.Endpoint, settings.Cluster);
            isUnique = twin == null;
            await Task.Delay(Pause, stopping).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    /// <summary>Another running server that claims to be where players reach this one. The list of servers would only hold one of them.</summary>
    ClusterMember? FindTwin() => members.CurrentSnapshot.Members.Values.FirstOrDefault(
        other => other.Status == SiloStatus.Active && other.Name == own.Name && !other.SiloAddress.Equals(own.SiloAddress));

    async Task<Dictionary<string, byte[]>> Exchange()
    {
        try
        {
            return await grains.GetGrain<IServerList>(0).Exchange(settings.Cluster!, rooms.Describe());
        }
        catch (Exception disorder) when (disorder is OrleansException or TimeoutException or ObjectDisposedException)
        {
            // Servers come and go, and this one may be ending. Until the cluster has settled, it carries on alone.
            return [];
        }
    }
}

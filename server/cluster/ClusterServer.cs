namespace Skirmora.Server;

/// <summary>This server, as the cluster's other ones call it.</summary>
sealed class ClusterServer(GrainId id, Silo silo, ILoggerFactory log, Gossip gossip) : GrainService(id, silo, log), IClusterServer
{
    public Task Hear(string address, byte[] description) => gossip.Hear(address, description);
}

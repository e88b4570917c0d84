using Orleans.Runtime.Services;

namespace Skirmora.Server;

/// <summary>The cluster's other servers that haven't been given up.</summary>
sealed class ClusterServers(IServiceProvider services, IClusterMembershipService members, ILocalSiloDetails own) : GrainServiceClient<IClusterServer>(services)
{
    public IEnumerable<SiloAddress> Others =>
        from member in members.CurrentSnapshot.Members.Values
        where member.Status == SiloStatus.Active && !member.SiloAddress.Equals(own.SiloAddress)
        select member.SiloAddress;

    public IClusterServer At(SiloAddress address) => GetGrainService(address);
}

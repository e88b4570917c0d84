using Orleans.Services;

namespace Skirmora.Server;

/// <summary>A server of the cluster, as the others call it. They do so directly, without depending on a third one that may have failed.</summary>
interface IClusterServer : IGrainService
{
    /// <param name="address">Where players reach the server that calls.</param>
    /// <param name="description">Its rooms and players.</param>
    [ResponseTimeout("00:00:02")]
    Task Hear(string address, byte[] description);
}

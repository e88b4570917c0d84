namespace Skirmora.Server;

/// <summary>The one place in the cluster where its servers learn of each other's rooms and players.</summary>
interface IServerList : IGrainWithIntegerKey
{
    /// <summary>Leaves a server's description of itself there, and returns those of the others, by address.</summary>
    Task<Dictionary<string, byte[]>> Exchange(string address, byte[] description);
}

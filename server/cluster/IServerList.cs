namespace Skirmora.Server;

/// <summary>The one place in the cluster where its servers learn of each other's rooms and players.</summary>
interface IServerList : IGrainWithIntegerKey
{
    /// <summary>Stores a server's description of itself, and returns those of the others, by address.</summary>
    Task<Dictionary<string, byte[]>> Exchange(string address, byte[] description);
}

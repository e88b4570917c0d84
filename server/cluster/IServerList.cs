namespace Skirmora.Server;

/// <summary>The list of the cluster's servers, each with its rooms and players. There is one list for the whole cluster.</summary>
interface IServerList : IGrainWithIntegerKey
{
    /// <summary>Stores a server's description of itself, and returns those of the others, by address.</summary>
    Task<Dictionary<string, byte[]>> Exchange(string address, byte[] description);
}

using System.Diagnostics;

namespace Skirmora.Server;

/// <summary>Holds only what each server sends twice a second, so it can move to another server at any time without losing data.</summary>
sealed class ServerList : Grain, IServerList
{
    static readonly TimeSpan Lifetime = TimeSpan.FromSeconds(3);

    readonly Dictionary<string, (long ToldAt, byte[] Description)> servers = [];

    public Task<Dictionary<string, byte[]>> Exchange(string address, byte[] description)
    {
        servers[address] = (Stopwatch.GetTimestamp(), description);
        var others = servers.Where(server => server.Key != address && Stopwatch.GetElapsedTime(server.Value.ToldAt) < Lifetime);
        return Task.FromResult(others.ToDictionary(server => server.Key, server => server.Value.Description));
    }
}

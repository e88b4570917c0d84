using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The servers on which players meet. While none answers, battles are played offline.</summary>
public static class Servers
{
    const string Addresses = "data/servers.json";

    static readonly HttpMessageInvoker Lines = new(new Dialler());

    /// <summary>The regions listed in the game's content.</summary>
    public static IReadOnlyList<Region> ReadRegions()
    {
        var regions = new List<Region>();
        foreach (var (region, written) in Content.ReadJson(Addresses) as JsonObject ?? [])
        {
            if (!NetworkController.RegionNames.Contains(region))
                Log.Error($"'{Addresses}' names the region '{region}', but people play online only in {string.Join(" and ", NetworkController.RegionNames)}.");
            else if (ReadAddress(written.AsText()) is { } address)
                regions.Add(At(address, region));
            else
                Log.Error($"'{Addresses}' gives no address of a server for '{region}'.");
        }
        return regions;
    }

    /// <summary>The region whose server has this address.</summary>
    public static Region At(Uri address, string region = "eu") =>
        WebSocketConnection.Region(region, address, InstallSecret.For(address), Lines);

    /// <summary>Reads an address such as <c>play.example:7777</c> or, with TLS, <c>wss://play.example:7777</c>.</summary>
    public static Uri? ReadAddress(string? text) =>
        Uri.TryCreate(text?.Contains("://") == true ? text : $"ws://{text}", UriKind.Absolute, out var address) && address.Scheme is "ws" or "wss"
            ? address
            : null;
}

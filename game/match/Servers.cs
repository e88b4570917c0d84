using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The servers on which players meet. While none answers, battles are played offline.</summary>
public static class Servers
{
    const string Addresses = "data/servers.json", TlsKey = "SpeaksTls", NamedKey = "NamedServer", TooOldKey = "TooOldForNamedServer";

    static readonly HttpMessageInvoker Lines = new(new Dialler());

    /// <summary>The results of <see cref="KeysHere"/>, which are kept because some are needed every second.</summary>
    static readonly Dictionary<string, string[]> KeysOfRegions = [];

    /// <summary>The result of <see cref="HereOnAnyMachine"/>, which is kept because asking for this machine's address takes a moment.</summary>
    static string[]? hereOnAnyMachine;

    /// <summary>The regions for which both were found.</summary>
    static IReadOnlyList<Region> regions = [];

    static IReadOnlyList<Region>? listed;

    static Servers() => App.OnRestart(() =>
    {
        (regions, listed, hereOnAnyMachine) = ([], null, null);
        KeysOfRegions.Clear();
    });

    /// <summary>The regions listed in the game's content.</summary>
    public static IReadOnlyList<Region> Listed => listed ??= ReadRegions();

    /// <summary>
    /// The server that the player names or, without a name, the listed ones. If those belong on this machine and none is running, the game returns to the
    /// server that the player named last, because an invitation is only typed in once.
    /// </summary>
    public static IReadOnlyList<Region> Choose(string? named)
    {
        if (named != null)
        {
            Settings.SetText(NamedKey, named);
            Settings.Delete(TooOldKey);
        }
        if (ReadAddress(Settings.Text(NamedKey)) is not { } address)
            return Listed;
        var isUsual = named == null && (Settings.Text(TooOldKey) == Helpers.GetBundleVersion() || Listed.Any(region => ComesBefore(region, address)));
        return isUsual ? Listed : [At(address)];
    }

    /// <summary>
    /// Called when the player's server demands a newer version. The game only returns there once it is one. Otherwise, a hostile server could lock the player
    /// out for ever.
    /// </summary>
    public static void NoteDemand() => Settings.SetText(TooOldKey, Helpers.GetBundleVersion());

    /// <summary>
    /// Whether the game prefers a listed server to the one named last. A player who has named their own machine's address on the network, to try it out,
    /// returns to their usual account even if the server starts after the game.
    /// </summary>
    static bool ComesBefore(Region listed, Uri last) =>
        listed.Address is not { IsLoopback: true, Port: var port } || Machine.Listens(port) || port == last.Port && Machine.Runs(last);

    /// <summary>
    /// The addresses of the player's server, such as "play.example:7777". All that come with the game count as one server, because the game itself
    /// chooses between them.
    /// </summary>
    public static IEnumerable<string> Here
    {
        get
        {
            var here = NamesOf(Multiplayer.Regions);
            var ours = NamesOf(Listed);
            return here.Any(ours.Contains) ? here.Union(ours) : here;
        }
    }

    /// <summary>The same, and how the player's other machines know the server if it runs on this one: by its address on the network.</summary>
    public static string[] HereOnAnyMachine
    {
        get
        {
            ForgetOldRegions();
            return hereOnAnyMachine ??=
            [
                .. Here, .. from region in Multiplayer.Regions
                            where region.Address is { IsLoopback: true }
                            let address = Machine.FindAddress()
                            where address != null
                            select $"{address}:{region.Address!.Port}",
            ];
        }
    }

    /// <summary>Whether one of these addresses is the player's server. While the game knows no server, it is still the last one.</summary>
    public static bool AreHere(params string[] addresses) => HereOnAnyMachine is var here && (here.Length == 0 || here.Any(addresses.Contains));

    static string[] NamesOf(IEnumerable<Region> regions) => [.. regions.Select(region => region.Address?.Authority).OfType<string>()];

    /// <summary>The keys under which the settings keep a value that is only meant for the player's server: one for each of its addresses.</summary>
    public static string[] KeysHere(string key)
    {
        ForgetOldRegions();
        return KeysOfRegions.TryGetValue(key, out var keys) ? keys : KeysOfRegions[key] = MakeKeys(key);
    }

    static void ForgetOldRegions()
    {
        if (regions == Multiplayer.Regions)
            return;
        (regions, hereOnAnyMachine) = (Multiplayer.Regions, null);
        KeysOfRegions.Clear();
    }

    static string[] MakeKeys(string key) => [.. Here.Select(server => KeyAt(server, key))];

    /// <summary>The key under which the settings keep a value that is only meant for this server.</summary>
    public static string KeyAt(string server, string key) => $"{key} {server}";

    static List<Region> ReadRegions()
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

    /// <summary>
    /// Reads an address such as <c>play.example:7777</c> or, with TLS, <c>wss://play.example:7777</c>. Where the game has spoken TLS before, only an
    /// address with <c>ws://</c> means a connection without it: the player's secret mustn't be sent in the clear because somebody forgot a letter.
    /// </summary>
    public static Uri? ReadAddress(string? text)
    {
        if (text?.Contains("://") == true)
            return Read(text);
        if (Read($"ws://{text}") is not { } plain)
            return null;
        // Port 80 is another one with TLS, but the player has the same secret there.
        Uri?[] secure = [Read($"wss://{text}"), Read($"wss://{plain.Authority}")];
        return Array.Find(secure, static address => address != null && Settings.Has(KeyAt(address.Authority, TlsKey))) ?? plain;
    }

    static Uri? Read(string text) => Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Scheme is "ws" or "wss" ? address : null;

    /// <summary>Remembers whether a server that has answered speaks TLS.</summary>
    public static void Note(Uri server)
    {
        if (server.Scheme == "wss")
            Settings.SetBool(KeyAt(server.Authority, TlsKey), true);
    }
}

using System.ComponentModel;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Skirmora.Engine;

/// <summary>The machine that the game runs on. A test may set other values.</summary>
public static class Machine
{
    static Machine()
    {
        Ask();
        App.OnRestart(Ask);
    }

    /// <summary>The two-letter code of the user's language; English if the machine doesn't name one.</summary>
    public static string Language { get; set; } = "en";

    public static int MemoryInMegabytes { get; set; }

    public static int Cores { get; set; }

    /// <summary>The address at which others on the same network reach the machine; null without a network.</summary>
    public static string? FindAddress() =>
        FindAddresses().FirstOrDefault(static address => address.AddressFamily == AddressFamily.InterNetwork)?.ToString();

    /// <summary>Whether a server with this address runs on this machine.</summary>
    public static bool Runs(Uri server) =>
        server.IsLoopback || server.DnsSafeHost.Equals(Environment.MachineName, StringComparison.OrdinalIgnoreCase)
        || IPAddress.TryParse(server.DnsSafeHost, out var address) && FindAddresses().Contains(address);

    /// <summary>Whether a program on this machine accepts connections from here to this port.</summary>
    public static bool Listens(int port)
    {
        try
        {
            // Only Windows takes seconds to refuse a connection. Elsewhere, the list can lack the programs of others: macOS 27 hides them.
            if (OperatingSystem.IsWindows())
                return IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners().Any(at => at.Port == port);
            using var line = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
            line.Connect(IPAddress.Loopback, port);
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    static IEnumerable<IPAddress> FindAddresses() => NetworkInterface.GetAllNetworkInterfaces()
        .Where(way => way is { OperationalStatus: OperationalStatus.Up, NetworkInterfaceType: not NetworkInterfaceType.Loopback })
        .Select(way => way.GetIPProperties())
        .OrderByDescending(way => way.GatewayAddresses.Count)
        .SelectMany(way => way.UnicastAddresses)
        .Select(one => one.Address);

    static void Ask()
    {
        var language = FindLocale().Split('_', '-', '.', '@', ':')[0];
        Language = language.Length == 2 ? language.ToLowerInvariant() : "en";
        MemoryInMegabytes = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
        Cores = Environment.ProcessorCount;
    }

    /// <summary>
    /// The locale of the system's texts, such as de_DE.UTF-8, de-DE or C. Numbers and dates may be written as in another country. The runtime doesn't know
    /// it, because the game ships without culture data.
    /// </summary>
    static string FindLocale()
    {
        if (!OperatingSystem.IsWindows())
        {
            // The first may list several languages: en_GB:de
            string[] variables = ["LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"];
            return variables.Select(Environment.GetEnvironmentVariable).FirstOrDefault(value => value is not (null or "")) ?? "";
        }
        var name = new char[85];
        return new string(name, 0, Math.Max(0, LCIDToLocaleName(GetUserDefaultUILanguage(), name, name.Length, 0) - 1));
    }

    [DllImport("kernel32.dll")]
    static extern ushort GetUserDefaultUILanguage();

    [DllImport("kernel32.dll", CharSet = CharSet.Unicode)]
    static extern int LCIDToLocaleName(uint language, [Out] char[] name, int length, uint options);
}

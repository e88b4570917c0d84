using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Skirmora.Server.Tests;

/// <summary>A server in its own process, which can be killed.</summary>
public sealed class ServerProcess : IDisposable
{
    readonly Process process;

    ServerProcess(int port, string folder, bool isAlone, string? database, string? certificate, bool isSmall, int megabytes)
    {
        Address = new Uri($"{(certificate == null ? "ws" : "wss")}://localhost:{port}");
        var program = Path.Combine(AppContext.BaseDirectory, "Skirmora.Server.dll");
        // Servers that share a PostgreSQL database usually run on different machines, so each gets its own data folder.
        string[] accounts = database == null ? ["--data", folder] : ["--data", Path.Combine(folder, $"{port}"), "--database", database];
        string[] others = isAlone ? [] : ["--cluster", $"localhost:{port}", "--private", "127.0.0.1"];
        string[] safety = certificate == null ? [] : ["--certificate", certificate];
        var start = new ProcessStartInfo("dotnet", [program, "--port", $"{port}", .. accounts, .. others, .. safety]);
        if (isSmall)
            start.Environment["DOTNET_PROCESSOR_COUNT"] = "1";
        if (megabytes > 0)
            start.Environment["DOTNET_GCHeapHardLimit"] = $"0x{megabytes << 20:x}";
        process = Process.Start(start)!;
    }

    /// <summary>Where players reach it.</summary>
    public Uri Address { get; }

    /// <summary>Starts a server and waits until it is ready.</summary>
    /// <param name="folder">Where it keeps its data, which it shares with the others of its cluster.</param>
    /// <param name="isAlone">Whether it is outside any cluster.</param>
    /// <param name="database">The PostgreSQL database with the accounts, if they aren't in the folder.</param>
    /// <param name="certificate">A file with its certificate and key, if players shall reach it over TLS.</param>
    /// <param name="isSmall">Whether it runs as on a machine with a single processor.</param>
    /// <param name="megabytes">How much memory it may use; 0 for any amount.</param>
    public static async Task<ServerProcess> Start(
        string folder, bool isAlone = false, string? database = null, string? certificate = null, bool isSmall = false, int megabytes = 0)
    {
        var port = FreePort();
        var server = new ServerProcess(port, folder, isAlone, database, certificate, isSmall, megabytes);
        using var http = new HttpClient(Trusting());
        while (true)
        {
            try
            {
                await http.GetAsync(new UriBuilder(server.Address) { Scheme = certificate == null ? "http" : "https", Path = "health" }.Uri);
                return server;
            }
            catch (HttpRequestException) when (!server.process.HasExited)
            {
                await Task.Delay(100);
            }
        }
    }

    /// <summary>For connections to a server whose certificate nobody has signed.</summary>
    public static SocketsHttpHandler Trusting() => new() { SslOptions = { RemoteCertificateValidationCallback = (_, _, _, _) => true } };

    /// <summary>A free port for a server. The port 1000 above it is free, too, because the server uses it within its cluster.</summary>
    static int FreePort()
    {
        while (true)
        {
            // The system uses ports from 32768 on for outgoing connections, so one that is free now may soon be taken.
            var port = Random.Shared.Next(10_000, 30_000);
            if (IsFree(port) && IsFree(port + 1000))
                return port;
        }
    }

    static bool IsFree(int port)
    {
        try
        {
            using var listener = new TcpListener(IPAddress.Loopback, port);
            listener.Start();
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    /// <summary>Sends the server a signal, such as STOP, after which it stands still until CONT.</summary>
    public void Signal(string name)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows has no signals.");
        using var command = Process.Start("kill", [$"-{name}", $"{process.Id}"]);
        command.WaitForExit();
    }

    /// <summary>Asks the server to stop, and returns how long that takes.</summary>
    public TimeSpan Stop()
    {
        var asked = Stopwatch.StartNew();
        Signal("TERM");
        process.WaitForExit();
        return asked.Elapsed;
    }

    /// <summary>Starts the same server a second time, and returns what that one says before it ends.</summary>
    public async Task<string> StartAgain()
    {
        var start = new ProcessStartInfo(process.StartInfo.FileName, process.StartInfo.ArgumentList) { RedirectStandardError = true };
        using var second = Process.Start(start)!;
        return await second.StandardError.ReadToEndAsync();
    }

    /// <summary>Kills the server without warning.</summary>
    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        process.Dispose();
    }
}

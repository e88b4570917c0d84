using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Skirmora.Tests;

/// <summary>A server in a process of its own, which can be killed.</summary>
public sealed class ServerProcess : IDisposable
{
    readonly Process process;

    ServerProcess(int port, string folder)
    {
        Address = new Uri($"ws://localhost:{port}");
        var program = Path.Combine(AppContext.BaseDirectory, "Skirmora.Server.dll");
        process = Process.Start("dotnet", [program, "--port", $"{port}", "--data", folder]);
    }

    /// <summary>Where players reach it.</summary>
    public Uri Address { get; }

    /// <summary>Starts a server and waits until it serves.</summary>
    /// <param name="folder">Where it keeps the accounts.</param>
    public static async Task<ServerProcess> Start(string folder)
    {
        var port = FreePort();
        var server = new ServerProcess(port, folder);
        using var http = new HttpClient();
        while (true)
        {
            try
            {
                await http.GetAsync($"http://localhost:{port}/health");
                return server;
            }
            catch (HttpRequestException) when (!server.process.HasExited)
            {
                await Task.Delay(100);
            }
        }
    }

    static int FreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    /// <summary>Ends it from one moment to the next.</summary>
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

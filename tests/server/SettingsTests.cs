using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Skirmora.Server.Tests;

public class SettingsTests
{
    [Fact]
    public void TheExamplesOfTheHelpCanBeSet()
    {
        var words = Settings.Help.Split('\n')
            .Where(line => line.StartsWith("  --"))
            .SelectMany(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries).Take(2));
        Assert.Equal(
            new Settings
            {
                Address = "192.168.1.5",
                Port = 7000,
                Certificate = "server.pem",
                Data = "/var/lib/skirmora",
                Season = new(TimeSpan.FromMinutes(3), TimeSpan.FromMinutes(11), TimeSpan.FromMinutes(1)),
                Cluster = "play.example:7000",
                Private = IPAddress.Parse("10.0.0.5"),
                Database = "Host=10.0.0.9",
            },
            Settings.Read([.. words], out _));
    }

    [Theory]
    [InlineData("--port")]
    [InlineData("--port", "70000")]
    [InlineData("--prot", "7000")]
    [InlineData("--address", "locahost")]
    [InlineData("--address", "10.0.0.300")]
    [InlineData("--address", "10.5")]
    [InlineData("--private", "10.5")]
    [InlineData("--cluster", "one.example")]
    [InlineData("--cluster", "wss://one.example:7777")]
    [InlineData("--data", "~/trial")]
    [InlineData("--season", "3m+11m")]
    [InlineData("--season", "3m+0m+1m")]
    [InlineData("--season", "3m+-1d+99999999d")]
    public void WhatCantBeSetIsNamed(params string[] words)
    {
        Assert.Null(Settings.Read(words, out var reason));
        Assert.Contains(string.Join(' ', words), reason);
    }

    /// <summary>
    /// Several machines can't safely share a file, so they need a database. Those that share one need different addresses, or they would end each other.
    /// </summary>
    [Theory]
    [InlineData(false, "--cluster", "one.example:7777", "--private", "10.0.0.5")]
    [InlineData(true, "--cluster", "one.example:7777", "--private", "10.0.0.5", "--database", "Host=10.0.0.9")]
    [InlineData(false, "--cluster", "one.example:7777", "--database", "Host=10.0.0.9")]
    [InlineData(true, "--database", "Host=10.0.0.9")]
    [InlineData(true, "--cluster", "one.example:7777", "--private", "127.0.0.2")]
    [InlineData(true, "--cluster", "one.example:7777")]
    public void SeveralMachinesNeedADatabaseAndTheirAddresses(bool isAllowed, params string[] words) => Assert.Equal(isAllowed, Settings.Read(words, out _) != null);

    /// <summary>
    /// In a new user's home, the folder for application data doesn't exist yet. The server must use it anyway: accounts in the working directory
    /// would seem lost as soon as the folder exists.
    /// </summary>
    [Fact]
    public async Task ANewUsersAccountsHaveTheirUsualPlace()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows() || OperatingSystem.IsMacOS(), "The folder has another name there.");
        var home = Directory.CreateTempSubdirectory("skirmora-");
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Skirmora.Server.dll"), "gift", "OLE", "5", "gold"])
        {
            Environment = { ["HOME"] = home.FullName },
            RedirectStandardError = true,
        };
        start.Environment.Remove("XDG_DATA_HOME");
        using var command = Process.Start(start)!;
        Assert.Contains($" {home.FullName}/.local/share/Skirmora/server.", await command.StandardError.ReadToEndAsync(TestContext.Current.CancellationToken));
        await command.WaitForExitAsync(TestContext.Current.CancellationToken);
        home.Delete(recursive: true);
    }

    /// <summary>Where an ordinary user isn't allowed to look, there may well be accounts.</summary>
    [Fact]
    public async Task WhoeverMayNotSeeTheAccountsIsToldSo()
    {
        Assert.SkipWhen(!OperatingSystem.IsLinux() || Environment.IsPrivilegedProcess, "This needs a folder that the user may not see.");
        string[] words = [Path.Combine(AppContext.BaseDirectory, "Skirmora.Server.dll"), "gift", "OLE", "5", "gold", "--data", "/root"];
        using var command = Process.Start(new ProcessStartInfo("dotnet", words) { RedirectStandardError = true })!;
        var answer = await command.StandardError.ReadToEndAsync(TestContext.Current.CancellationToken);
        Assert.Contains("'/root/skirmora.db' is denied", Assert.Single(answer.Trim().Split('\n')));
    }

    [Theory]
    [InlineData("--data FILE", "FILE")]
    [InlineData("--certificate FILE", "FILE")]
    [InlineData("--certificate FOLDER/keyless.pem", "keyless.pem")]
    [InlineData("--certificate FOLDER/foreign.pem", "foreign.pem")]
    [InlineData("--database Host=localhost;Port=TAKEN;SslMode=Disable;Username=ole;Passfile=FOLDER/foreign.pem", ".pgpass")]
    [InlineData("--port TAKEN", "TAKEN")]
    [InlineData("--port BELOW --cluster localhost:BELOW", "TAKEN")]
    [InlineData("--port TAKEN --cluster localhost:TAKEN", "TAKEN")]
    [InlineData("--address 192.0.2.1", "--address and --port")]
    [InlineData("--prot 7000", "--prot 7000")]
    public async Task WhatKeepsTheServerFromStartingIsSaidInOneLine(string words, string named)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Skirmora.Server.dll");
        var folder = Directory.CreateTempSubdirectory("skirmora-");
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        using var otherKey = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        await File.WriteAllTextAsync(Path.Combine(folder.FullName, "keyless.pem"), Certify(key), TestContext.Current.CancellationToken);
        await File.WriteAllTextAsync(
            Path.Combine(folder.FullName, "foreign.pem"), $"{Certify(key)}\n{otherKey.ExportPkcs8PrivateKeyPem()}", TestContext.Current.CancellationToken);
        using var listener = new TcpListener(IPAddress.Any, 0);
        listener.Start();
        _ = AskForAPassword(listener);
        var taken = ((IPEndPoint)listener.LocalEndpoint).Port;
        string Fill(string text) => text.Replace("FILE", program).Replace("FOLDER", folder.FullName).Replace("TAKEN", $"{taken}").Replace("BELOW", $"{taken - 1000}");
        using var server = Process.Start(new ProcessStartInfo("dotnet", [program, "--data", folder.FullName, .. Fill(words).Split(' ')])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        using var patience = new CancellationTokenSource(Patience.Limit);
        patience.Token.Register(server.Kill);
        var log = server.StandardOutput.ReadToEndAsync(TestContext.Current.CancellationToken);
        var reason = await server.StandardError.ReadToEndAsync(TestContext.Current.CancellationToken);
        await server.WaitForExitAsync(TestContext.Current.CancellationToken);
        Assert.Equal(1, server.ExitCode);
        // A server of a cluster may already listen for players, and log that, before it fails.
        Assert.All((await log).Split('\n', StringSplitOptions.RemoveEmptyEntries), line => Assert.Contains(" info: ", line));
        Assert.Contains(Fill(named), Assert.Single(reason.Trim().Split('\n')));
        folder.Delete(recursive: true);
    }

    /// <summary>Answers like a PostgreSQL database that wants a password, until the listener stops.</summary>
    static async Task AskForAPassword(TcpListener listener)
    {
        while (true)
        {
            using var caller = await listener.AcceptSocketAsync();
            await caller.SendAsync((byte[])[(byte)'R', 0, 0, 0, 8, 0, 0, 0, 3]);
            await caller.ReceiveAsync(new byte[1000]);
        }
    }

    [Fact]
    public async Task ACertificateIsFoundWhereTheServerIsStarted()
    {
        var folder = Directory.CreateTempSubdirectory("skirmora-");
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        await File.WriteAllTextAsync(
            Path.Combine(folder.FullName, "server.pem"), $"{Certify(key)}\n{key.ExportPkcs8PrivateKeyPem()}", TestContext.Current.CancellationToken);
        var program = Path.Combine(AppContext.BaseDirectory, "Skirmora.Server.dll");
        using var server = Process.Start(new ProcessStartInfo("dotnet", [program, "--data", folder.FullName, "--port", "0", "--certificate", "server.pem"])
        {
            WorkingDirectory = folder.FullName,
            RedirectStandardOutput = true,
        })!;
        using var patience = new CancellationTokenSource(Patience.Limit);
        patience.Token.Register(server.Kill);
        // The server only writes its address if it has found the certificate and started.
        var line = await server.StandardOutput.ReadLineAsync(TestContext.Current.CancellationToken);
        // A client that asks for HTTP/2 gets the older version: much of the new one would never wait for its turn.
        using var http = new HttpClient(new HttpClientHandler { ServerCertificateCustomValidationCallback = (_, _, _, _) => true })
        {
            DefaultRequestVersion = HttpVersion.Version20,
        };
        using var answer = await http.GetAsync($"https://localhost:{line?.Split(':')[^1]}/health", TestContext.Current.CancellationToken);
        server.Kill();
        await server.WaitForExitAsync(TestContext.Current.CancellationToken);
        Assert.Equal(HttpVersion.Version11, answer.Version);
        folder.Delete(recursive: true);
    }

    [Fact]
    public async Task AServerWithoutAccountsSaysWhereItLooks()
    {
        const string Notice = "There are no accounts yet in ";
        var folder = Directory.CreateTempSubdirectory("skirmora-");
        Assert.Contains($"{Notice}{folder.FullName}\n", await ReadLog("--data", folder.FullName));
        using (var database = new FileDatabase(folder.FullName))
            new Accounts(database, new()).Find(new string('x', 32), IPAddress.Loopback);
        Assert.DoesNotContain(Notice, await ReadLog("--data", folder.FullName));
        folder.Delete(recursive: true);
    }

    [Fact]
    public async Task AServerThatSharesADatabaseButNoClusterSaysSo()
    {
        var folder = Directory.CreateTempSubdirectory("skirmora-");
        Assert.Contains("it needs --cluster", await ReadLog("--data", folder.FullName, "--database", PostgresSchema.Make()));
        folder.Delete(recursive: true);
    }

    /// <summary>Everything that a server logs if it is stopped as soon as it has started.</summary>
    static async Task<string> ReadLog(params string[] settings)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows can't ask it to stop.");
        using var server = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Skirmora.Server.dll"), "--port", "0", .. settings])
        {
            RedirectStandardOutput = true,
        })!;
        using var patience = new CancellationTokenSource(Patience.Limit);
        patience.Token.Register(server.Kill);
        while (await server.StandardOutput.ReadLineAsync(TestContext.Current.CancellationToken) is { } line && !line.Contains("Application started"))
        {
        }
        Process.Start("kill", [$"{server.Id}"]).Dispose();
        return await server.StandardOutput.ReadToEndAsync(TestContext.Current.CancellationToken);
    }

    static string Certify(ECDsa key)
    {
        var request = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256);
        using var certificate = request.CreateSelfSigned(DateTimeOffset.Now, DateTimeOffset.Now.AddDays(90));
        return certificate.ExportCertificatePem();
    }
}

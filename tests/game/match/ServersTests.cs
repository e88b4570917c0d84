using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Skirmora.Tests;

public sealed class ServersTests : PlayerTest
{
    [Theory]
    [InlineData("localhost:7777", "ws://localhost:7777/")]
    [InlineData("192.168.1.5:7000", "ws://192.168.1.5:7000/")]
    [InlineData("wss://play.example", "wss://play.example/")]
    [InlineData("http://play.example", null)]
    [InlineData("play example", null)]
    [InlineData("", null)]
    [InlineData(null, null)]
    public void AnAddressNeedsNoScheme(string? text, string? address) => Assert.Equal(address, Servers.ReadAddress(text)?.ToString());

    /// <summary>A player who forgets <c>wss://</c> mustn't send their secret in the clear. Whoever writes <c>ws://</c> means it.</summary>
    [Theory]
    [InlineData("wss://play.example:7777", "play.example:7777", "wss://play.example:7777/")]
    [InlineData("wss://play.example:7777", "ws://play.example:7777", "ws://play.example:7777/")]
    [InlineData("wss://play.example:7777", "play.example:7778", "ws://play.example:7778/")]
    [InlineData("ws://play.example:7777", "play.example:7777", "ws://play.example:7777/")]
    [InlineData("wss://play.example", "play.example", "wss://play.example/")]
    [InlineData("wss://play.example", "play.example:80", "wss://play.example/")]
    public void WhereTheGameHasSpokenTlsAnAddressWithoutASchemeMeansThat(string spoken, string text, string address)
    {
        Start();
        Reach((_, _) => new(200, ""), spoken);
        App.Quit();
        Start();
        Assert.Equal(address, Servers.ReadAddress(text)?.ToString());
    }

    [Fact]
    public void TheContentNamesAServer() => Assert.NotEmpty(Servers.Listed);

    /// <summary>Friends are invited with the server's address, and start the game without it the next time. Whoever runs a server plays there.</summary>
    [Fact]
    public void TheGameReturnsToTheServerNamedLastUnlessOneRunsHere()
    {
        using var own = new TcpListener(IPAddress.Loopback, 0);
        own.Start();
        var port = ((IPEndPoint)own.LocalEndpoint).Port;
        var (content, data) = (Content.Folder, Directory.CreateDirectory(Path.Combine(Folder, "data")));
        File.WriteAllText(Path.Combine(data.FullName, "servers.json"), $$"""{ "eu": "ws://localhost:{{port}}" }""");
        App.Restart();
        Content.Folder = Folder;
        Servers.Choose("192.168.1.5:7777");
        var withOwn = Servers.Choose(null);
        own.Stop();
        var without = Servers.Choose(null);
        Servers.NoteDemand();
        var onceTooOld = Servers.Choose(null);
        Assert.NotSame(Servers.Listed, Servers.Choose("192.168.1.5:7777"));
        var onceNamedAgain = Servers.Choose(null);
        Servers.Choose($"127.0.0.1:{port}");
        var afterTryingOwn = Servers.Choose(null);
        Content.Folder = content;
        Assert.Same(Servers.Listed, withOwn);
        Assert.Same(Servers.Listed, afterTryingOwn);
        Assert.Same(Servers.Listed, onceTooOld);
        Assert.All([without, onceNamedAgain], static regions => Assert.Equal("192.168.1.5:7777", Assert.Single(regions).Address?.Authority));
    }

    [Theory]
    [InlineData("ws", "nothing", "another port")]
    [InlineData("ws", "a web page", "login page")]
    [InlineData("ws", "TLS", "try wss://")]
    [InlineData("wss", "a web page", "Try ws://")]
    [InlineData("wss", "an expired certificate", "valid from 2024-01-01 to 2024-02-01. This machine's date is 20")]
    [InlineData("wss", "a certificate from the future", "valid from 2123-01-01 to 2124-02-01. This machine's date is 20")]
    [InlineData("wss", "another name", "another name")]
    [InlineData("wss", "an unknown certificate", "doesn't trust")]
    public void TheTerminalShowsWhyAServerIsOutOfReach(string scheme, string what, string reason)
    {
        Start();
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var address = new Uri($"{scheme}://localhost:{((IPEndPoint)listener.LocalEndpoint).Port}");
        if (what == "nothing")
            listener.Stop();
        else
            _ = Serve(listener, what);
        for (var attempt = 0; attempt < 2; attempt++)
        {
            var connection = Servers.At(address).Open("");
            Patience.Until(() => !connection.IsOpen);
        }
        Assert.Contains(reason, Assert.Single(Lines, line => line.Contains($"{address.Authority}")));
    }

    static async Task Serve(TcpListener listener, string what)
    {
        while (true)
        {
            using var client = await listener.AcceptTcpClientAsync();
            await using var stream = client.GetStream();
            if (what == "a web page")
            {
                await stream.ReadAtLeastAsync(new byte[1000], 1, throwOnEndOfStream: false);
                await stream.WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"u8.ToArray());
                continue;
            }
            await using var secure = new SslStream(stream);
            try
            {
                await secure.AuthenticateAsServerAsync(MakeCertificate(what));
                await secure.ReadAtLeastAsync(new byte[1000], 1, throwOnEndOfStream: false);
            }
            catch (Exception e) when (e is IOException or System.Security.Authentication.AuthenticationException)
            {
                // The game hangs up.
            }
        }
    }

    static X509Certificate2 MakeCertificate(string what)
    {
        var request = new CertificateRequest("CN=server", ECDsa.Create(ECCurve.NamedCurves.nistP256), HashAlgorithmName.SHA256);
        var names = new SubjectAlternativeNameBuilder();
        names.AddDnsName(what == "another name" ? "play.example" : "localhost");
        request.CertificateExtensions.Add(names.Build());
        return request.CreateSelfSigned(
            new(what == "a certificate from the future" ? 2123 : 2024, 1, 1, 0, 0, 0, default), new(what == "an expired certificate" ? 2024 : 2124, 2, 1, 12, 0, 0, default));
    }
}

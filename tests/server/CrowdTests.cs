using System.Net.Sockets;
using System.Text;

namespace Skirmora.Server.Tests;

/// <summary>How much one player, or one address, can request at the same time.</summary>
public class CrowdTests : RequestTest
{
    /// <summary>Together, they send more saves that never end than the server receives at the same time.</summary>
    const int Intruders = 20, SavesOfEach = 30, Places = 5000, MostSaves = Places / 16;

    /// <summary>An address may send 100 requests of strangers at once, and then a few per second.</summary>
    const int MoreThanAnAddressMaySend = 300;

    /// <summary>How many made-up secrets the server has answered.</summary>
    int madeUp;

    /// <summary>Sends a saved game without its last byte, and returns the status code; 0 if the server hangs up.</summary>
    Task<int> SaveWithoutEnd(Uri server, string who)
    {
        const int Length = 250_000;
        var head = $"""
            PUT /save HTTP/1.1
            Host: {server.Host}
            auth-key: auth-0-{Coast.SecretOf(who)}
            Content-Type: application/x-www-form-urlencoded
            Content-Length: {Length + 1}


            """.ReplaceLineEndings("\r\n");
        return Send(server, head + "names=A-1&record=".PadRight(Length, 'x'));
    }

    /// <summary>Sends the beginning of a request, and returns the status code; 0 if the server hangs up.</summary>
    async Task<int> Send(Uri server, string request)
    {
        using var line = new TcpClient();
        await line.ConnectAsync(server.Host, server.Port);
        var stream = line.GetStream();
        try
        {
            await stream.WriteAsync(Encoding.ASCII.GetBytes(request));
            using var answer = new StreamReader(stream);
            return int.Parse((await answer.ReadLineAsync())?.Split(' ')[1] ?? "0");
        }
        catch (IOException)
        {
            return 0;
        }
    }

    /// <summary>Anybody can begin a request, even without an account. If the server waited for its end, that would fill the memory.</summary>
    [Theory]
    [InlineData(100, 408)]
    [InlineData(10_000, 431)]
    public async Task HeadersWithoutAnEndAreFewAndShort(int length, int code)
    {
        await Serve();
        Assert.Equal(code, await Send(Home, "GET /health HTTP/1.1\r\nx: ".PadRight(length, 'x')).WaitAsync(TimeSpan.FromSeconds(20), TestContext.Current.CancellationToken));
    }

    /// <summary>Bo is at the same address, and Anna elsewhere. Both can still save.</summary>
    [Fact]
    public async Task SavesWithoutAnEndAreFewAndShort()
    {
        Reach(await Coast.Serve(Places, isOpen: true));
        var outside = Coast.FromOutside(Home);
        await Register("ANNA");
        await Register("BO");
        for (var i = 0; i < Intruders; i++)
            await Register($"LOKI {i}");
        var all = Enumerable.Range(0, SavesOfEach * Intruders).Select(i => SaveWithoutEnd(outside, $"LOKI {i % Intruders}")).ToList();
        // Long before the server loses its patience with the others.
        await Task.Delay(TimeSpan.FromSeconds(5), TestContext.Current.CancellationToken);
        Assert.InRange(all.Count(save => !save.IsCompleted), 1, MostSaves);
        Assert.Equal(200, (await Ask("ANNA", "PUT /save", ("names", "A-1"), ("record", "{}"))).Code);
        Assert.Equal(200, (await AskAt(outside, "BO", "PUT /save", ("names", "A-1"), ("record", "{}"))).Code);
        Patience.Until(() => all.TrueForAll(save => save.IsCompleted));
        Assert.All(all, save => Assert.Equal(0, save.Result));
    }

    /// <summary>
    /// Sixty accounts at one address save as much as they can, which is more than the address may add in a day. Whoever was in time can still save, and so can
    /// Bo, who is there, too.
    /// </summary>
    [Fact]
    public async Task LongSavesDontFillTheDisk()
    {
        Reach(await Coast.Serve(isOpen: true));
        var outside = Coast.FromOutside(Home);
        await Register("BO");
        var kept = 0;
        for (var i = 0; i < 60; i++)
        {
            await Register($"LOKI {i}");
            kept += await Save(outside, $"LOKI {i}", '"', 250_000) == 200 ? 1 : 0;
        }
        Assert.InRange(kept, 40, 45);
        Assert.Equal(200, await Save(outside, "LOKI 0", '"', 250_000));
        Assert.Equal(200, await Save(outside, "BO", 'x', 30_000));
        // In the answer, each of these letters would become six.
        Assert.Equal(400, await Save(Home, "BO", '\u0001', 250_000));
    }

    async Task<int> Save(Uri server, string who, char letter, int length)
    {
        using var message = new HttpRequestMessage(HttpMethod.Put, $"http://{server.Authority}/save")
        {
            Headers = { { "auth-key", $"auth-0-{Coast.SecretOf(who)}" } },
            Content = new StringContent($"names=A-1&record={new string(letter, length)}", null, "application/x-www-form-urlencoded"),
        };
        using var answer = await Http.SendAsync(message);
        return (int)answer.StatusCode;
    }

    /// <summary>Players ask for the numbers before they have an account. Only those who get the same ones meet.</summary>
    [Fact]
    public async Task AWholeSchoolGetsTheServersNumbers()
    {
        Reach(await Coast.Serve(isOpen: true));
        Reach(Coast.FromOutside(Home));
        for (var i = 0; i < 300; i++)
            await Http.GetStringAsync(Tuning.Path, TestContext.Current.CancellationToken);
    }

    /// <summary>While somebody floods the server with made-up secrets, returning players get in at once.</summary>
    [Fact]
    public async Task MadeUpSecretsHoldUpNobodyWhoWasHereBefore()
    {
        const int Returning = 30;
        Reach(await Coast.Serve(isOpen: true));
        var outside = Coast.FromOutside(Home);
        for (var i = 0; i < Returning; i++)
            await Register($"BO {i}");

        using var end = new CancellationTokenSource();
        var attack = Enumerable.Range(0, 8).Select(seed => Task.Run(() => MakeUpSecrets(outside, seed, end.Token))).ToArray();
        Patience.Until(() => madeUp > MoreThanAnAddressMaySend);
        var codes = new List<int>();
        for (var i = 0; i < Returning; i++)
            codes.Add(await CodeOf(outside, $"BO {i}"));
        await end.CancelAsync();
        await Task.WhenAll(attack);

        Assert.All(codes, code => Assert.Equal(200, code));
    }

    async Task<int> CodeOf(Uri server, string who)
    {
        using var message = new HttpRequestMessage(HttpMethod.Get, $"http://{server.Authority}/offer/list") { Headers = { { "auth-key", $"auth-0-{Coast.SecretOf(who)}" } } };
        using var answer = await Http.SendAsync(message);
        return (int)answer.StatusCode;
    }

    async Task MakeUpSecrets(Uri server, int seed, CancellationToken end)
    {
        for (var i = 0; !end.IsCancellationRequested; i++)
        {
            await CodeOf(server, $"made up {seed} {i}");
            Interlocked.Increment(ref madeUp);
        }
    }
}

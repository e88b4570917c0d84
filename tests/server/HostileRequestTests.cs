using System.Net;
using System.Text.RegularExpressions;
using Skirmora.Rooms;

namespace Skirmora.Server.Tests;

[Collection(nameof(HostileTests))]
public sealed class HostileRequestTests : IAsyncDisposable
{
    const int Requests = 100_000, Intruders = 8;

    /// <summary>How much memory may be left behind per request. A request that wasn't freed would take more.</summary>
    const int BytesARequest = 20;

    static readonly string[] Methods = ["GET", "POST", "PUT", "DELETE", "PATCH", "OPTIONS"];

    /// <summary>Used in paths where the server expects a number or a name.</summary>
    static readonly string[] Parts = ["1000", "-1", "99999999999999999999", "%00", "x", "..%2f..%2fskirmora.db"];

    static readonly string[] Queries = ["", "?name=anna", $"?name={new string('%', 3000)}"];

    readonly Coast coast = new();
    string[] paths = [];

    public ValueTask DisposeAsync() => coast.DisposeAsync();

    [Fact]
    public async Task AHundredThousandBadRequestsTroubleNobody()
    {
        var server = await coast.Serve();
        paths = [.. coast.Requests.Select(request => request.Split(' ')[1]).Distinct()];
        var (anna, bo) = (coast.Join("Anna", server), coast.Join("Bo", server));
        var army = anna.Room.Objects.Make("Army", default)!;
        coast.Until(() => bo.Room.Objects.All.Count == 1);
        await Live(Pester(server, Requests / 10), () => { });
        var memory = GC.GetTotalMemory(forceFullCollection: true);

        var said = 0;
        var codes = await Live(Pester(server, Requests), () => army.Call("Say", To.Others, $"{said++}"));

        coast.Until(() => GC.GetTotalMemory(forceFullCollection: true) - memory < Requests * BytesARequest);
        Assert.Equal(Enumerable.Range(0, said).Select(i => $"Anna: {i}"), bo.Story.Where(line => line.StartsWith("Anna: ")));
        Assert.DoesNotContain(HttpStatusCode.InternalServerError, codes);
        Assert.DoesNotContain(HttpStatusCode.NotFound, codes);
        TestContext.Current.SendDiagnosticMessage(string.Join(", ", codes.Order()));
    }

    Task<T> Live<T>(Task<T> attack, Action deed)
    {
        while (!attack.IsCompleted)
        {
            deed();
            coast.Wait(0.1);
            Thread.Sleep(100);
        }
        return attack;
    }

    /// <summary>Returns the status codes of the answers.</summary>
    async Task<HashSet<HttpStatusCode>> Pester(Uri server, int requests)
    {
        var home = new Uri(server.ToString().Replace("ws:", "http:"));
        var codes = await Task.WhenAll(Enumerable.Range(0, Intruders).Select(seed => Task.Run(() => Pester(home, requests / Intruders, seed))));
        return [.. codes.SelectMany(seen => seen)];
    }

    async Task<HashSet<HttpStatusCode>> Pester(Uri home, int requests, int seed)
    {
        var random = new Random(seed);
        var codes = new HashSet<HttpStatusCode>();
        using var http = new HttpClient { BaseAddress = home };
        for (var sent = 0; sent < requests; sent++)
        {
            using var message = new HttpRequestMessage(new(Pick(random, Methods)), MakePath(random));
            message.Headers.TryAddWithoutValidation("auth-key", $"auth-1000-{Pick(random, ["", "short", Coast.SecretOf($"Loki {seed}"), new string('x', 2000)])}");
            if (random.Next(2) == 0)
                message.Content = MakeForm(random);
            try
            {
                using var answer = await http.SendAsync(message);
                codes.Add(answer.StatusCode);
            }
            catch (HttpRequestException)
            {
                // The server drops the connection in the middle of a request if a client sends too much.
            }
        }
        return codes;
    }

    string MakePath(Random random) => Regex.Replace(Pick(random, paths), "{.*?}", _ => Pick(random, Parts)) + Pick(random, Queries);

    static T Pick<T>(Random random, T[] among) => among[random.Next(among.Length)];

    static ByteArrayContent MakeForm(Random random)
    {
        var bytes = new byte[random.Next(500) == 0 ? 1 << 20 : random.Next(200)];
        random.NextBytes(bytes);
        "name=%&level=-99&record="u8[..Math.Min(24, bytes.Length)].CopyTo(bytes);
        return new(bytes) { Headers = { { "Content-Type", random.Next(3) > 0 ? "application/x-www-form-urlencoded" : "multipart/form-data; boundary=x" } } };
    }
}

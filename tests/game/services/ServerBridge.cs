using Skirmora.Server.Tests;

namespace Skirmora.Tests;

/// <summary>A real server in this process, and a game's connection to it. Both can be killed between any two requests.</summary>
sealed class ServerBridge : IDisposable
{
    readonly HttpClient http = new();
    RealServer? server;

    /// <summary>The server's data.</summary>
    public string Folder { get; } = Directory.CreateTempSubdirectory("skirmora-").FullName;

    /// <summary>The server's clock; null for this machine's.</summary>
    public TimeProvider? Clock { get; init; }

    /// <summary>How many requests have arrived since the server's start.</summary>
    public int Requests { get; private set; }

    /// <inheritdoc cref="RealServer.Requests"/>
    public IEnumerable<string> Paths => server!.Requests;

    public bool IsDead => Requests >= last;

    int? last;
    bool hearsLast;

    /// <param name="last">The request at which game and server die, counted from 1; null if they live.</param>
    /// <param name="hearsLast">Whether the server still handles that request, though nobody gets its answer.</param>
    public void Start(int? last = null, bool hearsLast = false)
    {
        Stop();
        (Requests, this.last, this.hearsLast) = (0, last, hearsLast);
        server = Task.Run(() => RealServer.Start(Folder, () => Time.Now, time: Clock, isPatient: true)).GetAwaiter().GetResult();
    }

    void Stop() => Task.Run(async () => await (server?.DisposeAsync() ?? default)).GetAwaiter().GetResult();

    /// <summary>Passes a request to the server.</summary>
    public WebAnswer Forward(WebRequest request)
    {
        if (IsDead)
            return new(0, "");
        Requests++;
        var answer = IsDead && !hearsLast ? new(0, "") : Ask(request);
        return IsDead ? new(0, "") : answer;
    }

    WebAnswer Ask(WebRequest request) =>
        Ask(http, server!.Address, request) with { Headers = new Dictionary<string, string> { ["date"] = (Clock?.GetUtcNow().UtcDateTime ?? Time.Utc).ToString("r") } };

    /// <summary>Sends the game's request to a real server.</summary>
    public static WebAnswer Ask(HttpClient http, Uri server, WebRequest request)
    {
        using var message = new HttpRequestMessage(new(request.Method), new Uri(new(server.ToString().Replace("ws:", "http:")), new Uri(request.Url).PathAndQuery));
        foreach (var (name, value) in request.Headers)
            message.Headers.TryAddWithoutValidation(name, value);
        if (request.Form.Count > 0)
            message.Content = new FormUrlEncodedContent(request.Form.Select(field => KeyValuePair.Create(field.Name, field.Value)));
        using var answer = http.Send(message);
        using var text = new StreamReader(answer.Content.ReadAsStream());
        return new((int)answer.StatusCode, text.ReadToEnd());
    }

    public void Dispose()
    {
        Stop();
        http.Dispose();
        Directory.Delete(Folder, recursive: true);
    }
}

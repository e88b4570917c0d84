using System.Collections.Concurrent;
using System.Net;

namespace Skirmora.Engine;

/// <summary>Sends web requests in the background; their answers arrive on the main thread, at the start of a frame.</summary>
public static class Web
{
    static readonly ConcurrentQueue<(WebRequest Request, WebAnswer Answer)> Arrived = new();

    /// <summary>Only requests that say nothing about the player follow redirects, which may lead to anybody.</summary>
    static readonly HttpClient Client = MakeClient(followsRedirects: false), Follower = MakeClient(followsRedirects: true);

    /// <summary>The number of requests that haven't been answered yet.</summary>
    static int underWay;

    static Web() => App.OnRestart(() => Fake = null);

    /// <summary>Set by a test to answer every request in place of the web.</summary>
    public static Func<WebRequest, WebAnswer>? Fake { get; set; }

    static HttpClient MakeClient(bool followsRedirects) => new(new SocketsHttpHandler
    {
        ConnectCallback = Dial.Connect,
        AutomaticDecompression = DecompressionMethods.All,
        AllowAutoRedirect = followsRedirects,
        // Opens a new connection now and then, because the last one may lead to a hotel's login page, or to an address that the server no longer has.
        PooledConnectionLifetime = TimeSpan.FromMinutes(1),
    })
    {
        // Each request has its own time limit.
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <summary>Sends a GET request.</summary>
    public static WebRequest Get(string url) => Send(new("GET", url));

    /// <summary>Sends a request and returns it, so that the caller can wait for it.</summary>
    public static WebRequest Send(WebRequest request)
    {
        if (Fake != null)
        {
            var answer = Fake(request);
            request.Read?.Invoke(answer);
            Arrived.Enqueue((request, answer));
        }
        else
        {
            Interlocked.Increment(ref underWay);
            Task.Run(() => AskAndDeliver(request));
        }
        return request;
    }

    /// <summary>
    /// Waits until all requests are answered, but no longer than the limit. Otherwise requests that are sent as the program ends would be lost.
    /// </summary>
    public static void Await(TimeSpan limit)
    {
        SpinWait.SpinUntil(static () => Volatile.Read(ref underWay) == 0, limit);
        // Normally the next frame delivers the answers, but there may be none.
        Deliver();
    }

    static async Task AskAndDeliver(WebRequest request)
    {
        Arrived.Enqueue((request, await Ask(request)));
        Interlocked.Decrement(ref underWay);
    }

    /// <summary>Completes the requests whose answers have arrived.</summary>
    internal static void Deliver()
    {
        while (Arrived.TryDequeue(out var next))
            next.Request.Finish(next.Answer);
    }

    /// <summary>Never throws, because the caller waits for an answer: the answer says what went wrong.</summary>
    static async Task<WebAnswer> Ask(WebRequest request)
    {
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(request.SecondsLimit));
        try
        {
            var url = new Uri(request.Url);
            var answer = url.IsFile ? await ReadFile(request, url.LocalPath, limit.Token) : await AskServer(request, url, limit.Token);
            request.Read?.Invoke(answer);
            return answer;
        }
        catch (Exception error)
        {
            var reason = limit.IsCancellationRequested ? $"No answer within {request.SecondsLimit} s." : error.Message;
            return new(0, []) { Error = reason };
        }
    }

    static async Task<WebAnswer> ReadFile(WebRequest request, string path, CancellationToken limit)
    {
        await using var file = File.OpenRead(path);
        return new(200, await ReadAll(request, file, limit));
    }

    static async Task<WebAnswer> AskServer(WebRequest request, Uri url, CancellationToken limit)
    {
        using var message = new HttpRequestMessage(new(request.Method), url);
        if (request.Form.Count > 0)
            message.Content = new FormUrlEncodedContent(request.Form.Select(field => KeyValuePair.Create(field.Name, field.Value)));
        foreach (var (name, value) in request.Headers)
            message.Headers.Add(name, value);

        var client = request.Headers.Count + request.Form.Count > 0 ? Client : Follower;
        using var response = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, limit);
        await using var body = await response.Content.ReadAsStreamAsync(limit);
        return new((int)response.StatusCode, await ReadAll(request, body, limit))
        {
            Headers = response.Headers.Concat(response.Content.Headers)
                .ToDictionary(header => header.Key, header => string.Join(",", header.Value), StringComparer.OrdinalIgnoreCase),
        };
    }

    static async Task<byte[]> ReadAll(WebRequest request, Stream stream, CancellationToken limit)
    {
        var bytes = new MemoryStream();
        var buffer = new byte[16 << 10];
        while (await stream.ReadAsync(buffer, limit) is > 0 and var count)
        {
            if (bytes.Length + count > request.BytesLimit)
                throw new IOException($"The answer is longer than {request.BytesLimit} bytes.");
            bytes.Write(buffer, 0, count);
        }
        return bytes.ToArray();
    }
}

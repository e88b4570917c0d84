using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Skirmora.Engine;

/// <summary>
/// Connects to whichever of a name's addresses answers. A server may run on several machines, and one that is switched off doesn't refuse, but stays
/// silent.
/// </summary>
public static class Dial
{
    /// <summary>How long an address may be silent before the next one is tried, too.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(0.5);

    /// <summary>When the last attempt to connect to each address ended.</summary>
    static readonly ConcurrentDictionary<IPEndPoint, long> TriedAt = new();

    /// <summary>
    /// The last question for each name's addresses, of any kind or only IPv4. It stays open when the attempt to connect gives up, so that the next one gets
    /// the answer of a slow name server. An open question isn't repeated, because the system would queue them.
    /// </summary>
    static readonly ConcurrentDictionary<(string Name, AddressFamily Kind), Task<IPAddress[]>> Questions = new();

    /// <summary>The addresses that each name last had.</summary>
    static readonly ConcurrentDictionary<string, IPAddress[]> Known = new();

    /// <summary>Finds the addresses of a name. A test may set another method.</summary>
    public static Func<string, AddressFamily, Task<IPAddress[]>> NameServer { get; set; } = static (name, kind) => Dns.GetHostAddressesAsync(name, kind);

    /// <summary>For <see cref="SocketsHttpHandler.ConnectCallback"/>.</summary>
    public static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken stopped)
    {
        var (name, port) = (context.DnsEndPoint.Host, context.DnsEndPoint.Port);
        var addresses = from address in await Find(name, stopped) select new IPEndPoint(address, port);
        return new NetworkStream(await ConnectToFirst([.. Arrange(addresses)], stopped), ownsSocket: true);
    }

    /// <summary>Finds the addresses of a name. If that takes a while, those that it last had will do.</summary>
    public static async Task<IPAddress[]> Find(string name, CancellationToken stopped)
    {
        var all = Ask(name, AddressFamily.Unspecified);
        await Task.WhenAny(all, Task.Delay(Patience, stopped));
        if (!all.IsCompleted && Known.TryGetValue(name, out var last))
            return last;
        // Some routers never answer the question for IPv6 addresses, and the system waits for that.
        var some = all.IsCompleted ? all : Ask(name, AddressFamily.InterNetwork);
        await Task.WhenAny(all, some).WaitAsync(stopped);
        return await (some.IsCompletedSuccessfully ? some : all).WaitAsync(stopped);
    }

    static Task<IPAddress[]> Ask(string name, AddressFamily kind) =>
        Questions.AddOrUpdate((name, kind), Begin, static (question, last) => last.IsCompleted ? Begin(question) : last);

    static async Task<IPAddress[]> Begin((string Name, AddressFamily Kind) question) => Known[question.Name] = await NameServer(question.Name, question.Kind);

    /// <summary>
    /// Alternates between IPv6 and IPv4, because often a whole kind doesn't work. Whichever machine was tried last comes last: its server may hang, and
    /// still accept connections.
    /// </summary>
    public static IEnumerable<IPEndPoint> Arrange(IEnumerable<IPEndPoint> addresses) =>
        from kind in addresses.GroupBy(address => address.AddressFamily)
        from one in kind.Shuffle().OrderBy(address => TriedAt.GetValueOrDefault(address)).Index()
        orderby one.Index
        select one.Item;

    /// <summary>Returns a connection to the first address that answers. If none does, throws the error that explains most.</summary>
    public static async Task<Socket> ConnectToFirst(IReadOnlyList<IPEndPoint> addresses, CancellationToken stopped)
    {
        using var others = CancellationTokenSource.CreateLinkedTokenSource(stopped);
        var first = new TaskCompletionSource<Socket>();
        List<Task> attempts = [];
        foreach (var address in addresses)
        {
            attempts.Add(Try(address, first, others.Token));
            await Task.WhenAny(first.Task, attempts[^1], Task.Delay(Patience, stopped));
            if (first.Task.IsCompleted)
                break;
        }
        await Task.WhenAny(first.Task, Task.WhenAll(attempts));
        if (!first.Task.IsCompleted)
            // A machine that refuses is there. The others may only be out of reach from here.
            await (attempts.Find(IsRefused) ?? attempts[^1]);
        await others.CancelAsync();
        return await first.Task;
    }

    static async Task Try(IPEndPoint address, TaskCompletionSource<Socket> first, CancellationToken stopped)
    {
        var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(address, stopped);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
        finally
        {
            TriedAt[address] = Stopwatch.GetTimestamp();
        }
        if (!first.TrySetResult(socket))
            socket.Dispose();
    }

    static bool IsRefused(Task attempt) =>
        attempt.Exception?.InnerException is SocketException { SocketErrorCode: SocketError.ConnectionRefused };
}

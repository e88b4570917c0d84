using System.Diagnostics;

namespace Skirmora.Bench;

/// <summary>
/// Fills a server with battles, and measures how long an order takes from one player's frame to the frame in which another acts on it.
/// Start several at once for a heavy load: a single process stops all its players whenever it collects its garbage, and everything that they send
/// afterwards comes in one burst.
/// </summary>
static partial class RoomLoad
{
    const int Seats = 8;
    const int ConnectsASecond = 60;
    const int Seconds = 30;
    static readonly TimeSpan Frame = TimeSpan.FromMilliseconds(1);

    static readonly Stopwatch Watch = Stopwatch.StartNew();
    static readonly List<LoadPlayer> Players = [];
    static readonly List<float> Delays = [];

    /// <param name="process">The server's process, if it runs on this machine and its processor time should be measured.</param>
    public static void Run(Uri server, int rooms, Process? process)
    {
        Fill(server, rooms);
        Console.WriteLine($"{rooms} rooms, {Players.Count(player => player.IsPlaying)} players, {Players.Sum(player => player.Lost)} lost");
        var before = process?.TotalProcessorTime;
        Measure(Seconds);
        process?.Refresh();
        if (process?.TotalProcessorTime - before is { } used)
            Console.WriteLine($"The server's processor time: {used.TotalMilliseconds / Delays.Count * 1000:0.0} ms for 1000 orders");
        Console.WriteLine($"{Delays.Count / Seconds} orders a second: {Within(0.5)}, {Within(0.99)}, {Within(0.999)}");
    }

    static string SecretOf(int player) => $"player {player} of process {Environment.ProcessId}".PadLeft(36, '-');

    static void Fill(Uri server, int rooms)
    {
        var first = Players.Count;
        for (var i = first; i < first + rooms * Seats; i++)
        {
            var region = WebSocketConnection.Region("here", server, SecretOf(i));
            var room = $"Room {i / Seats} of process {Environment.ProcessId}";
            Players.Add(new LoadPlayer(region, room, seed: i, () => Watch.Elapsed.TotalSeconds, Delays));
            Live(1.0 / ConnectsASecond);
        }
        Live(5);
    }

    static void Live(double seconds)
    {
        for (var end = Watch.Elapsed.TotalSeconds + seconds; Watch.Elapsed.TotalSeconds < end; Thread.Sleep(Frame))
            Players.ForEach(player => player.Update());
    }

    static void Measure(double seconds)
    {
        Delays.Clear();
        Live(seconds);
        Delays.Sort();
    }

    static float DelayOf(double part) => Delays[(int)(Delays.Count * part)];

    static string Within(double part) => $"{part:0.#%} within {DelayOf(part):0.0} ms";
}

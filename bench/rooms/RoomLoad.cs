using System.Diagnostics;

namespace Skirmora.Bench;

/// <summary>
/// Fills a server with battles, and measures how long an order takes from one player's frame to the frame in which another acts on it.
/// Start several at once for a big load: a single process stops all its players whenever it collects its garbage, and what they send
/// afterwards comes in one gush.
/// </summary>
static class RoomLoad
{
    const int Seats = 8;
    const int ConnectsASecond = 60;
    const int Seconds = 30;
    static readonly TimeSpan Frame = TimeSpan.FromMilliseconds(6);

    public static void Run(Uri server, int rooms)
    {
        var watch = Stopwatch.StartNew();
        List<LoadPlayer> players = [];
        List<float> delays = [];

        void Live(double seconds)
        {
            for (var end = watch.Elapsed.TotalSeconds + seconds; watch.Elapsed.TotalSeconds < end; Thread.Sleep(Frame))
                players.ForEach(player => player.Update());
        }

        for (var i = 0; i < rooms * Seats; i++)
        {
            var region = WebSocketConnection.Region("here", server, $"player {i} of process {Environment.ProcessId}".PadLeft(36, '-'));
            var room = $"Room {i / Seats} of process {Environment.ProcessId}";
            players.Add(new LoadPlayer(region, room, seed: i, () => watch.Elapsed.TotalSeconds, delays));
            Live(1.0 / ConnectsASecond);
        }
        Live(5);
        delays.Clear();
        Live(Seconds);

        delays.Sort();
        string Within(double part) => $"{part:0.#%} within {delays[(int)(delays.Count * part)]:0.0} ms";
        Console.WriteLine($"{rooms} rooms, {players.Count(player => player.IsPlaying)} players, {players.Sum(player => player.Lost)} lost");
        Console.WriteLine($"{delays.Count / Seconds} orders a second: {Within(0.5)}, {Within(0.99)}, {Within(0.999)}");
    }
}

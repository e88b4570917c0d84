using System.Text;

namespace Skirmora.Bench;

// Measures how much battles on one server, or on a cluster, slow down when ten thousand other players save their games there.
static partial class RoomLoad
{
    const int SavesASecond = 200;

    /// <summary>How many accounts share the saving, because none may send more than two requests a second.</summary>
    const int Savers = 1000;

    /// <summary>Players with lower numbers are in battles.</summary>
    const int FirstSaver = 10_000;

    /// <summary>Created only once, because collecting garbage in this process would delay its players, as if the server were slow.</summary>
    static readonly byte[] SaveForm = Encoding.ASCII.GetBytes($"names=A-1&record={Uri.EscapeDataString(Record)}");

    static readonly List<double> SaveTimes = [];
    static int failedSaves;

    public static void CompareWithSaves(Uri[] servers, int rooms)
    {
        Reach(servers);
        Parallel.ForAsync(FirstSaver, FirstSaver + Savers, async (i, _) => await Ask(i, HttpMethod.Post, "users", ("name", $"P{i}"), ("password", SecretOf(i)))).Wait();
        foreach (var server in servers)
            Fill(server, rooms);
        Compare($"{SavesASecond} saves a second", (isWith, end) =>
        {
            if (isWith)
                _ = Repeat(SavesASecond, i => _ = SaveOne(FirstSaver + i % Savers), end);
        });
        SaveTimes.Sort();
        Console.WriteLine($"{SaveTimes.Count} saves, 99% on the disk within {SaveTimes[(int)(SaveTimes.Count * 0.99)]:0} ms; {failedSaves} failed");
    }

    static async Task SaveOne(int player)
    {
        var begin = Watch.Elapsed;
        try
        {
            await Ask(player, HttpMethod.Put, "save", new ByteArrayContent(SaveForm) { Headers = { { "Content-Type", "application/x-www-form-urlencoded" } } });
            lock (SaveTimes)
                SaveTimes.Add((Watch.Elapsed - begin).TotalMilliseconds);
        }
        catch (HttpRequestException)
        {
            Interlocked.Increment(ref failedSaves);
        }
    }
}

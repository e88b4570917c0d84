using System.Net.Http.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Bench;

// What friends and saved games cost the battles: the times with and without them, in turns.
static partial class RoomLoad
{
    const int Friends = 50, Turns = 4, SecondsOfTurn = 15, SecondsBetweenSaves = 60;

    /// <summary>As long as that of somebody who has played for weeks.</summary>
    static readonly string Record = $$"""{ "PlayerData": { "Level": 40, "Notes": "{{new string('x', 20_000)}}" }, "PlayTime": 1 }""";

    static readonly HttpClient Http = new();

    public static void CompareWithFriends(Uri server, int rooms)
    {
        Http.BaseAddress = new(server.ToString().Replace("ws:", "http:"));
        var ids = Befriend(rooms * Seats).Result;
        Fill(server, rooms);
        var times = new[] { new List<(float Half, float Most)>(), [] };
        for (var turn = 0; turn < 2 * Turns; turn++)
        {
            var isSocial = turn % 2;
            for (var i = 0; i < Players.Count; i++)
                Players[i].Friends = isSocial == 1 ? [.. Neighbours(i, ids.Length).Select(friend => ids[friend])] : [];
            using var end = new CancellationTokenSource();
            if (isSocial == 1)
                _ = Save(end.Token);
            Measure(SecondsOfTurn);
            end.Cancel();
            times[isSocial].Add((DelayOf(0.5), DelayOf(0.99)));
            Console.WriteLine($"{(isSocial == 1 ? "with friends:   " : "without friends:")} {Within(0.5)}, {Within(0.99)}");
        }
        var (without, with) = (times[0], times[1]);
        // Whatever else the machine does disturbs single turns: the quietest ones tell.
        Console.WriteLine($"{Players.Count(player => player.IsPlaying)} players, {Players.Sum(player => player.Lost)} lost. With friends and saved games orders take "
            + $"{with.Min(time => time.Half) / without.Min(time => time.Half):0.00} times as long, the slowest of 100 {with.Min(time => time.Most) / without.Min(time => time.Most):0.00} times.");
    }

    /// <summary>The players who sit next to one, half of them on each side.</summary>
    static IEnumerable<int> Neighbours(int player, int players) =>
        Enumerable.Range(1, Friends / 2).SelectMany(far => (int[])[(player + far) % players, (player + players - far) % players]);

    /// <summary>Makes each player the friend of its neighbours, and returns their ids.</summary>
    static async Task<string[]> Befriend(int players)
    {
        var ids = new string[players];
        await Parallel.ForAsync(0, players, async (i, _) =>
        {
            var answer = await Ask(i, HttpMethod.Post, "users", ("name", $"P{i}"), ("password", SecretOf(i)));
            ids[i] = $"{answer!["data"]!["user"]!["multiplayer_id"]}";
        });
        // Who asks back accepts.
        await Parallel.ForAsync(0, players, async (i, _) =>
        {
            foreach (var friend in Neighbours(i, players))
                await Ask(i, HttpMethod.Post, $"users/{ids[friend]}/friendships");
        });
        return ids;
    }

    static async Task<JsonNode?> Ask(int player, HttpMethod method, string path, params (string Name, string Value)[] form)
    {
        using var message = new HttpRequestMessage(method, path) { Headers = { { "auth-key", $"auth-0-{SecretOf(player)}" } } };
        message.Content = new FormUrlEncodedContent(form.Select(field => KeyValuePair.Create(field.Name, field.Value)));
        using var answer = await Http.SendAsync(message);
        return await answer.EnsureSuccessStatusCode().Content.ReadFromJsonAsync<JsonNode>();
    }

    /// <summary>Each player saves once a minute, one after the other.</summary>
    static async Task Save(CancellationToken end)
    {
        var pause = TimeSpan.FromSeconds((double)SecondsBetweenSaves / Players.Count);
        for (var i = 0; !end.IsCancellationRequested; i = (i + 1) % Players.Count)
        {
            _ = Ask(i, HttpMethod.Put, "save", ("played", $"{Environment.TickCount64}"), ("record", Record));
            await Task.Delay(pause, CancellationToken.None);
        }
    }
}

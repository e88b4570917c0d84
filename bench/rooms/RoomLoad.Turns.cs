using System.Net.Http.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Bench;

// Measures how much other work on a server slows down battles, by alternating between turns with and without it.
static partial class RoomLoad
{
    const int Turns = 4, SecondsOfTurn = 15;

    static readonly HttpClient Http = new();

    static Uri[] homes = [];

    static void Reach(params Uri[] servers) => homes = [.. servers.Select(server => new Uri(server.ToString().Replace("ws:", "http:")))];

    /// <param name="begin">Begins a turn with or without the work, which goes on until the end of the turn.</param>
    static void Compare(string work, Action<bool, CancellationToken> begin)
    {
        var times = new[] { new List<(float Half, float Most)>(), [] };
        for (var turn = 0; turn < 2 * Turns; turn++)
        {
            var isWith = turn % 2 == 1;
            using var end = new CancellationTokenSource();
            begin(isWith, end.Token);
            Measure(SecondsOfTurn);
            end.Cancel();
            times[turn % 2].Add((DelayOf(0.5), DelayOf(0.99)));
            Console.WriteLine($"{(isWith ? "with" : "without")} {work}: {Within(0.5)}, {Within(0.99)}");
        }
        var (without, with) = (times[0], times[1]);
        // Other programs on the machine disturb some turns, so only the fastest ones count.
        Console.WriteLine($"{Players.Count(player => player.IsPlaying)} players, {Players.Sum(player => player.Lost)} lost. With {work} orders take "
            + $"{with.Min(time => time.Half) / without.Min(time => time.Half):0.00} times as long, the slowest of 100 {with.Min(time => time.Most) / without.Min(time => time.Most):0.00} times.");
    }

    /// <summary>Starts an action at a steady rate, without waiting for the previous one to finish.</summary>
    static async Task Repeat(double aSecond, Action<int> deed, CancellationToken end)
    {
        var begin = Watch.Elapsed.TotalSeconds;
        for (var i = 0; !end.IsCancellationRequested; i++)
        {
            deed(i);
            // Follows the clock, because each pause takes a little longer than it should.
            var ahead = begin + (i + 1) / aSecond - Watch.Elapsed.TotalSeconds;
            if (ahead > 0)
                await Task.Delay(TimeSpan.FromSeconds(ahead), CancellationToken.None);
        }
    }

    /// <summary>Spreads the players' requests evenly over the servers.</summary>
    static Task<JsonNode?> Ask(int player, HttpMethod method, string path, params (string Name, string Value)[] form) =>
        Ask(player, method, path, new FormUrlEncodedContent(form.Select(field => KeyValuePair.Create(field.Name, field.Value))));

    static async Task<JsonNode?> Ask(int player, HttpMethod method, string path, HttpContent form)
    {
        using var message = new HttpRequestMessage(method, new Uri(homes[player % homes.Length], path)) { Headers = { { "auth-key", $"auth-0-{SecretOf(player)}" } } };
        message.Content = form;
        using var answer = await Http.SendAsync(message);
        return await answer.EnsureSuccessStatusCode().Content.ReadFromJsonAsync<JsonNode>();
    }
}

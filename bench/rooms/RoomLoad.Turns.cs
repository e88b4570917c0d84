using System.Net.Http.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Bench;

// What else a server does while there are battles: their times with and without it, in turns.
static partial class RoomLoad
{
    const int Turns = 4, SecondsOfTurn = 15;

    static readonly HttpClient Http = new();

    static void Reach(Uri server) => Http.BaseAddress = new(server.ToString().Replace("ws:", "http:"));

    /// <param name="begin">Begins a turn, with or without the work, which goes on until the turn's end.</param>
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
        // Whatever else the machine does disturbs single turns: the quietest ones tell.
        Console.WriteLine($"{Players.Count(player => player.IsPlaying)} players, {Players.Sum(player => player.Lost)} lost. With {work} orders take "
            + $"{with.Min(time => time.Half) / without.Min(time => time.Half):0.00} times as long, the slowest of 100 {with.Min(time => time.Most) / without.Min(time => time.Most):0.00} times.");
    }

    static async Task<JsonNode?> Ask(int player, HttpMethod method, string path, params (string Name, string Value)[] form)
    {
        using var message = new HttpRequestMessage(method, path) { Headers = { { "auth-key", $"auth-0-{SecretOf(player)}" } } };
        message.Content = new FormUrlEncodedContent(form.Select(field => KeyValuePair.Create(field.Name, field.Value)));
        using var answer = await Http.SendAsync(message);
        return await answer.EnsureSuccessStatusCode().Content.ReadFromJsonAsync<JsonNode>();
    }
}

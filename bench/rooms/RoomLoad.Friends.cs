namespace Skirmora.Bench;

// Measures how much friends and saved games slow down battles, by alternating between turns with and without them.
static partial class RoomLoad
{
    const int Friends = 50, SecondsBetweenSaves = 60;

    /// <summary>A saved game as long as that of somebody who has played for weeks.</summary>
    static readonly string Record = $$"""{ "PlayerData": { "Level": 40, "Notes": "{{new string('x', 20_000)}}" }, "PlayTime": 1 }""";

    public static void CompareWithFriends(Uri server, int rooms)
    {
        Reach(server);
        var ids = Befriend(rooms * Seats).Result;
        Fill(server, rooms);
        Compare("friends and saved games", (isSocial, end) =>
        {
            for (var i = 0; i < Players.Count; i++)
                Players[i].Friends = isSocial ? [.. Neighbours(i, ids.Length).Select(friend => ids[friend])] : [];
            if (isSocial)
                _ = Save(end);
        });
    }

    /// <summary>The player's neighbours, half of them on each side.</summary>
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
        // A request in return accepts the first one.
        await Parallel.ForAsync(0, players, async (i, _) =>
        {
            foreach (var friend in Neighbours(i, players))
                await Ask(i, HttpMethod.Post, $"users/{ids[friend]}/friendships");
        });
        return ids;
    }

    /// <summary>Lets the players save one after the other, each once a minute.</summary>
    static async Task Save(CancellationToken end)
    {
        var pause = TimeSpan.FromSeconds((double)SecondsBetweenSaves / Players.Count);
        for (var i = 0; !end.IsCancellationRequested; i = (i + 1) % Players.Count)
        {
            _ = Ask(i, HttpMethod.Put, "save", ("names", "A-1"), ("record", Record));
            await Task.Delay(pause, CancellationToken.None);
        }
    }
}

/*
 * Simulates a crowd of players looking for battles, then checks how they are spread over rooms.
 * Gather starts the players, gives them random strengths and connects them. One test sends them
 * off in turn, the other at random times within a minute. Both then judge the rooms as the clients
 * see them.
 */
namespace Skirmora.Tests;

/// <summary>Many players who look for battles. SEED changes who they are, and when they come.</summary>
public sealed class CrowdTests : MatchTest
{
    const int SecondsOfArrival = 60;

    /// <summary>
    /// xUnit creates a new instance for each test, so each starts the sequence afresh from the
    /// seed.
    /// </summary>
    readonly Random random = new(ByHand.Read("SEED", 1));

    /// <summary>Their strengths differ, but there are too few of them to keep them apart.</summary>
    [Fact]
    public void NobodyFightsAloneWhileAnotherRoomHasAFreeSeat()
    {
        var all = Gather(22);
        foreach (var player in all)
            StartBattle(player);
        // If every room were full, the count would be 0 and this would fail, so 22 mustn't be a
        // multiple of the room size.
        Assert.True(RoomsOf(all).Count(HasFreeSeat) == 1, Describe(all));
    }

    /// <summary>Friends go to each other's rooms, but don't leave a stranger behind.</summary>
    [Fact]
    public void StrangersMeetThoughSomeOfThemAreFriends()
    {
        var all = Gather(20);
        foreach (var (number, player) in all.Index())
        {
            // Every third player is in a circle of friends.
            string[] friends = number % 3 > 0 ? [] : [.. Enumerable.Range(0, all.Length).Where(other => other % 3 == 0 && other != number).Select(other => $"id of P{other}")];
            player.Befriend(friends);
        }
        battle.Service.FriendsOf = (_, tell) => tell(Enumerable.Range(0, all.Length).Select(number => $"id of P{number}").ToHashSet());
        var waiting = all.ToDictionary(player => player, _ => random.NextDouble() * SecondsOfArrival);
        // The 20 seconds after the last possible arrival leave latecomers time to get into a
        // battle.
        for (var second = 0.0; second < SecondsOfArrival + 20; second += 0.1, battle.Wait(0.1))
        {
            // Remove comes last in the condition, so a player leaves the dictionary only when due
            // and starts just once.
            foreach (var player in all)
                if (waiting.TryGetValue(player, out var time) && second > time && waiting.Remove(player))
                    player.Do(() => NetworkController.Instance!.StartBattle());
        }
        Assert.True(all.All(Plays));
        var rooms = RoomsOf(all);
        // Somebody may be alone only if no other room has a free seat.
        Assert.False(rooms.Any(room => room.Players.Count == 1) && rooms.Count(HasFreeSeat) > 1, Describe(all));
    }

    GamePlayer[] Gather(int count)
    {
        GamePlayer[] all = [.. Enumerable.Range(0, count).Select(number => battle.Add($"P{number}", Session.Open))];
        battle.Wait(0.5);
        foreach (var player in all)
        {
            var kills = random.Next(100);
            player.Do(() => PlayerStats.Instance!.LoadValues(new() { ["EnemiesAnnihilated"] = kills, ["OwnArmyAnnihilated"] = 50 }));
            player.Do(() => NetworkController.Instance!.ConnectToService(force: false));
        }
        return all;
    }

    /// <summary>
    /// Players in the same room each hold their own view of it. The first one's counts.
    /// </summary>
    static CurrentRoom[] RoomsOf(GamePlayer[] all) => [.. all.Select(player => player.Client.Room).DistinctBy(room => room.Name)];

    static bool HasFreeSeat(CurrentRoom room) => room.Players.Count < room.MaxPlayers;

    static string Describe(GamePlayer[] all) => string.Join(", ", RoomsOf(all).Select(room => $"{room.Players.Count}/{room.MaxPlayers}"));
}

namespace Skirmora.Tests;

/// <summary>Many players who look for battles one after the other.</summary>
public sealed class CrowdTests : MatchTest
{
    const int Players = 22;

    /// <summary>Their strengths differ, but there are too few of them to keep them apart.</summary>
    [Fact]
    public void NobodyFightsAloneWhileAnotherRoomHasAFreeSeat()
    {
        var random = new Random(1);
        GamePlayer[] all = [.. Enumerable.Range(0, Players).Select(number => battle.Add($"P{number}", Session.Open))];
        battle.Wait(0.5);
        foreach (var player in all)
        {
            var kills = random.Next(100);
            player.Do(() => PlayerStats.Instance!.LoadValues(new() { ["EnemiesAnnihilated"] = kills, ["OwnArmyAnnihilated"] = 50 }));
            player.Do(() => NetworkController.Instance!.ConnectToService(force: false));
        }
        foreach (var player in all)
            StartBattle(player);
        var rooms = all.Select(player => player.Client.Room).DistinctBy(room => room.Name).ToArray();
        var seats = string.Join(", ", rooms.Select(room => $"{room.Players.Count}/{room.MaxPlayers}"));
        Assert.True(rooms.Count(room => room.Players.Count < room.MaxPlayers) == 1, seats);
    }
}

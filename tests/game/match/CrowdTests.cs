namespace Skirmora.Tests;

/// <summary>Many players of different strength, who look for battles at any time.</summary>
public sealed class CrowdTests : WholeGameTest
{
    const int Players = 22, HighestLevel = 40;

    [Fact]
    public void NobodyFightsAloneWhileAnotherRoomHasAFreeSeat()
    {
        var random = new Random(1);
        GamePlayer[] all = [.. Enumerable.Range(0, Players).Select(number => battle.Start($"P{number}", level: random.Next(1, HighestLevel)))];
        // The last one only looks at the shop.
        foreach (var player in all[..^1])
            SetOut(player);
        battle.Wait(15);
        Check();
        foreach (var player in random.GetItems(all[..^1], 6).Distinct())
        {
            player.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: true));
            battle.Wait(2);
            SetOut(player);
        }
        battle.Wait(15);
        Check();

        void SetOut(GamePlayer player)
        {
            player.Do(() => NetworkController.Instance!.StartBattle());
            battle.Wait(random.NextDouble());
        }

        void Check()
        {
            var rooms = all[..^1].Select(player => player.Client.Room).DistinctBy(room => room.Name).ToArray();
            var seats = string.Join(", ", rooms.Select(room => $"{room.Players.Count}/{room.MaxPlayers}"));
            Assert.True(!rooms.Any(room => room.Players.Count == 1) || rooms.Count(room => room.Players.Count < room.MaxPlayers) == 1, seats);
        }
    }
}

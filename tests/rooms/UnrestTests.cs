namespace Skirmora.Rooms.Tests;

/// <summary>Players do anything they can at any moment, over connections that break. In the end they must all see the same room.</summary>
public class UnrestTests
{
    readonly Random random = new(ByHand.Read("SEED", 3));

    [Fact]
    public void WhateverPlayersDoTheyAgreeInTheEnd()
    {
        for (var round = 0; round < 100; round++)
        {
            var island = new Island();
            List<string> offences = [];
            island.Service.Log = offences.Add;
            var players = new[] { "Anna", "Bo", "Cleo", "Dag" }.Select(island.Join).ToArray();
            foreach (var player in players)
                (player.Client.Trouble.Jitter, player.Client.Trouble.Loss) = (random.Next(3) * 0.05, random.Next(3) * 0.1);

            for (var deed = 0; deed < 300; deed++)
            {
                Act(players[random.Next(players.Length)], deed);
                island.Wait(random.Next(20) * 0.01);
            }
            GatherAgain(island, players);

            Assert.Empty(offences);
            Assert.All(players, player => Assert.Equal(Describe(players[0]), Describe(player)));
        }
    }

    void Act(Islander player, int deed)
    {
        var (client, room, own) = (player.Client, player.Room, player.Room.Objects.All.FirstOrDefault(shared => shared.IsMine));
        switch (random.Next(15))
        {
            case 0: client.LeaveRoom(); break;
            case 1 when random.Next(5) == 0: client.Disconnect(); break;
            case 2: client.Connect("Skirmora", "1.0", "here"); break;
            case 3 or 4 when client.IsReady: client.JoinOrCreate("Valhalla", new RoomOptions()); break;
            case 5: player.Cable.IsCut = true; break;
            case 6 or 7: player.Cable.IsCut = false; break;
            case 8 or 9 when room.IsJoined: room.MakeMaster(room.Players[random.Next(room.Players.Count)]); break;
            case 10: room.Objects.Make(group: 0, belongsToRoom: room.IsMaster, "Army", default, deed); break;
            case 11: own?.Destroy(); break;
            case 12: own?.Call("Say", To.AllAndLater, "here"); break;
            case 13: room.Change(isOpen: true, isVisible: true, maxPlayers: 4 + deed % 10); break;
            case 14: client.LocalPlayer.Properties["Mood"] = room.Properties["Wind"] = deed; break;
        }
    }

    static void GatherAgain(Island island, Islander[] players)
    {
        foreach (var player in players)
            player.Cable.IsCut = false;
        island.Wait(20);
        foreach (var player in players)
            player.Client.Connect("Skirmora", "1.0", "here");
        island.Wait(2);
        foreach (var player in players.Where(player => player.Client.IsReady))
            player.Client.JoinOrCreate("Valhalla", new RoomOptions());
        island.Wait(2);
    }

    static string Describe(Islander player)
    {
        var room = player.Room;
        var inside = room.Players.Select(other => $"{other} feels {other.Properties["Mood"]}").Concat(player.Objects);
        return $"{room.MaxPlayers} seats, wind {room.Properties["Wind"]}, master {room.Master}: {string.Join(", ", inside)}";
    }
}

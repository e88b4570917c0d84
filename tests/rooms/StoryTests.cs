namespace Skirmora.Rooms.Tests;

public class StoryTests
{
    readonly Island island = new();

    [Fact]
    public void ABattleOutlivesItsMaster()
    {
        var (anna, bo, cleo) = (island.Join("Anna"), island.Join("Bo"), island.Join("Cleo"));
        var bot = anna.Room.Objects.MakeForRoom("Bot", default, 25)!;
        anna.Room.Objects.Make("Army", default);
        island.Wait(1);

        anna.Die();
        island.Wait(4);

        Assert.True(bo.Room.IsMaster);
        bo.Room.Objects.Find(bot.Id)!.Call("Rule", To.All, "go on");
        island.Wait(1);
        Assert.Equal(["joined", "creates Bot", "Bot knows 25", "creates Army", "Army knows ", "Bo is master", "master: go on"], cleo.Story);

        island.Wait(15);
        Assert.Equal(["Army is gone", "Anna left"], cleo.Story[^2..]);
    }
}

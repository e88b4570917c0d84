namespace Skirmora.Rooms.Tests;

/// <summary>Clients know the real age of messages that arrive late, or all at once after a silence.</summary>
public class NewsAgeTests
{
    readonly Island island = new();

    /// <summary>Adds a player who notes how old each call is, in tenths of a second.</summary>
    Islander Join(string name, List<int> ages)
    {
        var player = island.Add(name);
        player.Prepare = made => made.Receive("Tell", From.Anybody, () => ages.Add((int)Math.Round(player.Room.NewsAge * 10)));
        island.Until(() => player.Client.IsReady);
        player.Client.JoinOrCreate("Valhalla", new RoomOptions());
        island.Wait(1);
        return player;
    }

    [Fact]
    public void NewsFromASilenceAreAsOldAsTheyAreForWhoeverHearsThem()
    {
        List<int> annas = [], bos = [], cleos = [];
        var (anna, bo) = (Join("Anna", annas), Join("Bo", bos));
        var made = bo.Room.Objects.Make("Army", default)!;
        island.Wait(3);
        Assert.Equal(double.NegativeInfinity, anna.Room.HeardAgainAt);

        bo.Cable.IsCut = true;
        for (var said = 0; said < 4; said++)
        {
            made.Call("Tell", To.AllAndLater);
            island.Wait(2);
        }
        bo.Cable.IsCut = false;
        island.Until(() => annas.Count == 4);
        var wait = annas[3] - 20;
        Assert.InRange(wait, 0, 15);
        Assert.Equal([80 + wait, 60 + wait, 40 + wait, 20 + wait], annas);
        Assert.Equal([0, 0, 0, 0], bos);
        Assert.Equal(0, anna.Room.NewsAge);
        Assert.Equal(bo.Client.Time, bo.Room.HeardAgainAt, 0.2);
        Assert.Equal(double.NegativeInfinity, anna.Room.HeardAgainAt);

        // The age is also right for a player who joins later.
        island.Wait(10);
        Join("Cleo", cleos);
        Assert.All(cleos.Zip(annas), pair => Assert.InRange(pair.First - pair.Second, 100, 110));
        Assert.Equal(4, cleos.Count);
    }

    /// <summary>
    /// If a player makes an object while cut off, the others treat it as only just made. Otherwise an attack could strike as soon as they see it.
    /// </summary>
    [Fact]
    public void WhatWasMadeInASilenceIsAsOldAsItIsButBeginsAMomentAgo()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        var (said, madeAt) = (0.0, 0.0);
        anna.Prepare = made => made.Made += () => (said, madeAt) = (anna.Client.Time - anna.Room.NewsAge, made.MadeAt);
        bo.Cable.IsCut = true;
        var made = bo.Room.Objects.Make("Arrows", default)!;
        island.Wait(4);
        bo.Cable.IsCut = false;
        island.Until(() => madeAt > 0);
        Assert.Equal(made.MadeAt, said, 0.001);
        Assert.InRange(madeAt, anna.Client.Time - 1.2, anna.Client.Time);
    }

    /// <summary>
    /// A player who could backdate calls would get around waiting times. So a call counts as at most one second old, unless its sender was cut off.
    /// </summary>
    [Theory]
    [InlineData(-500, 10)]
    [InlineData(-0.5, 5)]
    [InlineData(500, 0)]
    public void NobodyWhoWasHeardSaysThatItWasLongAgo(double ago, int believed)
    {
        island.Delay = 0;
        List<int> annas = [];
        var anna = Join("Anna", annas);
        var made = anna.Room.Objects.Make("Army", default)!;
        island.Wait(1);
        var loki = new Intruder(island.Service);
        loki.Enter(intoRoom: true);

        var message = new MessageWriter();
        To.Others.Write(message.Start(ClientMessage.Call));
        loki.Send(message.Double(island.Now + ago).Number(made.Id).Int(Receiver.Key("Tell")).Values([]).Finish());
        island.Wait(0.1);

        Assert.Equal([believed], annas);
    }
}

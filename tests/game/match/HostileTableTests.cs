namespace Skirmora.Tests;

/// <summary>A master who sends a score table in which only he has any points.</summary>
public sealed class HostileTableTests : MatchTest
{
    /// <param name="seconds">How long Bo is cut off. After fifteen seconds, he has been removed from the room and has to return.</param>
    /// <param name="wasMaster">Whether Bo was the master until then.</param>
    [Theory]
    [InlineData(2, false)]
    [InlineData(5, true)]
    [InlineData(20, false)]
    public void HeTakesNoPointsFromWhoeverHeardNothing(double seconds, bool wasMaster)
    {
        var names = wasMaster ? (string[])["BO", "ANNA"] : ["ANNA", "BO"];
        var players = names.Select(Start).ToDictionary(player => player.Client.Nick);
        var (anna, bo) = (players["ANNA"], players["BO"]);
        var loki = new Loki(battle, anna.Client.Room.Name, "Skirmora", anna.Ask(() => NetworkController.Version));
        var table = loki.Room.Objects.Place(NetworkView.Match);
        Live(0.5);
        if (!wasMaster)
            anna.Client.Room.MakeMaster(anna.Client.Room.Players[^1]);
        Live(1);
        Score(bo, 1000);
        Live(5);

        bo.Cable.IsCut = true;
        Live(seconds);
        bo.Cable.IsCut = false;
        if (anna.Client.Room.IsMaster)
            anna.Client.Room.MakeMaster(anna.Client.Room.Players[^1]);
        Live(0.5);
        if (!bo.Client.Room.IsJoined)
        {
            Live(6);
            bo.Do(() => NetworkController.Instance!.TryToReconnect());
            Live(6);
        }
        var none = Helpers.ConvertUintToInt(0);
        for (var time = 0; time < 10; time++)
        {
            int[] Row(RoomPlayer player, uint points) => [player.Actor, -1, Helpers.ConvertUintToInt(points), none, none, 0];
            table.Call("OnTable", To.Others, loki.Room.Players.SelectMany(player => Row(player, player == loki.Room.Local ? 1500u : 0)).ToArray());
            Live(0.5);
        }

        Assert.True(loki.Room.IsMaster);
        Assert.Contains("Loki 1500", Table(bo));
        Assert.Contains("BO 1000", Table(bo));
        Assert.Equal(1000u, bo.Ask(() => GameController.Instance!.GamePoints));

        void Live(double time)
        {
            for (var end = battle.Now + time; battle.Now < end; battle.Wait(Time.Step))
                loki.Live();
        }
    }
}

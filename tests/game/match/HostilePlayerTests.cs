namespace Skirmora.Tests;

/// <summary>What somebody can do to the battle of others by making objects for all.</summary>
public sealed class HostilePlayerTests : IDisposable
{
    readonly Battle battle = new();
    readonly DateTime start = DateTime.UtcNow;

    public void Dispose() => battle.Dispose();

    /// <summary>The armies that a player sees, each with its swarms on the battlefield and in reserve, and what has failed there.</summary>
    string[] Look(GamePlayer player)
    {
        var since = start;
        return player.Ask<string[]>(() =>
        [
            .. from army in SwarmsController.Instance!.GetAllSwarmGroups()
               orderby army.GetGroupID()
               select $"{army.GetGroupID()}: {army.GetSwarmCount()} + {army.GetSwarmPool().Count}",
            .. from line in Log.Recent where line.Level >= LogLevel.Error && line.Time >= since select line.Text,
        ]);
    }

    [Fact]
    public void AGuestHasOneArmyAndMakesNothingForAnybodyElse()
    {
        GamePlayer[] honest = [battle.Join("Anna", Arena.Prepare), battle.Join("Bo", Arena.Prepare)];
        honest[0].Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(1);
        foreach (var player in honest)
            player.Do(() => UnitCreator.Instance!.CreatePlayer(1));
        honest[0].Do(() => UnitCreator.Instance!.CreateBots(1));
        battle.Wait(1);
        var bot = honest[0].Ask(() => SwarmsController.Instance!.GetAllSwarmGroups().Max(army => army.GetGroupID()));
        var (bos, own, loki) = (2, 3, new Loki(battle));

        AssertTheySee();
        AssertRefused("Swarm", own); // Without an army.
        AssertRefused("SwarmGroup", bos);
        AssertRefused("SwarmGroup", own, UnitValues.Bot);
        AssertRefused("SwarmGroup", own, x: 50); // Its swarms would fight 50 units from where they are seen.
        AssertRefused("Rock", own);
        AssertRefused(Arena.Name, own);

        var army = loki.Make("SwarmGroup", own);
        var swarms = Enumerable.Range(0, 4).Select(_ => loki.Make("Swarm", own)).ToArray();
        AssertTheySee($"{own}: 0 + 4");
        AssertRefused("SwarmGroup", own);
        AssertRefused("Swarm", own);
        AssertRefused("Swarm", bos);
        AssertRefused("Swarm", bot, UnitValues.Bot);

        var beginning = new GroupPackage { SwarmPackages = [new() { SwarmID = swarms[0].Id, BoidCount = 5 }] };
        army.Call("OnInitGroupUpdate", To.All, beginning.WriteBytes(), -1);
        AssertTheySee($"{own}: 1 + 3");
        // Nobody could fight a swarm that isn't there any more.
        swarms[0].Destroy();
        AssertTheySee($"{own}: 0 + 3");
        new Loki(battle).Make("Swarm", own);
        AssertTheySee($"{own}: 0 + 3");

        void AssertRefused(string template, int ownerId, byte type = UnitValues.Player, float x = 0)
        {
            var before = Look(honest[0]);
            loki.Make(template, ownerId, type, at: new(x, 0, 0));
            battle.Wait(0.2);
            Assert.All(honest, player => Assert.Equal(before, Look(player)));
        }

        void AssertTheySee(params string[] lokis)
        {
            battle.Wait(1);
            Assert.All(honest, player => Assert.Equal(["1: 1 + 3", $"{bos}: 1 + 3", .. lokis, $"{bot}: 1 + 3"], Look(player)));
        }
    }

    [Theory]
    [InlineData(UnitValues.Player, 1, false, true)]
    [InlineData(UnitValues.Player, 2, false, false)] // In the name of another player.
    [InlineData(UnitValues.Player, 1, true, false)]
    [InlineData(UnitValues.Bot, 1_010_005, true, true)]
    [InlineData(UnitValues.Bot, 1_010_005, false, false)]
    [InlineData(UnitValues.Bot, 2, true, false)] // Under the number of another player, who then couldn't have an army.
    public void AMasterMakesItsOwnArmyAndThoseOfBots(byte type, int ownerId, bool isRooms, bool isTaken)
    {
        var loki = new Loki(battle);
        loki.Room.LoadMap(Arena.Name);
        loki.Make("SwarmGroup", ownerId, type, isRooms);
        var bo = battle.Join("Bo", Arena.Prepare);
        Assert.Equal(isTaken ? [$"{ownerId}: 0 + 0"] : [], Look(bo));
        bo.Do(() => UnitCreator.Instance!.CreatePlayer(1));
        Assert.Contains("2: 1 + 3", Look(bo));
    }

    [Fact]
    public void NobodyPutsRocksBeforeAnothersArmyNorAnotherScreenBeforeItsPlayer()
    {
        var loki = new Loki(battle).Room;
        loki.LoadMap("Settings");
        loki.Objects.Make("Rock", default);
        var bo = battle.Join("Bo", () =>
        {
            Scenes.Register("Settings", () => []);
            Templates.Register("Rock", () => new SceneObject("Rock"));
        });
        Assert.True(bo.Ask(() => SceneObject.Find("Rock") == null));
        Assert.False(bo.Ask(() => Scenes.IsLoaded("Settings")));
    }

    /// <summary>Two players with an army each, the first of whom is master, and Loki with another one.</summary>
    (GamePlayer Anna, GamePlayer Bo, Loki Loki) Gather()
    {
        var (anna, bo) = (battle.Join("Anna", Arena.Prepare), battle.Join("Bo", Arena.Prepare));
        anna.Do(() => Multiplayer.Client.Room.Properties.Set(Arena.RoomOf(seed: 5)));
        anna.Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(1);
        battle.DoAll(() => UnitCreator.Instance!.CreatePlayer(1));
        anna.Do(() => UnitCreator.Instance!.CreateBots(3));
        battle.Wait(1);
        return (anna, bo, new Loki(battle));
    }

    [Theory]
    [InlineData("asks for the armies")]
    [InlineData("splits nothing")]
    [InlineData("comes and goes")]
    public void NobodyMakesTheMasterSendAsMuchAsHeLikes(string what)
    {
        var (anna, _, loki) = Gather();
        var army = loki.Make("SwarmGroup", loki.Room.Local.Actor);
        battle.Wait(1);
        var sent = anna.Client.Traffic.MessagesOut;
        for (var frame = 0; frame < 100; frame++)
        {
            for (var i = 0; i < 10; i++)
            {
                if (what == "asks for the armies")
                    loki.Room.Objects.All.First().Call("OnRequestInitGroupUpdate", To.Master, 1);
                else if (what == "splits nothing")
                    army.Call("RequestOnSplit", To.Others, Array.Empty<int>());
                else
                    loki.ComeAndGo();
            }
            loki.Live();
            battle.Wait(Time.Step);
        }
        Assert.InRange(anna.Client.Traffic.MessagesOut - sent, 0, 200);
        Assert.True(anna.Client.Room.IsMaster);
    }

    [Fact]
    public void NobodyWalksFasterThanOthersOrEscapesADefeat()
    {
        var (anna, _, loki) = Gather();
        var own = loki.Room.Local.Actor;
        var army = loki.Make("SwarmGroup", own);
        var swarm = loki.Make("Swarm", own);
        var beginning = new GroupPackage { SwarmPackages = [new() { SwarmID = swarm.Id, BoidCount = 5, SwarmAtTarget = true }] };
        army.Call("OnInitGroupUpdate", To.All, beginning.WriteBytes(), -1);
        loki.Stream = state => state.AddRange([new Vector2(100, 50), Vector2.UnitX, (byte)0]);
        Vector3 Place() => anna.Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(own)!.GetGroupCenter());
        for (var frames = 0; frames < 20; frames++)
        {
            loki.Live();
            battle.Wait(Time.Step);
        }
        Assert.InRange(Place().Length(), 1, 60);

        anna.Do(() => SwarmGroupController.OnPlayerKilled.Add((id, winner, isPlayer, by) => Log.Info($"{id} is dead by {winner}")));
        swarm.Destroy();
        battle.Wait(1);
        Assert.Contains($"{own} is dead by {own}", anna.Ask(() => Log.Recent.Select(line => line.Text).ToArray()));
        Assert.Equal("size900Loki", anna.Client.Room.Players[^1].Nick);
    }

    [Fact]
    public void AMasterMakesNoMoreBotsThanARoomHolds()
    {
        var loki = new Loki(battle);
        loki.Room.LoadMap(Arena.Name);
        for (var bot = 1; bot <= 40; bot++)
            loki.Make("SwarmGroup", 1_010_000 + 100 * bot, UnitValues.Bot, isRooms: true);
        var bo = battle.Join("Bo", Arena.Prepare);
        Assert.Equal(16, Look(bo).Length);
    }
}

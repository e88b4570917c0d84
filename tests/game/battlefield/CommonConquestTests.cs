namespace Skirmora.Tests;

/// <summary>Several players who compete for the same prizes on the map.</summary>
public sealed class CommonConquestTests : IDisposable
{
    const string Map = "Prizes";

    /// <summary>What a player saw being conquered, and by whom. Each player's game has its own list.</summary>
    static readonly List<string> Seen = [];

    readonly Battle battle = new() { Delay = 0.15 };

    public void Dispose() => battle.Dispose();

    static void Prepare()
    {
        Arena.Prepare();
        Scenes.Lasting.Add(new SceneObject("match") { Components = { new GameController() } });
        Multiplayer.RegisterMap(Map, () => [.. Arena.Build(), Lay(ConquerTemplates.BuildCamp(), -40), Lay(ConquerTemplates.BuildTreasure(), 40), Lay(ConquerTemplates.BuildCardTreasure([new(0, 0, 60), new(20, 0, 60)]), 0)]);
        Seen.Clear();
        GameController.Instance!.Hear(ConquerObject.OnObjectSuccessfulConquered, Note);
    }

    static void Note(int army, ConquerObject.Type type, Vector3 place, int id) => Seen.Add($"{type} by {army}");

    static SceneObject Lay(SceneObject prize, float x)
    {
        prize.LocalPosition = new(x, 0, 0);
        return prize;
    }

    /// <summary>
    /// Starts a battle of three players, whose armies can't be harmed, and sends them all to the same place. The first player is the master.
    /// </summary>
    GamePlayer[] SendAllTo(float x)
    {
        GamePlayer[] players = [.. ((string[])["Anna", "Bo", "Cleo"]).Select(name => battle.Join(name, Prepare))];
        players[0].Do(() => Multiplayer.Client.Room.Properties.Set(Arena.RoomOf(seed: 77)));
        players[0].Do(() => Multiplayer.Client.Room.LoadMap(Map));
        battle.Wait(3);
        // Large armies would push the others away from the prize.
        battle.DoAll(Arena.RemoveFreeSoldiers);
        foreach (var player in players)
            player.Do(() => UnitCreator.Instance!.CreatePlayer(1));
        battle.Wait(1);
        players[0].Do(() => SceneObject.Find("treasure")!.Get<Treasure>()!.Appear());
        foreach (var player in players)
            player.Do(() =>
            {
                SwarmsController.Instance!.GetAllSwarmGroups().ForEach(army => army.GetSwarms()[0].SetInvincible(1000));
                SwarmGroupController.Instance!.MoveToSwarmCenter(new(x, 0, 0));
            });
        return players;
    }

    static ConquerObject Find(string name) => SceneObject.Find(name)!.Get<ConquerObject>()!;

    static string States() => string.Join(", ", ((string[])["camp", "treasure", "card-treasure"]).Select(Find)
        .Select(prize => $"{prize.ObjectType} at {prize.Object.Position} {prize.ConquerState} by {prize.CurrentOwner}, {prize.SecondsInState:0} s"));

    static string Conquests() => string.Join(", ", Seen);

    static int Gold() => GameController.Instance!.GoldCollectedInSession;

    void AssertAllSee(string conquests, IEnumerable<GamePlayer> players)
    {
        foreach (var player in players)
            Assert.Equal(conquests, player.Ask(Conquests));
        Assert.Single(players.Select(player => player.Ask(States)).Distinct());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AllSeeTheSameConquerorWhoIsPaidOnce(bool masterLeaves)
    {
        var players = SendAllTo(40);
        battle.Until(() => players[1].Ask(() => Find("treasure") is { Progress: > 0.4f, CurrentSwarms.Count: 3 }));
        var late = battle.Join("Dora", Prepare);
        battle.Wait(1);
        Assert.Contains("Treasure at <40, 0, 0> Conquering by", late.Ask(States));
        GamePlayer[] left = masterLeaves ? [players[1], players[2], late] : [.. players, late];
        if (masterLeaves)
            players[0].Die();

        battle.Wait(masterLeaves ? 30 : 15);
        var winner = left[0].Ask(() => Find("treasure").CurrentOwner);
        AssertAllSee($"Treasure by {winner}", left);
        Assert.All(left, player => Assert.Equal(player.Client.LocalPlayer.Actor == winner ? 25 : 0, player.Ask(Gold)));
    }

    [Fact]
    public void ACampsSoldiersJoinTheSameArmyForAll()
    {
        var players = SendAllTo(-40);
        battle.Until(() => players[1].Ask(() => Find("camp").ConquerState == ConquerState.CoolDown));
        foreach (var player in players)
            player.Do(() => SwarmGroupController.Instance!.MoveToSwarmCenter(SwarmGroupController.Instance.GetGroupCenter()));
        battle.Wait(2);
        var winner = players[0].Ask(() => Find("camp").CurrentOwner);
        AssertAllSee($"MercenaryCamp by {winner}", players);
        Assert.All(players, player => Assert.Equal(players[0].Ask(Arena.CountSoldiers), player.Ask(Arena.CountSoldiers)));
    }

    /// <summary>The player is cut off while somebody wins the treasure, and reconnected before it can be won again.</summary>
    /// <param name="from">The progress of the first conquest when the player is cut off.</param>
    [Theory]
    [InlineData(0, 0.5f, 7)]
    [InlineData(2, 0, 14)]
    [InlineData(2, 0.5f, 12)]
    public void WhoWasCutOffSeesTheSameWins(int player, float from, double seconds)
    {
        var players = SendAllTo(40);
        battle.DoAll(() => (Balancing.Instance.ConquerTimeTreasure, Balancing.Instance.CoolDownTreasure) = (6, 12));
        battle.Until(() => players[1].Ask(() => Find("treasure").Progress) > from);
        players[player].Cable.IsCut = true;
        battle.Wait(seconds);
        players[player].Cable.IsCut = false;
        battle.Until(() => players[1].Ask(() => Seen.Count) == 2);
        battle.Wait(3);
        AssertAllSee(players[1].Ask(Conquests), players);
        Assert.Equal(50, players.Sum(each => each.Ask(Gold)));
    }

    /// <summary>A hostile master mustn't be able to skip a camp's waiting time. Otherwise he could give an army fifty soldiers with every call.</summary>
    [Fact]
    public void AMasterConquersNothingFasterThanOthers()
    {
        var players = SendAllTo(-40);
        var (loki, anna) = (new Loki(battle), players[0].Client.LocalPlayer.Actor);
        battle.Wait(0.5);
        players[0].Client.Room.MakeMaster(players[0].Client.Room.Players[^1]);
        Live(() => loki.Room.IsMaster && players.All(player => player.Ask(() => Find("camp").CurrentSwarms.Count > 0)));
        Assert.Equal("", players[0].Ask(Conquests));
        var camp = loki.Room.Objects.Place(players[0].Ask(() => Find("camp").NetworkId) - ObjectIds.Of(0, 0));
        for (var end = battle.Now + 20; battle.Now < end;)
        {
            var now = players[0].Client.Stamp;
            camp.Call("ReceiveStateUpdate", To.All, (byte)ConquerState.Conquering, now - 12_000, anna);
            camp.Call("ReceiveStateUpdate", To.All, (byte)ConquerState.CoolDown, now, anna);
            Live(() => true);
        }
        Assert.All(players, player => Assert.Equal($"MercenaryCamp by {anna}", player.Ask(Conquests)));

        void Live(Func<bool> happened) => battle.Until(() =>
        {
            loki.Live();
            battle.Wait(Time.Step);
            return happened();
        });
    }

    /// <summary>Only the master decides who wins a prize, and not even he can give it to an army that was never there.</summary>
    [Fact]
    public void NobodyClaimsWhatIsFarAway()
    {
        var players = SendAllTo(-40);
        var (loki, bo) = (new Loki(battle), players[1].Client.LocalPlayer.Actor);
        var treasure = loki.Room.Objects.Place(players[0].Ask(() => Find("treasure").NetworkId) - ObjectIds.Of(0, 0));
        Claim();
        Assert.All(players, player => Assert.Contains("Treasure at <40, 0, 0> Open", player.Ask(States)));

        players[0].Client.Room.MakeMaster(players[0].Client.Room.Players[^1]);
        battle.Until(() =>
        {
            loki.Live();
            return loki.Room.IsMaster;
        });
        Claim();
        Assert.All(players, player => Assert.Equal((0, ""), (player.Ask(Gold), player.Ask(Conquests))));

        void Claim()
        {
            var now = players[0].Client.Stamp;
            treasure.Call("ReceiveStateUpdate", To.All, (byte)ConquerState.Conquering, now - 12_000, bo);
            treasure.Call("ReceiveStateUpdate", To.All, (byte)ConquerState.CoolDown, now, bo);
            loki.Live();
            battle.Wait(1);
        }
    }
}

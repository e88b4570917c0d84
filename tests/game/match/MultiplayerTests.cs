namespace Skirmora.Tests;

public sealed class MultiplayerTests : IDisposable
{
    readonly Battle battle = new();

    public void Dispose() => battle.Dispose();

    /// <summary>A soldier whose owner gives it a goal. It records its creation, its values and its destruction.</summary>
    sealed class Scout : Component
    {
        public static List<string> Story { get; } = [];

        SharedObject shared = null!;

        public Vector2 Goal { get; private set; }

        protected override void Created()
        {
            Story.Add("created");
            shared = Object.Get<NetworkView>()!.Shared;
            shared.Made += () => Story.Add($"made {shared.Values[0]}");
            shared.Receive<Vector2>("GoTo", From.Owner, goal => Goal = goal);
        }

        protected override void Destroyed() => Story.Add("destroyed");

        public void GoTo(Vector2 goal) => shared.Call("GoTo", To.All, goal);
    }

    static void Prepare()
    {
        Scout.Story.Clear();
        Multiplayer.Register(
            "Scout", () => new SceneObject("Scout") { Components = { new Scout() } }, ofPlayer: 5, ofRoom: 0, isHonest: made => made.Values is [_]);
        Multiplayer.RegisterMap("Fjord", () => [new SceneObject("Ice") { Components = { new NetworkView() } }]);
    }

    static Scout? Find() => SceneObject.Find("Scout")?.Get<Scout>();

    [Fact]
    public void EachPlayerHasAGameOfItsOwnAndAllSeeTheSameBattle()
    {
        var (anna, bo) = (battle.Join("Anna", Prepare), battle.Join("Bo", Prepare));
        anna.Do(() => Multiplayer.Client.Room.LoadMap("Fjord"));
        battle.Wait(1);
        anna.Do(() => Multiplayer.Client.Room.Objects.Make("Scout", new Vector3(1, 0, 2), 7));
        battle.Wait(1);
        var cleo = battle.Join("Cleo", Prepare);

        var goal = new Vector2(3, 4);
        anna.Do(() => Find()!.GoTo(goal));
        Assert.Equal(goal, anna.Ask(() => Find()!.Goal));
        Assert.Equal(Vector2.Zero, bo.Ask(() => Find()!.Goal));
        battle.Wait(1);
        foreach (var player in new[] { anna, bo, cleo })
        {
            Assert.Equal(goal, player.Ask(() => Find()!.Goal));
            Assert.Equal(new Vector3(1, 0, 2), player.Ask(() => Find()!.Object.Position));
            Assert.Equal(["Lasting", "Fjord"], player.Ask(() => Scenes.Loaded.Select(scene => scene.Name).ToArray()));
            Assert.Equal(["created", "made 7"], player.Ask(() => Scout.Story));
        }

        anna.Die();
        battle.Wait(20);
        Assert.True(bo.Ask(() => Find() == null && Multiplayer.Client.Room.IsMaster));
        Assert.Equal("destroyed", cleo.Ask(() => Scout.Story[^1]));
        Assert.True(cleo.Ask(() => SceneObject.Find("Ice") != null));
    }

    [Fact]
    public void AnObjectThatItsOwnerEndsIsGoneEverywhere()
    {
        var (anna, bo) = (battle.Join("Anna", Prepare), battle.Join("Bo", Prepare));
        anna.Do(() => Multiplayer.Client.Room.Objects.Make("Scout", default, 7));
        battle.Wait(1);
        anna.Do(() => Find()!.Object.Destroy());
        battle.Wait(1);
        Assert.True(bo.Ask(() => Find() == null));
        Assert.Empty(bo.Client.Room.Objects.All);
    }

    /// <summary>A bell on the map. When the master rings it, the other players hear it.</summary>
    sealed class Bell : Component
    {
        public static List<string> Heard { get; } = [];

        SharedObject shared = null!;

        protected override void Created()
        {
            shared = Object.Get<NetworkView>()!.Shared;
            shared.Receive("Ring", From.Master, () => Heard.Add(Object.Name));
        }

        public static void RingAll()
        {
            foreach (var tower in SceneObject.AllWithTag("Tower"))
                tower.Get<Bell>()!.shared.Call("Ring", To.Others);
        }
    }

    static void PrepareBells()
    {
        static SceneObject Build(string name, params SceneObject[] around)
        {
            var tower = new SceneObject(name) { Tag = "Tower", Components = { new Bell(), new NetworkView() } };
            Array.ForEach(around, tower.Children.Add);
            return tower;
        }
        Bell.Heard.Clear();
        Multiplayer.RegisterMap("Fjord", () => [Build("west"), Build("south", Build("north")), Build("east")]);
        Multiplayer.RegisterMap("Glacier", () => [Build("ice"), Build("snow")]);
    }

    [Fact]
    public void AMapNumbersWhatItSharesAlikeForEverybodyAndInEachBattle()
    {
        var (anna, bo) = (battle.Join("Anna", PrepareBells), battle.Join("Bo", PrepareBells));
        foreach (var map in (string[])["Glacier", "Fjord", "Fjord"])
        {
            anna.Do(() => Multiplayer.Client.Room.LoadMap(map));
            battle.Wait(1);
            bo.Do(() => Bell.Heard.Clear());
            anna.Do(Bell.RingAll);
            battle.Wait(1);
            Assert.Equal(map == "Fjord" ? ["west", "south", "north", "east"] : ["ice", "snow"], bo.Ask(() => Bell.Heard));

            foreach (var player in new[] { anna, bo })
            {
                player.Client.LeaveRoom();
                battle.Until(() => player.Client.IsReady);
                player.Client.JoinOrCreate("the next one", new RoomOptions());
                battle.Until(() => player.Client.Room.IsJoined);
            }
        }
    }
}

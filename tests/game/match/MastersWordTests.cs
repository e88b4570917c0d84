namespace Skirmora.Tests;

/// <summary>
/// Tries out the recipe in ARCHITECTURE.md for sharing something new in a battle: here, a torch that the master hands from one player to the next.
/// </summary>
public sealed class MastersWordTests : IDisposable
{
    const string Map = "Torch";

    readonly Battle battle = new() { Delay = 0.1 };

    public void Dispose() => battle.Dispose();

    sealed class Torch : Component
    {
        SharedObject shared = null!;
        MastersWord word = null!;

        public static Torch Instance => SceneObject.Find("torch")!.Get<Torch>()!;

        public int Bearer { get; private set; }

        protected override void Created()
        {
            shared = Object.Get<NetworkView>()!.Shared;
            word = new(this, shared, "Torch", SendState);
            shared.Receive<int>("OnTorch", From.Master, Learn);
        }

        public void HandOn(int next) => shared.Call("OnTorch", To.All, next);

        void SendState() => shared.Call("OnTorch", To.Others, Bearer);

        void Learn(int bearer)
        {
            if (!word.Take() && bearer != Bearer + 1)
                return;
            Bearer = bearer;
        }
    }

    GamePlayer Join(string name) => battle.Join(name, static () =>
    {
        Arena.Prepare();
        Multiplayer.RegisterMap(Map, static () => [.. Arena.Build(), new("torch") { Components = { new NetworkView(), new Torch() } }]);
    });

    static int[] Look(params GamePlayer[] players) => [.. players.Select(static player => player.Ask(static () => Torch.Instance.Bearer))];

    [Fact]
    public void WhoComesIsCutOffOrGetsAnotherMasterLearnsHowThingsAreAndOtherwiseJudgesTheMaster()
    {
        var (anna, bo) = (Join("Anna"), Join("Bo"));
        anna.Do(static () => Multiplayer.Client.Room.LoadMap(Map));
        battle.Wait(1);
        anna.Do(static () => Torch.Instance.HandOn(1));
        battle.Wait(1);
        anna.Do(static () => Torch.Instance.HandOn(5));
        battle.Wait(1);
        Assert.Equal([1, 1], Look(anna, bo));

        // Other tests use Witness to compare what players see. It doesn't know the torch, and must report that.
        Assert.Equal(["Torch"], anna.Ask(Witness.FindUnseen));

        anna.Do(static () => Torch.Instance.HandOn(2));
        var cleo = Join("Cleo");
        battle.Wait(2);
        Assert.Equal([2, 2, 2], Look(anna, bo, cleo));

        // While Anna is cut off, her client still treats her as the master. What she does with the torch during that time must not count.
        anna.Cable.IsCut = true;
        battle.Wait(6);
        foreach (var next in new[] { 3, 4 })
            (bo.Client.Room.IsMaster ? bo : cleo).Do(() => Torch.Instance.HandOn(next));
        anna.Do(static () => Torch.Instance.HandOn(3));
        anna.Cable.IsCut = false;
        battle.Wait(5);
        Assert.Equal([4, 4, 4], Look(anna, bo, cleo));
    }

    /// <summary>The second master's answer is delayed for longer than a newcomer waits, but was sent in time.</summary>
    [Fact]
    public void WhoComesAsTwoMastersAreCutOffInTurnStillLearnsHowThingsAre()
    {
        var (anna, bo) = (Join("Anna"), Join("Bo"));
        anna.Do(static () => Multiplayer.Client.Room.LoadMap(Map));
        battle.Wait(5);
        anna.Do(static () => Torch.Instance.HandOn(1));
        anna.Do(static () => Torch.Instance.HandOn(2));
        battle.Wait(1);
        anna.Cable.IsCut = true;
        var cleo = Join("Cleo");
        battle.Until(() => bo.Client.Room.IsMaster);
        bo.Cable.IsCut = true;
        battle.Wait(11);
        anna.Cable.IsCut = false;
        battle.Wait(2);
        bo.Cable.IsCut = false;
        battle.Wait(1);
        Assert.Equal([2, 2, 2], Look(anna, bo, cleo));
    }
}

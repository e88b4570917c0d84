using Microsoft.Data.Sqlite;
using Skirmora.Server.Tests;

namespace Skirmora.Tests;

/// <summary>
/// One player alternates between a laptop and a PC for weeks, with a real server. Whatever sleeps, breaks or is killed, nothing that was won on
/// either machine is lost, unless the player chose to give it up. Another player has one machine, but two servers.
/// </summary>
public sealed class TwoMachinesTests : IDisposable
{
    const int Turns = 14, GoldOfGift = 700;

    static readonly string[] Ends = ["ends the game", "closes the lid", "pulls the plug", "goes away"];

    readonly Battle battle = new();
    readonly Calendar calendar = new();
    readonly string folder = Directory.CreateTempSubdirectory("skirmora-").FullName;
    readonly List<string> story = [];
    readonly HashSet<string> won = [], givenUp = [], newThings = [];
    RealServer server = null!;
    RealServer? friends;
    Dice dice = null!;
    int asked, gifts;

    /// <summary>How often the server has got a new name.</summary>
    int names;

    /// <summary>Whether the server has the next version. Its rooms are then only for games that have it, too.</summary>
    bool isServerNewer;

    string ServerFolder => Path.Combine(folder, "server");

    string CopyFolder => Path.Combine(folder, "copy");

    /// <summary>For a long run: TWO_MACHINES=1000 dotnet test … SEED selects the first life.</summary>
    public static TheoryData<int, string> Seeds => new(
        from seed in Enumerable.Range(ByHand.Read("SEED", 1), ByHand.Read("TWO_MACHINES", 1))
        from life in (string[])["one machine", "two servers", "careful", "full disks", "wild", "restored server", "renamed server", "two of each", "two versions"]
        select (seed, life));

    public void Dispose()
    {
        battle.Dispose();
        foreach (var served in (RealServer?[])[server, friends])
            Task.Run(async () => await (served?.DisposeAsync() ?? default)).GetAwaiter().GetResult();
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void NothingIsLostUnlessThePlayerHasChosenSo(int seed, string life)
    {
        dice = new((ulong)seed);
        server = Serve(ServerFolder);
        List<HomeMachine> machines = [Add("laptop")];
        if (life is not ("one machine" or "two servers"))
            machines.Add(Add("PC", life == "two versions" ? LargerCatalogue.Write(folder) : null));
        Meet(machines);
        if (life is "two servers" or "two of each")
        {
            friends = Serve(Path.Combine(folder, "friends"));
            Meet(machines, isVisit: true);
        }
        var gold = machines[0].Gold;
        var isCareful = life is "careful" or "full disks";
        for (var turn = 0; turn < Turns; turn++)
        {
            if (life == "restored server" && dice.Chance(0.3f))
                CopyOrRestore();
            // The owner's copy would undo a gift that the player hasn't received yet. A player with a new name doesn't get the old one's gifts.
            else if (life != "renamed server" && !Directory.Exists(CopyFolder) && dice.Chance(0.3f))
                Give();
            else if (life == "renamed server" && dice.Chance(0.2f))
                Rename(machines);
            else if (life == "two versions" && dice.Chance(0.2f))
                ChangeVersion();
            var machine = dice.Pick(machines);
            Begin(machine, loss: isCareful ? 0 : dice.Pick([0f, 0.1f, 0.5f, 1]), isVisit: friends != null && dice.Chance(0.5f));
            // What the disk can't take is on the server.
            if (life == "full disks" && dice.Chance(0.5f))
                machine.FillDisk();
            for (var deeds = dice.Int(0, 4); deeds > 0; deeds--)
            {
                Live(machine, dice.Chance(0.3f) ? dice.Float(20, 90) : dice.Float(0.1f, 8));
                // Only at one machine: if the player bought the same upgrade at both, nothing would tell which of the two remains.
                Gain(machine, byUpgrade: machine == machines[0] && dice.Chance(0.4f));
            }
            if (dice.Chance(0.3f))
                LookAround(machine);
            // A careful player never leaves before the game has found the server.
            Live(machine, dice.Float(isCareful ? 2 : 0, 5));
            Leave(machine, isCareful ? Ends[0] : dice.Pick(Ends));
        }
        // Finally, each machine is used again without any trouble, so that all winnings reach the first one.
        foreach (var machine in machines.Concat(machines).Append(machines[0]))
        {
            Begin(machine, loss: 0);
            Live(machine, 60);
            Leave(machine, Ends[0]);
        }
        AssertThat(won.IsSubsetOf([.. machines[0].Wins, .. givenUp]), $"Lost are {string.Join(' ', won.Except(givenUp).Except(machines[0].Wins))}.");
        AssertThat(asked == 0 || machines.Count > 1 && !isCareful, $"Asked {asked} times.");
        AssertThat(machines[0].Gold == gold + gifts * GoldOfGift, $"{gifts} gifts have brought {machines[0].Gold - gold} gold.");
        // Each pet was won together with a card and a potion. Every third time, the player has drunk all potions.
        var numbers = machines[0].NewThings.Split("pets:")[1].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse).ToArray();
        AssertThat(newThings.IsSubsetOf([.. numbers.Select(static number => $"{number}"), .. givenUp]), $"There are {machines[0].NewThings} of {string.Join(' ', newThings)}.");
        var (potions, others) = (numbers.Reverse().TakeWhile(static number => number % 3 != 0).Count(), Math.Min(numbers.Length, 1));
        foreach (var machine in machines)
            AssertThat(machine.NewThings.StartsWith($"{numbers.Length} cards, {potions} potions, {others} heroes, {others} upgrades"), $"At the {machine.Name}, there are {machine.NewThings}.");
    }

    /// <summary>The player never has to choose between a gift and what was won on the other machine.</summary>
    /// <param name="isConfirmed">Whether the laptop stays on until the server has its state with the gift.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AGiftCostsNothingWonOnTheOtherMachine(bool isConfirmed)
    {
        var (laptop, pc, gold) = BeginWithTwo();
        Begin(pc, loss: 1);
        Gain(pc, byUpgrade: false);
        Leave(pc, Ends[0]);
        Give();
        Begin(laptop, loss: 0);
        battle.Until(() => laptop.Gifts > 0);
        battle.Wait(isConfirmed ? 10 : 0);
        Leave(laptop, "pulls the plug");
        CheckBoth(laptop, pc, gold);
    }

    /// <summary>A laptop wakes up while the player is in a battle at the PC, and a gift is due.</summary>
    /// <param name="goesOnThere">Whether the player then continues at the laptop, which ends the battle.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ALaptopThatWakesUpCostsNothingOfTheBattleAtThePc(bool goesOnThere)
    {
        var (laptop, pc, gold) = BeginWithTwo();
        Begin(laptop, loss: 0);
        Live(laptop, 10);
        Leave(laptop, "closes the lid");
        battle.Wait(30);
        Begin(pc, loss: 0);
        Live(pc, 10);
        pc.BeginBattle();
        Give();
        Gain(pc, byUpgrade: false);
        Begin(laptop, loss: 0);
        battle.Wait(5);
        if (goesOnThere)
        {
            Live(laptop, 10);
            Assert.Contains("1", laptop.Wins);
        }
        else
            pc.EndBattle();
        CheckBoth(laptop, pc, gold);
    }

    /// <summary>
    /// A laptop sleeps while the player continues at the PC. It then wakes up on a train, where it has no connection, and its upgrade ends by itself, or the
    /// player looks at their new potions.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ALaptopOnWhichNothingWasWonContinuesFromThePc(bool hasUpgrade)
    {
        var (laptop, pc, gold) = BeginWithTwo();
        foreach (var machine in (HomeMachine[])[laptop, pc])
        {
            Begin(machine, loss: 0);
            Live(machine, 5);
            Gain(machine, byUpgrade: hasUpgrade && machine == laptop);
            Live(machine, 5);
            Leave(machine, "closes the lid");
        }
        Begin(laptop, loss: 1);
        Live(laptop, 5);
        if (!hasUpgrade)
            LookAround(laptop);
        Leave(laptop, "closes the lid");
        CheckBoth(laptop, pc, gold);
    }

    /// <summary>The laptop has everything that the PC has, but the server has lost sight of that: it has a new name, or went back to an old copy.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void NobodyIsAskedWhereOneMachineHasEverything(bool isRenamed)
    {
        var (laptop, pc, gold) = BeginWithTwo();
        if (!isRenamed)
            CopyOrRestore();
        Begin(laptop, loss: 0);
        for (var win = 0; win < 120; win++)
            Gain(laptop, byUpgrade: false);
        Live(laptop, 5);
        Leave(laptop, Ends[0]);
        if (isRenamed)
            Rename([laptop, pc]);
        else
            CopyOrRestore();
        CheckBoth(laptop, pc, gold);
    }

    /// <summary>The server goes back to a copy, and the player wins something at the PC before the laptop could send its wins again.</summary>
    [Fact]
    public void WinsThatTheServerHasForgottenArentReplacedUnasked()
    {
        var (laptop, pc, _) = BeginWithTwo();
        CopyOrRestore();
        WinAt(laptop, 5);
        CopyOrRestore();
        WinAt(pc, 1);
        CheckAsked(laptop);
    }

    /// <summary>The PC belongs to another player until the laptop's key is entered there. The server accepts the key, but its answer is lost.</summary>
    [Fact]
    public void AKeyWhoseAnswerIsLostReplacesNothingUnasked()
    {
        dice = new(1);
        server = Serve(ServerFolder);
        var (laptop, pc) = (Add("laptop"), Add("PC"));
        Begin(laptop, loss: 0);
        Live(laptop, 5);
        var key = laptop.MakeKey();
        Gain(laptop, byUpgrade: false);
        Live(laptop, 5);
        Leave(laptop, Ends[0]);
        Begin(pc, loss: 0);
        Live(pc, 5);
        pc.AllowSaving();
        Gain(pc, byUpgrade: false);
        Live(pc, 5);
        pc.TakeKey(key, isHeard: false);
        Leave(pc, Ends[0]);
        CheckAsked(pc);
    }

    void WinAt(HomeMachine machine, int times)
    {
        Begin(machine, loss: 0);
        Live(machine, 5);
        for (; times > 0; times--)
            Gain(machine, byUpgrade: false);
        Live(machine, 5);
        Leave(machine, Ends[0]);
    }

    /// <summary>Uses the machine, where the player must be asked which wins to keep. All others are still there.</summary>
    void CheckAsked(HomeMachine machine)
    {
        Begin(machine, loss: 0);
        Live(machine, 10);
        AssertThat(asked == 1 && won.SetEquals(machine.Wins.Concat(givenUp)), $"Asked {asked} times, there are {string.Join(' ', machine.Wins)}.");
    }

    /// <summary>A colour and an application for a league team reach the other machine without a win after them.</summary>
    /// <param name="end">How the player leaves the first machine, two seconds later.</param>
    [Theory]
    [InlineData("ends the game")]
    [InlineData("closes the lid")]
    public void WhatThePlayerHasChosenIsOnBothMachines(string end)
    {
        var (laptop, pc, _) = BeginWithTwo();
        HomeMachine[] machines = [laptop, pc, laptop];
        for (var turn = 0; turn < machines.Length; turn++)
        {
            Begin(machines[turn], loss: 0);
            Live(machines[turn], 5);
            AssertThat(turn == 0 || (machines[turn].Color, machines[turn].Team) == (turn, turn), $"The {machines[turn].Name} has colour {machines[turn].Color} and team {machines[turn].Team}.");
            machines[turn].Choose(color: turn + 1, team: turn + 1);
            Live(machines[turn], 2);
            Leave(machines[turn], end);
        }
        Assert.Equal(0, asked);
    }

    /// <summary>
    /// The player applies for a league team at the laptop, on a friend's server, and chooses a colour. Then they open the game at the PC.
    /// </summary>
    /// <param name="wins">Whether they also win something there. The colour is then the PC's.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatThePlayerHasChosenOutlivesAVisitToTheOtherMachine(bool wins)
    {
        var (laptop, pc, _) = BeginWithTwo();
        friends = Serve(Path.Combine(folder, "friends"));
        Begin(laptop, loss: 0, isVisit: true);
        Live(laptop, 5);
        laptop.Choose(color: 3, team: 2);
        Live(laptop, 2);
        Leave(laptop, Ends[0]);
        foreach (var machine in (HomeMachine[])[pc, laptop])
        {
            Begin(machine, loss: 0);
            Live(machine, 5);
            if (wins && machine == pc)
                Gain(pc, byUpgrade: false);
            Live(machine, 5);
            Leave(machine, Ends[0]);
        }
        Begin(laptop, loss: 0, isVisit: true);
        Live(laptop, 5);
        Assert.Equal((0, wins ? 0 : 3, 2), (asked, laptop.Color, laptop.Team));
    }

    /// <summary>The player applies for a league team at the laptop. Meanwhile, they have won something at the PC, where the server didn't answer.</summary>
    [Fact]
    public void AnApplicationReachesAMachineWithWinsOfItsOwn()
    {
        var (laptop, pc, gold) = BeginWithTwo();
        Begin(laptop, loss: 0);
        Live(laptop, 5);
        laptop.Choose(color: 3, team: 2);
        Live(laptop, 2);
        Leave(laptop, Ends[0]);
        Begin(pc, loss: 1);
        Gain(pc, byUpgrade: false);
        Leave(pc, Ends[0]);
        CheckBoth(laptop, pc, gold);
        Assert.Equal((2, 2), (laptop.Team, pc.Team));
    }

    /// <summary>Creates a player with two machines, and returns their gold.</summary>
    (HomeMachine Laptop, HomeMachine Pc, int Gold) BeginWithTwo()
    {
        dice = new(1);
        server = Serve(ServerFolder);
        var (laptop, pc) = (Add("laptop"), Add("PC"));
        Meet([laptop, pc]);
        return (laptop, pc, laptop.Gold);
    }

    /// <summary>Uses each machine again. Both must then have all gifts and wins, and the player must never have been asked.</summary>
    void CheckBoth(HomeMachine laptop, HomeMachine pc, int gold)
    {
        foreach (var machine in (HomeMachine[])[pc, laptop, pc, laptop])
        {
            Begin(machine, loss: 0);
            Live(machine, 10);
            Leave(machine, Ends[0]);
        }
        foreach (var machine in (HomeMachine[])[laptop, pc])
            AssertThat((asked, machine.Gold - gold, won.IsSubsetOf(machine.Wins)) == (0, gifts * GoldOfGift, true),
                $"Asked {asked} times, there are {machine.Gold - gold} more gold at the {machine.Name}, which has won {string.Join(' ', machine.Wins)}.");
    }

    RealServer Serve(string data) => Task.Run(() => RealServer.Start(data, () => battle.Now, time: calendar, isPatient: true)).GetAwaiter().GetResult();

    HomeMachine Add(string name, string? newerContent = null) => new(battle, name, Path.Combine(folder, name), dice.Int(-30, 30), newerContent);

    /// <summary>The owner updates the server, or goes back to the old version, which keeps the newer one's accounts.</summary>
    void ChangeVersion()
    {
        Task.Run(async () => await server.DisposeAsync()).GetAwaiter().GetResult();
        RealServer.AddNewerColumns(ServerFolder);
        SqliteConnection.ClearAllPools();
        isServerNewer = !isServerNewer;
        server = Serve(ServerFolder);
        Note($"The server is {(isServerNewer ? "updated" : "put back to the old version")}.");
    }

    /// <summary>The server's owner copies the accounts or, if there is a copy, goes back to it.</summary>
    void CopyOrRestore()
    {
        Task.Run(async () => await server.DisposeAsync()).GetAwaiter().GetResult();
        // Otherwise, the next server in this process would go on with the old file.
        SqliteConnection.ClearAllPools();
        var isCopied = Directory.Exists(CopyFolder);
        Note(isCopied ? "The server goes back to the copy." : "The server's accounts are copied.");
        if (isCopied)
        {
            Directory.Delete(ServerFolder, recursive: true);
            Directory.Move(CopyFolder, ServerFolder);
        }
        else
        {
            Directory.CreateDirectory(CopyFolder);
            foreach (var file in Directory.EnumerateFiles(ServerFolder))
                File.Copy(file, Path.Combine(CopyFolder, Path.GetFileName(file)));
        }
        server = Serve(ServerFolder);
    }

    /// <summary>
    /// Gives the server a new name. Each machine is a new player there, who saves online, until they enter the first one's key. The first answer to that is lost.
    /// </summary>
    void Rename(List<HomeMachine> machines)
    {
        names++;
        Note("The server has a new name.");
        var key = "";
        foreach (var machine in machines)
        {
            Leave(machine, "pulls the plug");
            Begin(machine, loss: 0);
            Live(machine, 5);
            machine.AllowSaving();
            Live(machine, 5);
            if (key == "")
                key = machine.MakeKey();
            else
            {
                machine.TakeKey(key, isHeard: false);
                Live(machine, dice.Float(0, 20));
                machine.TakeKey(key);
            }
            Live(machine, 10);
            Leave(machine, Ends[0]);
        }
    }

    /// <summary>
    /// Makes the second machine play as the first one's player, who saves online from then on. Questions about which state to keep aren't counted here.
    /// </summary>
    void Meet(List<HomeMachine> machines, bool isVisit = false)
    {
        var key = "";
        foreach (var machine in machines)
        {
            Begin(machine, loss: 0, isVisit);
            Live(machine, 5);
            if (key == "")
                key = machine.MakeKey();
            else
                machine.TakeKey(key);
            Live(machine, 10);
            Leave(machine, Ends[0]);
        }
        Begin(machines[0], loss: 0, isVisit);
        Live(machines[0], 10);
        Leave(machines[0], Ends[0]);
        asked = 0;
        givenUp.Clear();
    }

    void Give()
    {
        Assert.True(Server.Gift.Book(["OLE_1000", $"{GoldOfGift}", "gold", "--data", ServerFolder], out var answer), answer);
        gifts++;
        Note("The server has a gift.");
    }

    /// <summary>Makes the player win something, or pay for an upgrade if they can.</summary>
    void Gain(HomeMachine machine, bool byUpgrade)
    {
        var number = won.Count + 1;
        byUpgrade = byUpgrade && machine.Upgrade(number);
        if (!byUpgrade)
            machine.Win(number);
        if (machine.IsNewer)
        {
            machine.WinNewThings(number);
            newThings.Add($"{number}");
        }
        won.Add($"{number}");
        Note($"{(byUpgrade ? "pays for upgrade" : "wins")} {number}");
    }

    void LookAround(HomeMachine machine)
    {
        machine.LookAround();
        Note("looks around");
    }

    void Begin(HomeMachine machine, float loss, bool isVisit = false)
    {
        calendar.Now += TimeSpan.FromHours(dice.Int(1, 40));
        Note($"{calendar.Now:d MMMM, h tt}, at the {machine.Name}, {(isVisit ? "at a friend's" : "at home")}, where {loss:p0} of the requests fail:");
        // The server runs on the PC, which therefore knows it by another name.
        var name = isVisit ? "friends.example" : machine.Name == "PC" ? "localhost" : "play.example";
        machine.Begin(calendar.Now.UtcDateTime, loss, dice.Int(0, 1000), new($"ws://{name}:{7777 + names}"), address => address.Host == "friends.example" ? friends!.Address : server.Address,
            isRefused: machine.IsNewer != isServerNewer);
    }

    void Leave(HomeMachine machine, string how)
    {
        Note($"{how} with {string.Join(' ', machine.Wins)}");
        machine.Leave(how);
    }

    void Live(HomeMachine machine, double seconds)
    {
        for (; seconds > 0; seconds--)
        {
            battle.Wait(Math.Min(seconds, 1));
            if (machine.Answer(dice.Chance(0.5f)) is not var (lost, kept))
                continue;
            asked++;
            Note($"is asked, gives up '{lost}' and keeps '{kept}'");
            givenUp.UnionWith(lost.Split(' '));
            AssertThat(won.Count == 0 || lost != "" && kept != "", "One of the two had nothing of its own.");
        }
    }

    void Note(string what) => story.Add(what);

    void AssertThat(bool isSo, string otherwise) => Assert.True(isSo, $"{otherwise}\n{string.Join('\n', story)}");
}

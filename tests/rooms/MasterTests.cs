namespace Skirmora.Rooms.Tests;

public class MasterTests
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

        bo.Find(bot).Call("Rule", To.All, "go on");
        island.Wait(1);
        Assert.Equal(
            ["joined", "creates Bot", "Bot knows 25", "creates Army", "Army knows ", "Bo is master", "master: go on"], cleo.Story);

        island.Wait(15);
        Assert.Equal(["Army is gone", "Anna left"], cleo.Story[^2..]);
    }

    [Fact]
    public void NothingThatAMasterDecidedIsLostWhileItsRoleMoves()
    {
        island.Delay = 0.15;
        Islander[] players = [island.Join("Anna"), island.Join("Bo"), island.Join("Cleo")];
        var (anna, bo, cleo) = (players[0], players[1], players[2]);
        List<int> answered = [];
        foreach (var player in players)
        {
            player.Prepare = made => made.Receive("Ask", From.Anybody, (int question) =>
            {
                if (player.Room.IsMaster)
                    answered.Add(question);
            });
        }
        var bot = anna.Room.Objects.MakeForRoom("Bot", default)!;
        island.Wait(1);

        List<string> decided = [];
        for (var i = 0; i < 100; i++)
        {
            if (i == 20)
                anna.Room.MakeMaster(bo.Client.LocalPlayer);
            if (players.SingleOrDefault(player => player.Room.IsMaster) is { } master)
            {
                decided.Add($"master: {i}");
                master.Find(bot).Call("Rule", To.Others, $"{i}");
            }
            // Even while the master is changing, a call to the master must reach a player who can answer it.
            cleo.Find(bot).Call("Ask", To.Master, i);
            island.Wait(0.01);
        }
        island.Wait(1);

        Assert.True(bo.Room.IsMaster);
        Assert.Equal(decided, cleo.Story.Where(line => line.StartsWith("master:")));
        Assert.InRange(decided.Count, 60, 99);
        Assert.Equal(Enumerable.Range(0, 100), answered);
        Assert.All(players, player => Assert.Empty(player.Dropped));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheRoleComesBackWhenItsHeirLeavesOnTheWay(bool itsMasterLeavesToo)
    {
        var (anna, bo, cleo) = (island.Join("Anna"), island.Join("Bo"), island.Join("Cleo"));
        anna.Room.MakeMaster(anna.Room.Players[1]);
        island.Wait(0.06);
        bo.Client.LeaveRoom();
        island.Wait(0.01);
        if (itsMasterLeavesToo)
            anna.Client.LeaveRoom();
        island.Wait(1);
        Assert.True((itsMasterLeavesToo ? cleo : anna).Room.IsMaster);
    }

    /// <summary>
    /// A player whose connection is silent can't become master. Otherwise everything that this player decided while cut off would suddenly count.
    /// </summary>
    [Fact]
    public void NobodyGivesTheRoleToASilentPlayer()
    {
        var (anna, bo, cleo) = (island.Join("Anna"), island.Join("Bo"), island.Join("Cleo"));
        island.Wait(10);
        bo.Cable.IsCut = true;
        island.Wait(Timing.MasterSilence + 1);
        anna.Room.MakeMaster(anna.Room.Players[1]);
        island.Wait(0.5);
        Assert.True(cleo.Room.IsMaster);
    }

    /// <summary>
    /// A former master only gets the role back if nobody else can have it. Otherwise two players could pass it back and forth to avoid complaints.
    /// </summary>
    [Fact]
    public void WhoHasGivenTheRoleAwayGetsItBackOnlyIfNobodyElseCanLead()
    {
        var (anna, bo, cleo) = (island.Join("Anna"), island.Join("Bo"), island.Join("Cleo"));
        island.Wait(Timing.CatchUp + Timing.Inquiry);
        foreach (var (from, to, next) in new[] { (anna, "Bo", bo), (bo, "Anna", cleo), (cleo, "Bo", bo) })
        {
            from.Room.MakeMaster(from.Room.Players.Single(player => player.Nick == to));
            island.Wait(1);
            Assert.True(next.Room.IsMaster);
        }
    }

    [Theory]
    [InlineData("Bo", false)]
    [InlineData("Bo Bo Bo", false)]
    [InlineData("Bo Cleo", false)] // Only half of the others complain, which isn't enough.
    [InlineData("Bo Anna Cleo Anna", false)]
    [InlineData("Bo Cleo Dag", true)]
    public void AMasterWhomMostOthersCallSilentIsNeverMasterAgain(string complaints, bool isBelieved)
    {
        var players = new[] { "Anna", "Bo", "Cleo", "Dag", "Eva" }.Select(island.Join).ToArray();
        var anna = players[0];
        island.Wait(Timing.FirstComplaint);
        foreach (var name in complaints.Split(' '))
        {
            players.Single(player => player.Room.Local.Nick == name).Room.ReportMaster();
            island.Wait(2);
        }
        Assert.Equal(!isBelieved, anna.Room.IsMaster);
        if (!isBelieved)
            return;

        // Anna doesn't get the role back: not when somebody hands it to her, nor by returning, nor when others fail.
        var bo = players[1];
        Assert.True(bo.Room.IsMaster);
        bo.Room.MakeMaster(bo.Room.Players[0]);
        island.Wait(1);
        Assert.True(players[2].Room.IsMaster);
        anna.Client.LeaveRoom();
        island.Wait(1);
        anna.Client.Join("Valhalla");
        island.Wait(1);
        players[2].Die();
        island.Wait(4);
        Assert.True(bo.Room.IsMaster);
        players[3].Die();
        players[4].Die();
        bo.Die();
        island.Wait(20);
        // Anna only gets the role because nobody else is left.
        Assert.True(anna.Room.IsMaster);
    }

    /// <param name="others">The players besides the master, each with an address. Those in capitals complain.</param>
    [Theory]
    [InlineData("LOKI@there LOKI2@there Bo@home", false)]
    [InlineData("BO@home CLEO@school Dag@city", true)]
    [InlineData("BO@school CLEO@school Dag@school", true)]
    [InlineData("BO@home CLEO@city Loki2@there Loki3@there Loki4@there", true)]
    [InlineData("LOKI@school Bo@school Cleo@school LOKI2@there", false)]
    public void WhoComesWithManyAccountsCountsOnce(string others, bool isBelieved)
    {
        var anna = island.Join("Anna", "inn");
        var players = others.Split(' ').Select(other => island.Join(other.Split('@')[0], other.Split('@')[1])).ToArray();
        var complaining = players.Where(player => player.Room.Local.Nick is var name && name == name.ToUpperInvariant()).ToArray();
        // These complaints are ignored, because the master is still new.
        foreach (var player in complaining)
            player.Room.ReportMaster();
        island.Wait(Timing.FirstComplaint);
        Assert.True(anna.Room.IsMaster);
        foreach (var player in complaining)
            player.Room.ReportMaster();
        island.Wait(1);
        Assert.Equal(!isBelieved, anna.Room.IsMaster);
    }

    /// <summary>Complaints still count if the master hands over the role and gets it back because the new master leaves at once.</summary>
    [Fact]
    public void AMasterWhoseHeirLeavesIsNoNewMaster()
    {
        var (anna, bo, cleo) = (island.Join("Anna"), island.Join("Bo"), island.Join("Cleo"));
        var friend = island.Join("Dag");
        island.Wait(Timing.FirstComplaint);
        bo.Room.ReportMaster();
        island.Wait(1);
        anna.Room.MakeMaster(anna.Room.Players[^1]);
        island.Wait(0.06);
        friend.Client.LeaveRoom();
        island.Wait(1);
        Assert.True(anna.Room.IsMaster);
        cleo.Room.ReportMaster();
        island.Wait(1);
        Assert.True(bo.Room.IsMaster);
    }

    [Fact]
    public void ComplaintsOfLongAgoOrByOnePlayerAloneMoveNothing()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        island.Wait(Timing.FirstComplaint);
        bo.Room.ReportMaster();
        island.Wait(1);
        Assert.True(anna.Room.IsMaster);
        var cleo = island.Join("Cleo");
        island.Wait(Timing.Complaint);
        cleo.Room.ReportMaster();
        island.Wait(1);
        Assert.True(anna.Room.IsMaster);
    }

    /// <summary>Bo hasn't received the state of the room yet, so he waits for Anna. If she doesn't return, he becomes master anyway.</summary>
    [Theory]
    [InlineData(10, "Anna")]
    [InlineData(60, "Bo")]
    public void WhoComesWhileTheOnlyOtherPlayerIsSilentWaitsForHim(double seconds, string master)
    {
        var anna = island.Join("Anna");
        island.Wait(20);
        anna.Cable.IsCut = true;
        island.Wait(1);
        var bo = island.Join("Bo");
        island.Wait(seconds - 1);
        Assert.Equal(master, bo.Room.Master!.Nick);
        anna.Cable.IsCut = false;
        island.Wait(2);
        Assert.Equal(master, bo.Room.Master!.Nick);
    }

    /// <summary>
    /// Bo joins while the master is silent. He can only succeed the next master, Cleo, if she had time to send him the state of the room.
    /// </summary>
    [Theory]
    [InlineData(0.3, false)]
    [InlineData(3, true)]
    public void WhoCameToASilentMasterWaitsForWordFromTheNextOne(double seconds, bool isTold)
    {
        var (anna, cleo) = (island.Join("Anna"), island.Join("Cleo"));
        island.Wait(20);
        anna.Cable.IsCut = true;
        island.Wait(1);
        var bo = island.Join("Bo");
        island.Until(() => cleo.Room.IsMaster);
        island.Wait(seconds);
        cleo.Cable.IsCut = true;
        island.Wait(Timing.MasterSilence + 2);
        Assert.Equal(isTold ? "Bo" : "Cleo", bo.Room.Master!.Nick);
    }

    /// <summary>
    /// A player leaves at every possible moment while somebody joins, an object is created and a stored call is made. The others must still agree on
    /// what exists.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(0, true)]
    [InlineData(1, false)]
    [InlineData(1, true)]
    public void WhoeverGoesAtAnyMomentTheOthersAgree(int who, bool dies)
    {
        for (var moment = 0; moment < 60; moment++)
        {
            var island = new Island();
            Islander[] players = [island.Join("Anna"), island.Join("Bo"), island.Join("Cleo"), island.Add("Dag")];
            var (anna, bo, dag) = (players[0], players[1], players[3]);
            island.Until(() => dag.Client.IsReady);

            for (var now = 0; now < 60; now++)
            {
                if (now == moment && dies)
                    players[who].Die();
                else if (now == moment)
                    players[who].Client.LeaveRoom();
                if (now == 5)
                    dag.Client.Join("Valhalla");
                if (now == 8)
                    anna.Room.Objects.MakeForRoom("Bot", default, 7)?.Call("Rule", To.All, "live");
                if (now == 10)
                    bo.Room.Objects.Make("Army", default)?.Call("Order", To.AllAndLater, "march");
                island.Wait(0.01);
            }
            island.Wait(20);

            var late = island.Join("Eva");
            var rest = players.Where((_, i) => i != who).Append(late).ToArray();
            foreach (var player in rest)
            {
                Assert.Equal(late.Room.Players.Select(other => other.Nick), player.Room.Players.Select(other => other.Nick));
                Assert.Equal(late.Room.Master!.Nick, player.Room.Master!.Nick);
                Assert.Equal(late.Objects, player.Objects);
                Assert.Equal(late.Objects.Contains("Bot 7") && player != late, player.Story.Contains("master: live"));
                Assert.DoesNotContain(player.Dropped, line => !line.Contains("can't be made"));
            }
            Assert.Equal(who != 1, late.Objects.Contains("Army "));
        }
    }
}

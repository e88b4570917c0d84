namespace Skirmora.Tests;

/// <summary>Friends who set out at about the same time must fight together, whatever each of them presses.</summary>
/// <remarks>
/// For a hundred rounds: ROUNDS=100 dotnet test --project tests/game -c Release --filter-class "*OutingTests". SEED selects the first one.
/// </remarks>
public sealed class OutingTests
{
    [Fact]
    public void FriendsWhoSetOutAtTheSameTimeFightTogether()
    {
        var faults = Enumerable.Range(ByHand.Read("SEED", 1), ByHand.Read("ROUNDS", 4)).AsParallel().SelectMany(Play).ToArray();
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Anna is alone in a room, in which her battle begins after five seconds. Just before that, Bo opens another room. Its name comes first, so he expects
    /// her there.
    /// </summary>
    /// <param name="seconds">
    /// When Anna sets out. Her game asks where her friends are at each full second, so this decides how long before the battle it last does.
    /// </param>
    [Theory]
    [InlineData(0)]
    [InlineData(0.25)]
    [InlineData(0.5)]
    [InlineData(0.75)]
    public void AFriendWhoComesInTheLastSecondIsSeen(double seconds)
    {
        using var battle = new Battle();
        var (anna, bo) = (battle.Start("ANNA"), battle.Add("BO").Client);
        battle.Service.FriendsOf = (_, tell) => tell(new HashSet<string> { "id of BO" });
        anna.Befriend("id of BO");
        bo.Connect("Skirmora", anna.Ask(() => NetworkController.Version));
        battle.Wait(seconds);
        anna.Do(() => NetworkController.Instance!.StartBattle());
        battle.Until(() => anna.Client.Room.IsJoined);
        battle.Wait(4.8);
        bo.Create("Hall", new RoomOptions());
        battle.Wait(2);
        Assert.Equal("Hall", anna.Client.Room.Name);
    }

    /// <summary>Anna has won something on two machines, and joins Bo's battle or invites him before she has chosen which saved game to keep.</summary>
    [Theory]
    [InlineData("Hall")]
    [InlineData(null)]
    public void NobodyWaitsInVainForAFriendWithTwoSavedGames(string? room)
    {
        using var battle = new Battle();
        var (anna, bo) = (battle.Start("ANNA"), battle.Add("BO").Client);
        battle.Service.FriendsOf = (_, tell) => tell(new HashSet<string> { "id of BO" });
        anna.Befriend("id of BO");
        bo.Connect("Skirmora", anna.Ask(() => NetworkController.Version));
        battle.Until(() => bo.IsReady);
        bo.Create("Hall", new RoomOptions());
        battle.Wait(1);
        anna.Do(() =>
        {
            SaveController.Instance!.LoadCloudSave(SaveGame.Read(FirstRelease.SavedGame));
            NetworkController.Instance!.JoinOrCreateRoomAndStartBattle(room, [FriendsController.Instance!.GetFriends()[0]]);
        });
        battle.Wait(7);
        Assert.Equal("Hall", anna.Client.Room.Name);
    }

    /// <summary>Eva joins Cleo's battle just as Cleo goes to another one. For some seconds then, nothing reaches Eva.</summary>
    /// <param name="silence">How long that lasts after Cleo has arrived. After five seconds in all, Eva's connection is broken.</param>
    [Theory]
    [InlineData(2.5)]
    [InlineData(12)]
    public void WhoeverFollowsAFriendFindsThemAfterASilence(double silence)
    {
        using var battle = new Battle();
        var (eva, cleo) = (battle.Start("EVA"), battle.Add("CLEO").Client);
        battle.Service.FriendsOf = (_, tell) => tell(new HashSet<string> { "id of CLEO" });
        eva.Befriend("id of CLEO");
        cleo.Connect("Skirmora", eva.Ask(() => NetworkController.Version));
        battle.Until(() => cleo.IsReady);
        cleo.Create("First", new RoomOptions());
        battle.Wait(2);
        eva.Do(() => NetworkController.Instance!.JoinOrCreateRoomAndStartBattle("First", [FriendsController.Instance!.GetFriends()[0]]));
        battle.Wait(2);
        cleo.LeaveRoom();
        // Three seconds after the press, Eva's game asks for the room, and then where Cleo is.
        battle.Wait(1.5);
        eva.Cable.IsCut = true;
        battle.Wait(1);
        cleo.Create("Second", new RoomOptions());
        battle.Wait(silence);
        eva.Cable.IsCut = false;
        battle.Wait(9);
        Assert.Equal((true, "Second"), (eva.Client.Room.IsJoined, eva.Client.Room.Name));
    }

    static IReadOnlyList<string> Play(int seed)
    {
        using var outing = new Outing(seed);
        return outing.Play();
    }
}

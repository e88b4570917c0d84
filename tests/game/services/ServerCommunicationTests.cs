using System.Text.Json.Nodes;
using Skirmora.Rooms.Tests;

namespace Skirmora.Tests;

public sealed class ServerCommunicationTests : PlayerTest
{
    readonly List<string> asked = [];

    static ServerCommunicationController Server => ServerCommunicationController.Instance!;
    static FriendsController Friends => FriendsController.Instance!;

    static string Known(string id, string name) => $$"""{ "data": { "user": { "multiplayer_id": "{{id}}", "name": "{{name}}" } } }""";

    void Meet(Func<string, WebAnswer?> answer, string address = "ws://localhost:1") => Reach((request, _) =>
    {
        asked.Add(request);
        return answer(request) ?? new(200, Known("1042", "OLE_1042"));
    }, address);

    /// <summary>Starts the game as a player with a name.</summary>
    void Begin()
    {
        Start();
        Player.Instance!.PlayerName = "OLE";
    }

    [Fact]
    public void EachServerHasAPlayerOfItsOwnWhomTheNextStartKnows()
    {
        Begin();
        Meet(_ => null);
        Assert.Equal((true, "1042", "OLE_1042", "OLE"),
            (Server.IsRegisteredOnServer, GameState.Instance!.UserIdFromServer, Player.Instance!.PlayerNameComplete, Player.Instance.PlayerName));
        SaveController.Instance!.Save();

        Start();
        asked.Clear();
        Meet(_ => null);
        Assert.Contains("PUT user", asked);
        Assert.DoesNotContain("POST users", asked);
        Assert.Equal("OLE_1042", Player.Instance!.PlayerNameComplete);

        SaveController.Instance!.Save();
        Start();
        Meet(request => request == "POST users" ? new(200, Known("7", "OLE_7")) : null, "ws://localhost:2");
        Assert.Equal(("7", "OLE_7"), (GameState.Instance!.UserIdFromServer, Player.Instance!.PlayerNameComplete));
    }

    /// <summary>The server has been updated, and its rooms are for the next version.</summary>
    [Fact]
    public void AGameThatIsTooOldForTheRoomsStillHasItsServer()
    {
        Begin();
        PlayerOfferController.DailyRewardRewardedDay = 0;
        var server = new LoneServer();
        server.Cable.Overhear = message => message[1] += (byte)(message[0] == (byte)ClientMessage.Hello ? 1 : 0);
        Scenes.Lasting.Add(new SceneObject("server") { Components = { server } });
        // The region that the game lists first doesn't answer.
        Multiplayer.Client.Regions =
        [
            new Region("there", new Cable(server.Cable.Open) { IsCut = true }.Connect) { Address = new("ws://localhost:2") },
            new Region("here", server.Cable.Connect) { Address = new("ws://localhost:1") },
        ];
        Pass(20);
        Assert.Equal((true, "localhost:1"), (Multiplayer.IsOtherVersion, ServerCommunicationController.Server?.Authority));
        // The player was welcomed before the update. They still learn why there are only bots: once a day, even if there is a gift, and wherever others are missing.
        LeagueController.TestLeagueState(Phase.Joining);
        Pass(2);
        Assert.Contains(Seen<Label>(CharacterDialog.Instance!.Element), label => label.Text == Texts.Get("Online.OtherVersion"));
        Assert.Contains(Seen<Caption>(SceneObject.Find("league")!), caption => caption.Text == "OFFLINE");
        CharacterDialog.Instance.CloseDialog();
        Pass(5);
        Assert.Equal(FeedbackScreen.DailyReward, UIFeedbackController.Instance!.CurrentFeedbackScreen);
        UIFeedbackController.Instance.CloseAllFeedbackScreens();
        Friends.ReceivedUpdateFriendList(new()
        {
            ["friendships"] = JsonNode.Parse("""[ { "id": "1", "state": 1, "user": { "multiplayer_id": "7", "name": "BO_7" } } ]"""),
        });
        MainUIController.Instance!.OpenScreen(GameScreen.Clan);
        Pass(2);
        Assert.Contains(Seen<Label>(MainUIController.Instance.Element), label => label.Text.EndsWith(Texts.Get("Caption.OtherVersion"), StringComparison.Ordinal));
        MainUIController.Instance.OpenLeague();
        Assert.Equal(FeedbackScreen.NoInternetConnection, UIFeedbackController.Instance.CurrentFeedbackScreen);
    }

    /// <summary>
    /// What a server makes of the player's name only counts there, but a name that the player chooses reaches every server.
    /// </summary>
    [Fact]
    public void OnlyThePlayerChoosesTheirName()
    {
        const string Home = "ws://localhost:1", Utgard = "ws://localhost:2", Friends = "ws://localhost:3";
        var told = new List<string>();
        string Visit(string server, string made, string chosen = "", bool logsOut = false)
        {
            Boot();
            told.Clear();
            Reach((request, form) =>
            {
                told.AddRange(form["name"]);
                return new(200, Known("7", made));
            }, server);
            if (chosen != "")
                Server.UpdateUser(chosen);
            if (logsOut)
                FacebookController.Instance!.Logout();
            Pass(1);
            SaveController.Instance!.Save();
            return $"{Player.Instance!.PlayerNameComplete}, {string.Join(' ', told.Distinct())}";
        }
        Begin();
        SaveController.Instance!.Save();
        Assert.Equal("OLE_7, OLE", Visit(Home, "OLE_7"));
        Assert.Equal("THIEF_7, OLE", Visit(Utgard, "THIEF_7"));
        Assert.StartsWith("THIEF_7", Visit(Utgard, "THIEF_7", logsOut: true));
        Assert.Equal("OLE_8, OLE", Visit(Friends, "OLE_8"));
        Assert.Equal("ANNA_8, ANNA", Visit(Friends, "ANNA_8", chosen: "ANNA"));
        Assert.Equal("ANNA_7, ANNA", Visit(Home, "ANNA_7"));
        Assert.Equal("ANNA_7, ANNA", Visit(Utgard, "ANNA_7"));
    }

    [Fact]
    public void WhileHomeDoesntAnswerNobodyFromAnotherServerIsShown()
    {
        Begin();
        SaveController.Instance!.Save();
        Boot();
        Meet(request => request != "GET users/1042/friendships" ? null
            : new(200, """{ "data": { "friendships": [ { "id": "1", "state": 1, "user": { "multiplayer_id": "7", "name": "BO_7" } } ] } }"""));
        SaveController.Instance!.Save();
        foreach (var (server, number, friends) in ((string, string, int)[])[("ws://localhost:1", "1042", 1), ("ws://localhost:2", GameState.NotRegistered, 0)])
        {
            Boot();
            Multiplayer.Client.Regions = [Servers.At(new(server))];
            Pass(0.6);
            Assert.Equal((number, friends), (GameState.Instance!.UserIdFromServer, Friends.GetFriends().Count));
        }
    }

    /// <param name="lost">How many questions get no answer, because the connection is broken just then.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void FriendsAreThereAsSoonAsThereIsAServer(int lost)
    {
        Begin();
        Meet(_ => null);
        SaveController.Instance!.Save();
        Boot();
        Meet(request => request != "GET users/1042/friendships" ? null
            : lost-- > 0 ? new(0, "")
            : new(200, """{ "data": { "friendships": [ { "id": "1", "state": 0, "user": { "multiplayer_id": "7", "name": "BO_7" } } ] } }"""));
        Assert.Equal("BO_7", Assert.Single(Friends.Pending).PlayerName);
    }

    [Theory]
    [InlineData(200, """{ "data": { "user": { "name": "OLE_1042" } } }""")]
    [InlineData(200, """{ "data": { "user": { "multiplayer_id": "1042" } } }""")]
    [InlineData(200, """{ "data": { "user": { "multiplayer_id": "-3", "name": "OLE" } } }""")]
    [InlineData(200, "<html>")]
    [InlineData(500, "")]
    [InlineData(404, "")]
    [InlineData(0, "")]
    public void WhatCantBeTrueRegistersNobodyAndTheGameTriesAgain(int code, string text)
    {
        Begin();
        Meet(_ => new(code, text));
        Assert.Equal((false, "OLE", GameState.NotRegistered), (Server.IsRegisteredOnServer, Player.Instance!.PlayerName, GameState.Instance!.UserIdFromServer));
        Meet(_ => null);
        Pass(30);
        Assert.True(Server.IsRegisteredOnServer);
    }

    [Theory]
    [InlineData("GET users?", 403, false, true)]
    [InlineData("GET users?", 404, true, false)]
    [InlineData("PUT user", 404, true, false)]
    public void OnlyAServerThatDoesntKnowThePlayerIsToldAgain(string question, int code, bool isKnown, bool again)
    {
        Begin();
        Meet(_ => null);
        Meet(request => request.StartsWith(question) ? new(code, """{ "data": {} }""") : null);
        if (question == "PUT user")
            Server.UpdateUser("");
        else
            Friends.SearchFriend("BO");
        Pass(0.1);
        Assert.Equal(isKnown, Server.IsRegisteredOnServer);
        asked.Clear();
        Pass(40);
        Assert.Equal(again, asked.Contains("POST users"));

        // Whatever this server said, the player registers with the next one.
        NetworkController.DisconnectFromServer();
        Meet(_ => null, "ws://localhost:2");
        Pass(40);
        Assert.True(Server.IsRegisteredOnServer);
    }

    [Fact]
    public void AnInvitationIsSentUntilTheServerHasItOrThePlayerLeaves()
    {
        Begin();
        var lost = 1;
        Meet(request => request == "POST pushes" && lost-- > 0 ? new(0, "") : null);
        int CountInvitations(double seconds)
        {
            asked.Clear();
            Pass(seconds);
            return asked.Count(request => request == "POST pushes");
        }
        NetworkController.Instance!.JoinOrCreateRoomAndStartBattle(null, [new PlayerData { PlayerID = "7" }]);
        Assert.Equal(2, CountInvitations(8));

        lost = int.MaxValue;
        Server.SendInvitePush("7");
        Assert.InRange(CountInvitations(5), 2, 6);
        NetworkController.Instance.LeaveRoom();
        Assert.InRange(CountInvitations(5), 0, 1);
        Assert.Equal(0, CountInvitations(5));
    }

    /// <summary>
    /// When told that something about friends has changed, the game fetches the friends list. A stranger who keeps triggering this mustn't use up the
    /// player's request limit.
    /// </summary>
    [Fact]
    public void NewsOfFriendsAreLookedAtSoonButNotAllTheTime()
    {
        Begin();
        Meet(_ => null);
        List<int> questions = [];
        foreach (var seconds in (int[])[1, 8, 3, 17])
        {
            asked.Clear();
            for (var tenth = 0; tenth < seconds * 10; tenth++)
            {
                Multiplayer.OnNewsCame.Raise(new(News.Friends));
                Pass(0.1);
            }
            questions.Add(asked.Count(request => request.EndsWith("friendships")));
        }
        Assert.Equal([1, 0, 1, 1], questions);
    }

    [Fact]
    public void AServerWhoseDataWereEmptiedLearnsThePlayersNameAnew()
    {
        Begin();
        Meet(_ => null);
        SaveController.Instance!.Save();
        Start();
        Meet(request => request == "PUT user" ? new(200, """{ "data": {} }""") : request == "POST users" ? new(200, Known("1000", "OLE_1000")) : null);
        Assert.Equal((true, "OLE_1000"), (Server.IsRegisteredOnServer, Player.Instance!.PlayerNameComplete));
    }

    [Fact]
    public void TheServersListIsTheOneThatCounts()
    {
        var list = new JsonArray();
        void Add(int id, int state) => list.Add(new JsonObject
        {
            ["id"] = $"{100 + id}",
            ["state"] = state,
            ["user"] = new JsonObject { ["multiplayer_id"] = $"{id}", ["name"] = $"P_{id}", ["level"] = 7 },
        });
        string Seen() => string.Join(" ", ((IReadOnlyList<PlayerData>[])[Friends.GetFriends(), Friends.Pending, Friends.Requested])
            .Select(players => string.Concat(players.Select(player => player.PlayerID))));

        Begin();
        Add(1, 1);
        Add(2, 0);
        Add(3, -1);
        Add(4, 2);
        Add(1, 1);
        var answer = new JsonObject { ["data"] = new JsonObject { ["friendships"] = list } }.ToJsonString();
        Meet(request => request.StartsWith("GET users/") ? new(200, answer) : request.StartsWith("DELETE") ? new(400, "") : null);
        Assert.Equal("1 2 3", Seen());
        Assert.Equal(("P_1", 7, "101"), (Friends.GetFriends()[0].PlayerName, Friends.GetFriends()[0].PlayerLevel, Friends.GetFriends()[0].FriendShipId));

        // A deleted friend disappears from the list at once, and returns if the server refuses.
        var friend = Friends.GetFriends()[0];
        Friends.SendDeleteFriend(friend);
        Assert.Equal(" 2 3", Seen());
        Pass(0.2);
        Assert.Equal("1 2 3", Seen());

        // A row on the screen refers to this entry, so news about the friend must update it, not replace it.
        friend = Friends.GetFriends()[0];
        foreach (var friendship in list)
            friendship!["user"]!["level"] = 8;
        Friends.ReceivedUpdateFriendList(new() { ["friendships"] = list.DeepClone() });
        Assert.Same(friend, Friends.GetFriends()[0]);
        Assert.Equal(8, friend.PlayerLevel);

        SaveController.Instance!.Save();
        Start();
        Assert.Equal("1  ", Seen());
    }
}

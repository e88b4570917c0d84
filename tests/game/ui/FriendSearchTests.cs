namespace Skirmora.Tests;

public sealed class FriendSearchTests : PlayerTest
{
    /// <summary>The server never lists the player who asks.</summary>
    [Theory]
    [InlineData("bo", "BO_7", null, false)]
    [InlineData("nobody", null, "Friends.Nobody", true)]
    [InlineData("ole_1042", null, "Friends.You", true)]
    [InlineData("ole", null, "Friends.You", true)]
    [InlineData("ole", "OLE_7", null, false)]
    public void WhoeverFindsNobodyCanStillInviteAFriend(string name, string? found, string? answer, bool mayInvite)
    {
        static string Write(string id, string name) => $$"""{ "multiplayer_id": "{{id}}", "name": "{{name}}" }""";
        Start();
        Reach((request, _) => new(200, $$"""{ "data": { "user": {{Write("1042", "OLE_1042")}}, "users": [{{(found == null ? "" : Write("7", found))}}] } }"""));
        MainUIController.Instance!.OpenScreen(GameScreen.Clan);
        Pass(1);
        var page = MainUIController.Instance.Element;
        var field = Assert.Single(Seen<TextField>(page));
        Click(field);
        Input.Type(name);
        Input.Press(Key.Enter);
        Pass(1);
        var texts = Seen<Label>(page).Where(label => label.IsActive).Select(label => label.Text).ToList();
        Assert.Equal(mayInvite, texts.Contains(Texts.Get("Friends.Share")));
        Assert.Equal(answer == null ? [] : [Texts.Get(answer)], texts.Intersect([Texts.Get("Friends.Nobody"), Texts.Get("Friends.You")]));
    }

    /// <summary>Ole has asked, and the player has found Bo. When a friend leaves, there is room for one of them.</summary>
    [Fact]
    public void AFullListSaysSoInsteadOfOfferingPlaces()
    {
        const string ole = """{ "multiplayer_id": "7", "name": "OLE_7" }""", bo = """{ "multiplayer_id": "8", "name": "BO_8" }""";
        var isFull = true;
        Start();
        Reach((_, _) => new(200, $$"""
            { "data": { "user": { "multiplayer_id": "1042", "name": "ME_1042" }, "users": [{{bo}}],
              "friendships": [{ "id": "1", "state": 0, "user": {{ole}} }], "full": {{(isFull ? "true" : "false")}} } }
            """));
        MainUIController.Instance!.OpenScreen(GameScreen.Clan);
        Pass(1);
        FriendsController.Instance!.SearchFriend("bo");
        Pass(1);
        Assert.Equal((2, 0, 0), (Count("Friends.ListFull"), Count("Friends.Accept"), Count("Friends.Ask")));
        isFull = false;
        ServerCommunicationController.Instance!.GetFriends();
        Pass(1);
        Assert.Equal((0, 1, 1), (Count("Friends.ListFull"), Count("Friends.Accept"), Count("Friends.Ask")));

        static int Count(string key) => Seen<Label>(MainUIController.Instance!.Element).Count(label => label.IsActive && label.Text == Texts.Get(key));
    }
}

/*
 * Registers the friends screen with different lists, the settings on a simulated server, and
 * windows about friends and saved games. For most friends scenes, Add sets up the screen with a
 * ShownServer and waits until it is reached; then the scene's action passes handmade JSON to the
 * FriendsController's Received methods. Friendship and User build that JSON. The other windows go
 * through FeedbackGallery and need no server.
 */
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The screen with the player's friends, and the windows about friends and accounts.</summary>
static class FriendsGallery
{
    public static void Fill()
    {
        Add("Friends", friends =>
        {
            friends.ReceivedUpdateFriendList(new()
            {
                ["friendships"] = new JsonArray(
                [
                    Friendship(1, "RAGNHILD", 12, 0), Friendship(2, "OLE", 7, 1), Friendship(3, "GUNNARSSON77", 31, 1),
                    Friendship(4, "BJOERN", 4, 1), Friendship(5, "SIGRID", 22, 1), Friendship(6, "TORE", 1, -1),
                ]),
            });
            // Set the friends' states a little later, because the simulated server first reports all of them as unknown.
            friends.After(0.5f, ShowStates);
        });
        Add("Friends: no place left", friends =>
        {
            // Fills both parts of the screen: the search result and the friends. The "full" mark
            // comes with the list of friends, not with the search.
            friends.ReceivedSearchResult(new() { ["users"] = new JsonArray([User(7, "OLE", 3), User(8, "GUNNARSSON77", 17)]) });
            friends.ReceivedUpdateFriendList(new()
            {
                ["friendships"] = new JsonArray([Friendship(1, "RAGNHILD", 12, 0), Friendship(2, "WWWWWWWWWWWW", 7, 0), Friendship(3, "SIGRID", 22, 1)]),
                ["full"] = true,
            });
        });
        // An empty array, not a missing key, stands for a player without friends. The search for
        // nobody below does the same.
        Add("Friends: nobody yet", friends => friends.ReceivedUpdateFriendList(new() { ["friendships"] = new JsonArray() }));
        Add("Friends: somebody found", friends => friends.ReceivedSearchResult(new() { ["users"] = new JsonArray([User(7, "OLE", 3), User(8, "OLE", 17)]) }));
        Add("Friends: nobody found", friends => friends.ReceivedSearchResult(new() { ["users"] = new JsonArray() }));
        // Goes around Add, so there is neither a server nor a cue, and the panel stays as it is
        // without a connection.
        ScreenGallery.Add("Friends: offline", () => new Canvas { Order = 10, Children = { new UIScoresFriendsPanel() } });
        ScreenGallery.Add("Settings: machines", () =>
        {
            var settings = new UISettingsScreen();
            // Waits for the loading time but not for the server, so the screen may open before the
            // server is reached.
            var cue = new Cue(ScreenGallery.SecondsUntilLoaded, () => settings.InitScreen(GameScreen.Clan, null));
            return new Canvas { Order = 10, Children = { settings }, Components = { new ShownServer(), cue } };
        });
        // The saved game is made up in memory. Its played time is stored in ticks: 4127 minutes
        // are 68 hours and 47 minutes.
        FeedbackGallery.Add("Two saved games", panels => panels.OpenFeedbackScreen(FeedbackScreen.OverrideWithCloudSave, new SaveGame
        {
            PlayedTime = TimeSpan.FromMinutes(4127).Ticks,
            SavedAt = new(2031, 5, 12, 18, 42, 0, DateTimeKind.Utc),
            Sections = { ["PlayerData"] = new() { ["Level"] = 37, ["PrestigeLevel"] = 1, ["Gold"] = 18450, ["Rubies"] = 312, ["Globes"] = 47 } },
        }));
        FeedbackGallery.Add("Log out", panels => panels.Show<UILogout>());
        FeedbackGallery.Add("Online elsewhere", panels => panels.Show<UIPlaysElsewhere>());
        // The name has the same form as those made by User, with a number after an underscore.
        FeedbackGallery.Add("A friend less", panels => panels.Find<UIDeleteFriend>().Open(new() { PlayerName = "RAGNHILD_1042" }));
        FeedbackGallery.Add("A friend's battle is over", panels => panels.Find<UIFriendsBattleOver>().Open(isOver: true));
        FeedbackGallery.Add("A friend is out of reach", panels => panels.Find<UIFriendsBattleOver>().Open(isOver: false));
    }

    static void ShowStates()
    {
        PlayerStatus[] states = [PlayerStatus.Offline, PlayerStatus.Playing, PlayerStatus.Online, PlayerStatus.OtherVersion];
        // Zip stops at the shorter side: friends after the fourth keep their state, and with fewer
        // friends the last states go unused.
        foreach (var (friend, status) in FriendsController.Instance!.GetFriends().Zip(states))
            friend.PlayerStatus = status;
        // Raised after the loop, so that listeners see the new states together.
        NetworkController.OnFriendListUpdate.Raise();
    }

    static void Add(string name, Action<FriendsController> fill) => ScreenGallery.Add(name, () =>
    {
        // The controller is looked up when the cue fires, not when the scene is registered or
        // built.
        var cue = new Cue(ShownServer.SecondsUntilReached, () => fill(FriendsController.Instance!));
        // Start on the simulated server's map. Otherwise, clouds would cover the screen while the map behind the menu changes.
        NetworkController.Instance!.CurrentPlayScene = ShownServer.Map;
        return new Canvas { Order = 10, Children = { new UIScoresFriendsPanel() }, Components = { new ShownServer(), cue } };
    });

    /// <summary>
    /// The same number serves both the friendship and its user: 3 gives the friendship "3" with the
    /// user "1003". The IDs are texts, while state and level are numbers.
    /// </summary>
    static JsonObject Friendship(int id, string name, int level, int state) =>
        new() { ["id"] = $"{id}", ["state"] = state, ["user"] = User(id, name, level) };

    /// <summary>
    /// Adds 1000 to the number and appends it to the name, so two players called OLE stay apart: 7
    /// gives "OLE_1007" and 8 gives "OLE_1008".
    /// </summary>
    static JsonObject User(int id, string name, int level) =>
        new() { ["multiplayer_id"] = $"{1000 + id}", ["name"] = $"{name}_{1000 + id}", ["level"] = level };
}

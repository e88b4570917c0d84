using System.Text.Json.Nodes;

namespace Skirmora.Tests;

public sealed class CloudSaveTests : PlayerTest
{
    /// <summary>The saved game on the server, and its name.</summary>
    string record = "", state = "";
    int saves;
    bool isTaken;

    /// <summary>Whether the server has a gift of 1500 gold for the player.</summary>
    bool isGiftOwed;

    static SaveController Saves => SaveController.Instance!;

    /// <summary>Starts the game with a server that rejects a state if it doesn't contain the stored one.</summary>
    void Begin(bool isOn = true, string address = "ws://localhost:1")
    {
        Start();
        Player.Instance!.PlayerName = "OLE";
        Settings.SetInt(Servers.KeyAt(new Uri(address).Authority, "CloudSave"), isOn ? 1 : 0);
        Reach((request, form) =>
        {
            var data = new JsonObject { ["user"] = new JsonObject { ["multiplayer_id"] = "1042", ["name"] = "OLE_1042" } };
            if (isGiftOwed)
                data["transactions"] = new JsonArray(new JsonObject { ["transactionId"] = "7", ["type"] = "custom", ["currency"] = "gold", ["amount"] = 1500 });
            isGiftOwed &= request != "DELETE offer/7";
            if (request == "GET save" && record != "")
                (data["record"], data["saved_at"], data["state"]) = (record, 1_900_000_000, state);
            if (request != "PUT save")
                return new(200, new JsonObject { ["data"] = data }.ToJsonString());
            saves++;
            var names = Lineage.Read(form["names"].Single());
            if (record != "" && !names.Contains(state))
                return new(409, """{ "data": {} }""");
            (record, state) = (form["record"].Single(), names.Name);
            return new(200, """{ "data": {} }""");
        }, address);
        Pass(4);
    }

    /// <summary>Puts a saved game with 700 extra gold on the server as if another machine had sent it, and deletes this machine's profile.</summary>
    void KeepOnServer(Action<JsonObject> change)
    {
        Start();
        CurrencyGold.AddGold(700);
        Player.Instance!.PlayerName = "OLE";
        SkillCardController.Instance!.AddSkillCardToInventory(1011, 3, refillHealth: true);
        Saves.Save();
        var data = Json.Parse(Saves.CurrentSaveGame.Write(), out _)!.AsObject();
        data["PlayTime"] = TimeSpan.FromHours(30).Ticks;
        change(data);
        (record, state) = (Json.Write(data), "another-1");
        App.Restart();
        Directory.Delete(Folder, recursive: true);
    }

    static void Win(int gold)
    {
        CurrencyGold.AddGold(gold);
        Saves.Save();
        Pass(2);
    }

    /// <summary>The server's answer comes when the player is in battle already. What they have earned there would be lost.</summary>
    [Fact]
    public void NoOtherStateIsTakenInTheMiddleOfABattle()
    {
        Begin();
        Win(10);
        var other = Json.Parse(record, out _)!.AsObject();
        (state, other["Root"], other["PlayerData"]!["Gold"]) = ("another-1", "another-1", 2700);
        record = Json.Write(other);
        CloudSave.Instance!.RequestSaveGame();
        GameController.Instance!.CurrentMatch = GameController.MatchState.Running;
        Pass(30);
        Assert.Equal(2010, CurrencyGold.Gold);
        GameController.Instance.CurrentMatch = GameController.MatchState.None;
        Saves.Save();
        Pass(30);
        Assert.Equal(2700, CurrencyGold.Gold);
    }

    static bool IsAsked => UIFeedbackController.Instance!.Find<UIOverrideSaveFeedback>().IsOn;

    [Theory]
    [InlineData(true, 2700)]
    [InlineData(false, 2000)]
    public void AStateFromAnotherMachineIsOfferedAndTakenWholeOrNotAtAll(bool isWanted, int gold)
    {
        KeepOnServer(data => data.Object("PlayerData")!["Level"] = 6);
        Begin();
        SkillCardController.Instance!.AddSkillCardToInventory(1020, 1, refillHealth: true);
        Pass(3);
        Assert.True(IsAsked);
        Assert.Equal(0, saves);
        var loaded = 0;
        SaveController.OnSaveGameLoaded.Add(Count);
        Click(Seen<TextButton>(UIFeedbackController.Instance!.Element).Single(button => button.Caption.Text == Texts.Get(isWanted ? "Button.TakeOther" : "Button.KeepThis")));
        SaveController.OnSaveGameLoaded.Remove(Count);
        Assert.Equal((isWanted ? 1 : 0, gold, false), (loaded, CurrencyGold.Gold, IsAsked));
        Assert.Equal((isWanted ? 3 : 0, isWanted ? 0 : 1),
            (SkillCardController.Instance.GetSkillDataById(1011).Amount, SkillCardController.Instance.GetSkillDataById(1020).Amount));
        ServerCommunicationController.OnServerReached.Raise();
        Pass(120);
        // Whichever state the player has kept replaces the server's, and the game doesn't ask again.
        Assert.Equal((gold, false), (SaveGame.Read(record)!.Count("Gold"), IsAsked));
        foreach (var screen in (GameScreen[])[GameScreen.Forge, GameScreen.MainScreen])
        {
            MainUIController.Instance!.OpenScreen(screen);
            Pass(4);
        }
        // The other machine has already celebrated its levels.
        Assert.False(UIFeedbackController.Instance.Find<UILevelUpNation>().IsOn);
        Start();
        Assert.Equal(gold, CurrencyGold.Gold);

        void Count() => loaded++;
    }

    /// <summary>
    /// The gift must wait until the player has decided which state to keep. The server gives it only once, so it would be lost with a rejected state.
    /// </summary>
    [Theory]
    [InlineData(true, 2700)]
    [InlineData(false, 2000)]
    public void AGiftComesToTheStateThatThePlayerDecidesFor(bool isWanted, int gold)
    {
        KeepOnServer(_ => { });
        isGiftOwed = true;
        Begin();
        Pass(3);
        Assert.Equal((true, true), (IsAsked, isGiftOwed));
        UIFeedbackController.Instance!.CloseAllFeedbackScreens();
        Saves.OverrideLocalSaveWithCloud(isWanted);
        Pass(6);
        UIFeedbackController.Instance.CloseAllFeedbackScreens();
        Assert.Equal((false, gold + 1500), (isGiftOwed, CurrencyGold.Gold));
    }

    /// <summary>
    /// The server's state isn't the one that this machine last sent: the player was on another machine or server, or the database was restored.
    /// </summary>
    [Theory]
    [InlineData("ws://localhost:1", "grown from this one", false, 2700)]
    [InlineData("ws://localhost:2", "grown from this one", false, 2700)]
    [InlineData("ws://localhost:1", "grown from an earlier one", true, 2023)]
    [InlineData("ws://localhost:1", "earlier", false, 2023)]
    [InlineData("ws://localhost:1", "broken", false, 2023)]
    [InlineData("ws://localhost:1", "grown too long", false, 2023)]
    public void OnlyAStateThatContainsThisOneIsTakenUnasked(string address, string what, bool isAsked, int gold)
    {
        Begin();
        CurrencyGold.AddGold(10);
        Saves.Save();
        Pass(5);
        var (earlier, name) = (record, state);
        CurrencyGold.AddGold(13);
        Saves.Save();
        Pass(5);
        Assert.NotEqual(name, state);
        App.Quit();
        var other = Json.Parse(what.Contains("earlier") ? earlier : record, out _)!.AsObject();
        state = what == "earlier" ? name : "another-1";
        if (what.StartsWith("grown"))
            (other["Root"], other["PlayTime"], other["PlayerData"]!["Gold"]) = (state, 5, 2700);
        // Otherwise, this would stay for ever as something that a newer version knows, and no other server would accept the saved game.
        if (what == "grown too long")
            other["Pets"] = new JsonObject(Enumerable.Range(0, 10_000).Select(static pet => KeyValuePair.Create($"{pet}", (JsonNode?)new JsonObject { ["Age"] = 7 })));
        record = what == "broken" ? "{" : Json.Write(other);
        Begin(address: address);
        Pass(10);
        Assert.Equal((isAsked, gold), (IsAsked, CurrencyGold.Gold));
        // Now game and server have the same record, unless the player has to decide or the game can't read the server's.
        Assert.Equal(isAsked || what == "grown too long" ? 2700 : what == "broken" ? null : gold, SaveGame.Read(record)?.Count("Gold"));
    }

    /// <summary>
    /// The last version didn't save everything that counts now. The player has since continued on another machine, and is only asked if something was won on
    /// this one that the server doesn't have, even if the game died before it could be named.
    /// </summary>
    [Theory]
    [InlineData("quit", 0)]
    [InlineData("open without a server", 0)]
    [InlineData("killed", 13)]
    [InlineData("killed in a battle", 13)]
    public void AnUpdateMakesNobodyChooseWithoutNeed(string end, int wonSince)
    {
        Begin();
        // Everybody has some of what only the new version counts.
        BuffController.Instance!.AddPotionToInventory(105, 3);
        Win(10);
        var other = Json.Parse(record, out _)!.AsObject();
        (other["Origins"], other["Root"], other["PlayerData"]!["Gold"]) = ($"{other["Origins"]} another-1", "another-1", 2700);
        if (wonSince == 0)
            App.Quit();
        if (end == "open without a server")
        {
            Start();
            Pass(5);
            App.Quit();
        }
        Web.Fake = _ => new(0, []);
        if (end == "killed in a battle")
        {
            GameController.Instance!.GoldCollectedInSession = wonSince;
            GameController.Instance.SaveValues();
        }
        else
            CurrencyGold.AddGold(wonSince);
        var named = Json.Parse(Settings.Text("SavedGame"), out _)!.AsObject();
        Assert.True(named.Remove("TreasureChamberData") && named.Remove("BuffData") && named.Object("PlayerData")!.Remove("PrestigeLevel")
            && named.Object("SkillCardsData").Object("SkillCardInventory")!.Remove("1031"));
        Settings.SetText("SavedGame", Json.Write(named));
        Assert.True(Settings.Flush());

        Boot();
        // The server answers before the saved game is loaded.
        var (others, data) = (Web.Fake!, new JsonObject { ["record"] = Json.Write(other), ["saved_at"] = 1_900_000_000, ["state"] = "another-1" });
        Web.Fake = request => request.Url.EndsWith("/save") ? new(200, new JsonObject { ["data"] = data.DeepClone() }.ToJsonString()) : others(request);
        Multiplayer.Client.Regions = [new Region("here", new LoneServer().Cable.Connect) { Address = new("ws://localhost:1") }];
        Pass(10);
        Assert.Equal((wonSince > 0, wonSince > 0 ? 2010 + wonSince : 2700), (Saves.OfferedSaveGame != null, CurrencyGold.Gold));
    }

    /// <summary>
    /// The player restores this machine's files from a backup, or copies them to another machine, and wins something there. What was won with the
    /// original files is on the server, and mustn't replace that without a question.
    /// </summary>
    [Fact]
    public void TwoCopiesOfAProfileDontReplaceEachOtherUnasked()
    {
        var copy = Path.Combine(Folder, "copy.json");
        var settings = Path.Combine(Folder, "settings.json");
        Begin();
        Win(10);
        App.Quit();
        File.Copy(settings, copy);
        Begin();
        Win(20);
        Win(20);
        App.Quit();
        File.Move(copy, settings, overwrite: true);
        Start();
        Web.Fake = _ => new(0, []);
        Win(5);
        App.Quit();
        Begin();
        Pass(3);
        Assert.Equal((true, 2015), (IsAsked, CurrencyGold.Gold));
    }

    /// <summary>
    /// The player's other machine has a newer version, perhaps one with a fault. Its saved game is only ignored if the player in it can't be true: any other
    /// number would cut this machine off for as long as that version saves it.
    /// </summary>
    [Theory]
    [InlineData("PlayerData", "Level", -5, false)]
    [InlineData("PlayerData", "Gold", -100, false)]
    [InlineData("PlayerData", "Rubies", int.MinValue, false)]
    [InlineData("PlayerData", "Level", 60, true)]
    [InlineData("ShareData", "ShareRewardCount", -5, true)]
    [InlineData("ShareData", "Silver", int.MinValue, true)]
    [InlineData("", "PlayTime", -1, true)]
    public void OnlyARecordWhosePlayerCantBeTrueIsIgnored(string section, string key, int value, bool isUsable)
    {
        HasNewerGame = true;
        KeepOnServer(data => (data.Object(section) ?? data)[key] = value);
        Begin();
        Pass(3);
        // Another version of the game may be able to use an ignored one, so it stays on the server.
        Assert.Equal((isUsable, isUsable, 0), (Saves.OfferedSaveGame != null, IsAsked, saves));
    }

    /// <summary>
    /// The player's other machine is still running, and sends its last state when this one connects. On a slow network, that takes longer than the start.
    /// </summary>
    [Fact]
    public void TheQuestionWaitsUntilTheGameIsOnline()
    {
        Begin();
        Win(10);
        var other = Json.Parse(record, out _)!.AsObject();
        (other["Root"], other["PlayerData"]!["Gold"]) = ("another-1", 2700);
        Web.Fake = _ => new(0, []);
        Win(13);
        App.Quit();
        Boot();
        var (others, data) = (Web.Fake!, new JsonObject { ["record"] = Json.Write(other), ["saved_at"] = 1_900_000_000, ["state"] = "another-1" });
        Web.Fake = request => request.Url.EndsWith("/save") ? new(200, new JsonObject { ["data"] = data.DeepClone() }.ToJsonString()) : others(request);
        var server = new LoneServer();
        Scenes.Lasting.Add(new SceneObject("server") { Components = { server } });
        server.Cable.Loses = static _ => Time.Now < 2.5;
        Multiplayer.Client.Regions = [new Region("here", server.Cable.Connect) { Address = new("ws://localhost:1") }];
        Pass(2.5);
        Assert.Equal((true, false), (Saves.OfferedSaveGame != null, IsAsked));
        Pass(12);
        Assert.True(IsAsked);
    }

    /// <summary>What the player wins before the answer could be lost.</summary>
    /// <param name="isLate">Whether the other machine's state only arrives after the player has pressed BATTLE!, for example on a slow network.</param>
    /// <param name="isInvitation">Whether the player has invited a friend instead, who can't be reached because there is no server any more.</param>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void TheQuestionComesBeforeTheNextBattle(bool isLate, bool isInvitation)
    {
        Start(12);
        MainUIController.Instance!.OpenScreen(GameScreen.TreasureChamber);
        Pass(1);
        if (isInvitation)
            NetworkController.Instance!.JoinOrCreateRoomAndStartBattle(null, [new PlayerData()]);
        else if (isLate)
            NetworkController.Instance!.StartBattle();
        Pass(1);
        Saves.LoadCloudSave(SaveGame.Read(FirstRelease.SavedGame));
        Pass(1);
        Assert.False(IsAsked);
        if (!isLate)
            MainUIController.Instance.CheckAndStartBattle();
        Pass(isLate ? 6 : 3);
        Assert.Equal((true, GameScreen.MainScreen), (IsAsked, MainUIController.Instance.CurrentGameScreen));
    }

    /// <summary>The game looks at the server's state whenever the player returns to it. It mustn't load what it has sent there itself.</summary>
    [Fact]
    public void WhatThePlayerHasJustSetIsKept()
    {
        Begin();
        OptionController.Instance!.PlayerColorId = 3;
        App.Pause();
        App.Resume();
        Pass(3);
        Assert.Equal(3, OptionController.Instance.PlayerColorId);
    }

    /// <summary>The game stayed open on this machine while the player continued on another one, from an earlier state.</summary>
    [Theory]
    [InlineData(true, 2700)]
    [InlineData(false, 2005)]
    public void WhatAnotherMachineHasBroughtIsOfferedThoughThisOneWasOnForLonger(bool isWanted, int gold)
    {
        Begin();
        var brought = Json.Parse(record, out _)!.AsObject();
        Pass(100);
        CurrencyGold.AddGold(5);
        brought["Root"] = state = "another-1";
        brought["PlayerData"]!["Gold"] = 2700;
        record = Json.Write(brought);
        ServerCommunicationController.OnServerReached.Raise();
        Pass(3);
        Assert.True(IsAsked);
        Click(Seen<TextButton>(UIFeedbackController.Instance!.Element).Single(button => button.Caption.Text == Texts.Get(isWanted ? "Button.TakeOther" : "Button.KeepThis")));
        // The program is killed and restarted before the decision reaches the server.
        Begin();
        Assert.Equal((gold, false), (CurrencyGold.Gold, IsAsked));
        Assert.Equal(gold, SaveGame.Read(record)!.Count("Gold"));
    }

    /// <summary>
    /// The player enters another player's key on the options screen. The game waits for the main screen before it asks which state to keep.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatTheOtherPlayerHasOutlivesAProgramThatEndsBeforeTheQuestion(bool isAnswered)
    {
        KeepOnServer(_ => { });
        Begin(isOn: false);
        MainUIController.Instance!.OpenScreen(GameScreen.Options, GameScreen.Clan);
        FacebookController.Instance!.TakeKey("KEY", _ => isTaken = true);
        for (var frame = 0; frame < 100 && !isTaken; frame++)
            App.Frame(0.01f);
        Assert.True(isTaken);
        if (isAnswered)
            Pass(5);
        for (var start = 1; start <= 2; start++)
        {
            Begin();
            // Closes the reward for the first login, which may cover the question.
            UIFeedbackController.Instance!.CloseAllFeedbackScreens();
            Pass(3);
            Assert.Equal((true, 0), (IsAsked, saves));
        }
        Click(Seen<TextButton>(UIFeedbackController.Instance!.Element).Single(button => button.Caption.Text == Texts.Get("Button.KeepThis")));
        Pass(70);
        Begin();
        Pass(3);
        Assert.Equal((false, true), (IsAsked, saves > 0));
    }

    /// <summary>The player compares its date with that of the server's state, so a wrong clock mustn't make the newer one look older.</summary>
    [Fact]
    public void ThisMachinesStateHasTheServersDate()
    {
        Start();
        DebugController.IsDebugBuild = false;
        Time.UtcClock = () => new(2031, 5, 12, 21, 0, 0, DateTimeKind.Utc);
        Reach(_ => new(200, """{ "data": {} }""") { Headers = new Dictionary<string, string> { ["date"] = "Mon, 12 May 2031 18:00:00 GMT" } }, "ws://play.example:1");
        Saves.Save();
        Assert.Equal(new(2031, 5, 12, 18, 0, 0, DateTimeKind.Utc), Saves.CurrentSaveGame.SavedAt, TimeSpan.FromMinutes(1));
    }

    [Fact]
    public void OnlyTimeInFrontOfTheGameCounts()
    {
        Start();
        Saves.Save();
        var before = Saves.CurrentSaveGame.PlayedTime;
        Pass(10);
        Desk.IsInFront = false;
        Pass(50);
        Time.UtcClock = () => DateTime.UtcNow.AddDays(90);
        Saves.Save();
        Assert.Equal(10, TimeSpan.FromTicks(Saves.CurrentSaveGame.PlayedTime - before).TotalSeconds, tolerance: 0.1);
    }

    /// <summary>
    /// Replaces values of a saved game with invalid ones, one at a time. If the game accepts the result, whatever it saves afterwards must be readable.
    /// </summary>
    [Fact]
    public void WhateverARecordSaysThePlayerCanGoOn()
    {
        Start();
        // Some of the invalid values give the player thousands of levels, and each new level would be logged.
        Log.Level = LogLevel.Warning;
        Saves.Save();
        var honest = Json.Parse(Saves.CurrentSaveGame.Write(), out _)!.AsObject();
        JsonNode?[] wild = [int.MaxValue, int.MinValue, -1, "x", null, new JsonArray(1), new JsonObject { ["ID"] = 1 }];
        var places = Places(honest).ToList();
        // The step is a prime number, so that each invalid value is tried in all kinds of places.
        for (var i = 0; i < places.Count; i += 23)
        {
            var spoilt = honest.DeepClone();
            Spoil(spoilt, places[i], wild[i % wild.Length]);
            if (SaveGame.Read(Json.Write(spoilt)) is not { } read)
                continue;
            read.PlayedTime = TimeSpan.FromHours(i + 1).Ticks;
            Saves.LoadCloudSave(read);
            Saves.OverrideLocalSaveWithCloud(true);
            Assert.True(SaveGame.Read(Saves.CurrentSaveGame.Write()) != null, string.Join('/', places[i]));
        }
        Pass(1);
        Errors.RemoveAll(error => error.Contains("can't be"));
    }

    static IEnumerable<object[]> Places(JsonNode? node) => node switch
    {
        JsonObject members => members.SelectMany(member => Places(member.Value).Select(place => (object[])[member.Key, .. place])),
        JsonArray list => list.Take(2).SelectMany((item, index) => Places(item).Select(place => (object[])[index, .. place])),
        _ => [[]],
    };

    static void Spoil(JsonNode root, object[] place, JsonNode? value)
    {
        var node = root;
        foreach (var step in place[..^1])
            node = step is int index ? node![index] : node![(string)step];
        if (place[^1] is int last)
            node![last] = value?.DeepClone();
        else
            node![(string)place[^1]] = value?.DeepClone();
    }

    [Fact]
    public void TheServerGetsEachChangeOnce()
    {
        Begin();
        var begin = DateTime.UtcNow.AddSeconds(-Time.Real);
        Time.UtcClock = () => begin.AddSeconds(Time.Real);
        Pass(5);
        var before = saves;
        for (var time = 0; time < 60; time++)
        {
            Saves.Save();
            Pass(60);
        }
        Assert.Equal(before, saves);
        OptionController.Instance!.PlayerColorId = 3;
        for (var save = 0; save < 20; save++)
            Win(1);
        App.Quit();
        Assert.Equal((3, 2020, before + 20), (SaveGame.Read(record)!.Sections["OptionData"].Int("PlayerColorId"), SaveGame.Read(record)!.Count("Gold"), saves));
    }

    /// <summary>The server has what this machine can't save.</summary>
    [Fact]
    public void WhatIsWonWhileTheDiskIsFullIsThereAtTheNextStart()
    {
        Begin();
        Win(10);
        var obstacle = Directory.CreateDirectory(Path.Combine(Folder, "settings.json.new"));
        Win(700);
        Pass(20);
        App.Quit();
        obstacle.Delete();
        Errors.Clear();
        Begin();
        Pass(20);
        Assert.Equal((2710, false), (CurrencyGold.Gold, IsAsked));
    }

    [Fact]
    public void NothingLeavesTheMachineWhileTheSwitchIsOff()
    {
        Begin(isOn: false);
        Saves.Save();
        Pass(70);
        App.Quit();
        Assert.Equal(0, saves);
    }
}

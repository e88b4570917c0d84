using System.Text.Json.Nodes;

namespace Skirmora.Tests;

/// <summary>
/// What the player owns decides whether a state from another machine may replace this one without a question. If it changed without the player, they would seem
/// to own something new on each machine, and would have to choose between them.
/// </summary>
public sealed class SaveGameTests : PlayerTest
{
    readonly string gameContent = Content.Folder;

    static SaveController Saves => SaveController.Instance!;

    public override void Dispose()
    {
        Content.Folder = gameContent;
        base.Dispose();
    }

    /// <summary>
    /// After an update, the game compares what it has loaded with the state that the last version stored. So whatever a new version counts in addition must
    /// be 0 for players who never had any.
    /// </summary>
    [Fact]
    public void AStateThatWasStoredBeforeAnUpdateContainsTheSameOnceItIsLoaded()
    {
        Start();
        var stored = SaveGame.Read("""
            {
                "PlayTime": 5, "PlayerData": { "Gold": 2700, "Rubies": 30, "Globes": 10, "XP": 7, "Level": 3, "PrestigeLevel": 0, "PlayerName": "OLE" },
                "GoldSessionData": { "GamePointsSession": 40, "XpGetSession": 2 }, "ShareData": { "f": 6 }, "PlayerOfferData": { "DailyRewardRewardedDay": 2 },
                "FinishedOffers": { "Known": ["localhost:7777/1893456000000"], "Gold": 500 }, "TreasureChamberData": { "slots": [{ "state": 2 }, { "state": 3 }] },
                "WaitingGifts": { "WaitingGifts": [{ "type": 1, "value": 500 }, { "type": 5, "value": 105 }] },
                "SkillCardsData": {
                    "SkillCardInventory": [{ "ID": 1010, "Health": 80, "Amount": 2, "IsUpgrading": true }, { "ID": 1012, "Amount": 1 }, { "ID": 1031 }, { "ID": 1040 }]
                },
                "TutorialData": { "TutorialStep": 8 },
                "MissionData": { "BattleQuest": [{ "id": "M1", "missionType": 1, "missionTarget": 2, "value": 1, "targetValue": 2 }] },
                "BuffData": { "PotionInventory": [{ "Id": 105, "Amount": 3 }], "ConstantBoosts": { "XpBoost": true } },
                "IabData": { "ownedPersisitentIabItems": ["skirmora.pack.freya"] }
            }
            """)!;
        Assert.True(Saves.LoadSave(stored, isOverride: true, isRefresh: false));
        var loaded = Save();
        Assert.Equal((stored.Belongings, stored.Progress), (loaded.Belongings, loaded.Progress));
    }

    /// <summary>The game starts again after a day and an update with a larger catalogue. The player only looks at every screen.</summary>
    [Fact]
    public void WhatThePlayerOwnsOnlyChangesByThePlayersDeeds()
    {
        Start(levelWithoutTutorial: 12);
        Pass(5);
        LetTimeMatter();
        var owned = Save();

        Content.Folder = WriteLargerCatalogue();
        Boot(levelWithoutTutorial: 12);
        Time.UtcClock = () => DateTime.UtcNow.AddDays(1);
        Pass(5);
        CheckSame(owned, "after a day and an update");
        foreach (var screen in MenuWalkTests.AllScreens)
        {
            MainUIController.Instance!.OpenScreen(screen);
            Pass(2);
            UIFeedbackController.Instance!.CloseAllFeedbackScreens();
        }
        CheckSame(owned, "by looking at all screens");
        // Time has really passed, and the catalogue has really grown.
        Assert.Equal([1, 2, 1, 0], new[] { 1011, 1022, 1051, 9990 }.Select(id => SkillCardController.Instance!.GetAllSkillDatas()[id].Amount));

        Assert.True(Saves.LoadSave(Saves.CurrentSaveGame, isOverride: true, isRefresh: false));
        CheckSame(owned, "on another machine");
    }

    /// <summary>Whatever is won without paying for it counts. Otherwise, a state from another machine could replace it without a question.</summary>
    [Fact]
    public void EverythingThatIsWonCounts()
    {
        Start();
        var owned = Save().Belongings;
        foreach (var (what, win) in (ReadOnlySpan<(string, Action)>)
        [
            ("gold", () => CurrencyGold.AddGold(1)),
            ("XP", () => Level.AddXp(1)),
            ("a battle that isn't paid yet", () => GameController.Instance!.GamePoints = 1),
            ("a chest", () => TreasureChestController.Instance!.GetNewChest(add: true, isTutorialScoreRewardChest: false)),
            ("a card", () => SkillCardController.Instance!.AddSkillCardToInventory(1010, 1, refillHealth: true)),
            ("a potion", () => BuffController.Instance!.AddPotionToInventory(105, 1)),
            ("a hero", () => IABController.Instance!.AddGift("skirmora.pack.freya")),
            ("a gift that waits", () => DailyRewardController.GiveUserReward(RewardType.Gold, 1, autoRedirectToScreen: false)),
            ("progress with a quest", () =>
            {
                var goal = MissionController.Instance!.GetCurrentMission()!;
                MissionController.Instance.CheckMission(goal.MissionType, goal.MissionTarget, 1);
            }),
        ])
        {
            win();
            Assert.True(owned != (owned = Save().Belongings), $"It doesn't matter that the player has won {what}.");
        }
    }

    /// <summary>
    /// The player also has the next version, on another machine. Each list in the saved game gets a row that only that one knows, and everything that takes time
    /// is for something new.
    /// </summary>
    [Fact]
    public void WhatOnlyANewerVersionKnowsStays()
    {
        const int newId = 777_000;
        Start(levelWithoutTutorial: 12);
        LetTimeMatter();
        var data = Save().SerializeData();
        List<string> things = [];
        AddTo(data);
        Assert.True(things.Count > 15, $"Only {things.Count} lists were found.");
        data["PetData"] = new JsonObject { ["Pets"] = new JsonArray(new JsonObject { ["ID"] = newId }) };
        data["UpgradeData"]!["Vikings"]!["CurrentUpgrade"]!["Id"] = newId + 1;
        data["HeroSkillData"] = new JsonObject { ["HeroId"] = 101, ["SkillId"] = newId + 2, ["StartTime"] = 1_900_000_000 };
        data["PlayerData"]!["Nations"]!["Vikings"]!["CurrentHero"] = newId + 3;
        string[] parts = ["PetData", "UpgradeData/Vikings/CurrentUpgrade", "HeroSkillData", "PlayerData/Nations/Vikings/CurrentHero"];
        things.AddRange(parts.Select(part => Json.Write(part.Split('/').Aggregate((JsonNode)data, static (node, name) => node[name]!))));

        var newer = SaveGame.Read(Json.Write(data))!;
        newer.Lineage = newer.Lineage.Add("newer-1");
        newer.Root = "newer-1";
        Saves.Meet(newer);
        Start(levelWithoutTutorial: 12);
        CurrencyGold.AddGold(10);
        var saved = Json.Write(Save().SerializeData());
        Assert.All(things, thing => Assert.Contains(thing, saved));

        void AddTo(JsonNode? node)
        {
            foreach (var part in node is JsonObject members ? members.Select(static member => member.Value) : node as JsonArray ?? [])
                AddTo(part);
            if (node is not JsonArray list || list.FirstOrDefault() is not JsonObject first
                || first.Select(static member => member.Key).FirstOrDefault(static key => key.Equals("id", StringComparison.OrdinalIgnoreCase)) is not { } key)
                return;
            var row = first.DeepClone();
            row[key] = first[key]!.GetValueKind() == System.Text.Json.JsonValueKind.Number ? newId + 10 + things.Count : $"M{newId + things.Count}";
            list.Add(row);
            things.Add(Json.Write(row));
        }
    }

    /// <summary>The last version on this machine didn't know any potions, and has only left them in the saved game.</summary>
    [Fact]
    public void WhatAnOlderVersionHasKeptIsThereAgain()
    {
        Start();
        BuffController.Instance!.AddPotionToInventory(105, 2);
        var owned = Save().Belongings;
        Settings.Delete("Buffs");
        Settings.SetText("NewerSections", "BuffData");
        Settings.Flush();
        Start();
        Assert.Equal(owned, Save().Belongings);
    }

    /// <summary>A damaged file, or a fault of this version, takes the player's cards. They come back from the server.</summary>
    [Fact]
    public void WhatCantBeReadComesBackFromTheServer()
    {
        Start();
        SkillCardController.Instance!.AddSkillCardToInventory(1010, 2, refillHealth: true);
        var whole = Save();
        Settings.SetText("SkillCardSave", "{ broken");
        Settings.Flush();
        Start();
        Errors.Clear();
        Assert.False(Save().Lineage.Contains(whole.Lineage.Name));
        Saves.Meet(whole);
        Assert.Null(Saves.OfferedSaveGame);
        Assert.Equal(whole.Belongings, Save().Belongings);
    }

    static SaveGame Save()
    {
        Saves.Save();
        return Saves.CurrentSaveGame;
    }

    static void CheckSame(SaveGame before, string when)
    {
        var after = Save();
        Assert.True((before.Belongings, before.Progress) == (after.Belongings, after.Progress),
            $"The player seems to have won or lost something {when}:\n{Json.Write(before.SerializeData())}\n{Json.Write(after.SerializeData())}");
    }

    /// <summary>Gives the player something of each kind, and starts everything that time will end.</summary>
    static void LetTimeMatter()
    {
        var cards = SkillCardController.Instance!;
        foreach (var id in (int[])[1010, 1022])
        {
            cards.AddSkillCardToInventory(id, 1, refillHealth: true);
            Assert.True(SkillCardController.BuyUpgrade(cards.GetSkillDataById(id)));
        }
        BuffController.Instance!.AddPotionToInventory(105, 2);
        IABController.Instance!.AddGift("skirmora.pack.constant25gold");
        DailyRewardController.GiveUserReward(RewardType.Potion, 105, autoRedirectToScreen: false);
        DailyRewardController.GiveUserReward(RewardType.Skill, 1051, autoRedirectToScreen: false);
        DailyRewardController.GiveUserReward(RewardType.Gold, 300, autoRedirectToScreen: false);
        UpgradeController.Instance!.StartUpgrade(1100);
        // Whoever gets a hero in another way doesn't need the hero tutorial any more.
        TutorialController.Instance!.LoadValues(new() { ["TutorialStep"] = TutorialController.DoneStep });
        var nation = Player.Instance!.CurrentNation!;
        Assert.True(Leadership.Summon(nation.GetHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!, stars: 2));
        // One goal can still be reached. The other needs an upgrade that the player no longer has.
        var quest = MissionController.Instance!.SaveValues();
        quest["BattleQuest"] = new JsonArray(
            new JsonObject { ["id"] = "M1", ["missionType"] = 1, ["missionTarget"] = (int)MissionTarget.Combat, ["value"] = 1, ["targetValue"] = 2 },
            new JsonObject { ["id"] = "M35", ["missionType"] = 6, ["missionTarget"] = (int)MissionTarget.PlayWithGoat, ["value"] = 1, ["targetValue"] = 2 });
        MissionController.Instance.LoadValues(quest);
    }

    /// <summary>Copies the game's content, and adds a card, a potion, an upgrade, a hero and a quest.</summary>
    string WriteLargerCatalogue()
    {
        var folder = Directory.CreateDirectory(Path.Combine(Folder, "content")).FullName;
        foreach (var entry in Directory.EnumerateFileSystemEntries(gameContent).Where(entry => Path.GetFileName(entry) != "data"))
            Directory.CreateSymbolicLink(Path.Combine(folder, Path.GetFileName(entry)), entry);
        Directory.CreateDirectory(Path.Combine(folder, "data"));
        foreach (var file in Directory.EnumerateFiles(Path.Combine(gameContent, "data")))
            File.Copy(file, Path.Combine(folder, "data", Path.GetFileName(file)));
        Add("cards", "ID", 9990, catalogue => catalogue["ActiveSkills"]!);
        Add("potions", "ID", 999, catalogue => catalogue["Buffs"]!);
        Add("forge", "ID", 9999, catalogue => catalogue["Vikings"]!["ArmyUpgrades"]!);
        Add("nations", "ID", 199, catalogue => catalogue["Nations"]![0]!["Heros"]!);
        Add("missions", "id", "M999", catalogue => catalogue["Missions"]!);
        return folder;

        void Add(string name, string key, JsonNode id, Func<JsonNode, JsonNode> find)
        {
            var path = Path.Combine(folder, "data", $"{name}.json");
            var catalogue = Json.Parse(File.ReadAllText(path), out _)!;
            var rows = find(catalogue).AsArray();
            var row = rows[^1]!.DeepClone();
            row[key] = id;
            rows.Insert(1, row);
            File.WriteAllText(path, Json.Write(catalogue));
        }
    }
}

using System.Text.Json;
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
                "GoldSessionData": { "GamePointsSession": 40, "XpGetSession": 2 }, "PlayerOfferData": { "DailyRewardRewardedDay": 2 },
                "FinishedOffers": { "Known": ["localhost:7777/1893456000000"], "Gold": 500 }, "TreasureChamberData": { "slots": [{ "state": 2 }, { "state": 3 }] },
                "WaitingGifts": { "WaitingGifts": [{ "type": 1, "value": 500 }, { "type": 5, "value": 105 }] },
                "SkillCardsData": {
                    "SkillCardInventory": { "1010": { "Health": 80, "Amount": 2, "IsUpgrading": true }, "1012": { "Amount": 1 }, "1031": {}, "1040": {} }
                },
                "TutorialData": { "TutorialStep": 8 },
                "MissionData": { "BattleQuest": [{ "id": "M1", "missionType": 1, "missionTarget": 2, "value": 1, "targetValue": 2 }] },
                "BuffData": { "PotionInventory": { "105": 3 }, "ConstantBoosts": { "XpBoost": true } },
                "IabData": { "ownedPersisitentIabItems": ["skirmora.pack.freya"] }
            }
            """)!;
        Assert.True(Saves.LoadSave(stored, isOverride: true));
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

        Content.Folder = LargerCatalogue.Write(Folder);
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
        Assert.Equal([1, 2, 1, 0], new[] { 1011, 1022, 1051, LargerCatalogue.Card }.Select(id => SkillCardController.Instance!.GetAllSkillDatas()[id].Amount));

        Assert.True(Saves.LoadSave(Saves.CurrentSaveGame, isOverride: true));
        CheckSame(owned, "on another machine");
    }

    /// <summary>
    /// A faulty version has saved an impossible number, or the player goes back from one with more levels. The server only takes a state that has grown from
    /// the last one, and the player's other machines only one that they can read.
    /// </summary>
    [Theory]
    [InlineData("OptionData", "PlayerColorId", "PlayerColorId", -5)]
    [InlineData("PlayerData", "Level", "PlayerLevel", 99)]
    [InlineData("PlayerData", "Level", "PlayerLevel", -5)]
    [InlineData("PlayerData", "PrestigeLevel", "PrestigeLevel", -5)]
    [InlineData("PlayerData", "Gold", "Gold", -5)]
    public void WhateverThisMachineHasSavedTheNextStateReplacesItEverywhere(string section, string key, string setting, int value)
    {
        Start();
        var last = Save();
        last.Sections[section]![key] = value;
        Settings.SetText("SavedGame", last.Write());
        Settings.SetInt(setting, value);
        Settings.Flush();
        Start();
        Assert.True(Save().Lineage.Contains(last.Lineage.Name));
        Assert.Equal(Math.Max(value, key == "Level" ? 1 : 0), SaveGame.Read(Save().Write())?.Sections[section].Int(key));
    }

    /// <summary>A server or a version with a fault has saved impossible amounts. What the player then gets or buys is added to what they have.</summary>
    [Theory]
    [InlineData(int.MinValue)]
    [InlineData(int.MaxValue)]
    public void WhateverAmountsAreSavedThePlayerCanGetMore(int amount)
    {
        Start();
        var saved = Json.Parse(FirstRelease.SavedGame, out _)!;
        var (cards, potions) = (saved["SkillCardsData"]!, saved["BuffData"]!["PotionInventory"]);
        foreach (var (record, key) in ((JsonNode?, string)[])
        [
            (cards["SkillCardInventory"]!["1031"], "Amount"), (cards, "SkillCardsPurchased"), (potions, "105"), (potions, "109"), (saved["ShareData"], "ShareRewardCount"),
        ])
            record![key] = amount;
        (saved["GoldSessionData"]!["GamePointsSession"], saved["GoldSessionData"]!["GoldCollectedInSession"]) = (1, Math.Min(amount, 0));
        Assert.True(Saves.LoadSave(SaveGame.Read(Json.Write(saved))!, isOverride: true));
        GameController.Instance!.PayMatch();
        Assert.Equal(0u, PlayerStats.Instance!.TotalCollectedGold);

        var before = Count();
        SkillCardController.Instance!.AddSkillCardToInventory(1031, 1, refillHealth: true);
        BuffController.Instance!.AddPotionToInventory(105, 1);
        BuffController.Instance.AddPotionToInventory(109, 1);
        ShareController.Instance!.IncreaseShareRewardCount();
        CurrencyGold.AddGold(100_000);
        TreasureChestController.Instance!.RemoveAllChests();
        TreasureRoomController.LoadAvailableChestsForUi();
        TreasureRoomController.UserHasSeenDoubleCardRequest = true;
        UITreasureSlotSkillCard.OnTreasureSlotSkillCardSelected.Raise(TreasureRoomController.SkillCardSlotStates.First(slot => slot is { State: TreasureChestState.Locked, IsVideoCard: false }).SlotId);
        Assert.All(before.Zip(Count()), count => Assert.InRange(count.First, 0, count.Second - 1));

        static int[] Count() =>
        [
            SkillCardController.Instance!.GetSkillDataById(1031).Amount, BuffController.Instance!.GetAmountOfPotions(BuffController.Instance.GetBuffByID(105)!.EffectType),
            BuffController.Instance.NewBuffsIndicator, ShareController.Instance!.RewardCount, TreasureRoomController.SkillCardsPurchased,
        ];
    }

    /// <summary>Another version has saved a goal that this one replaces. The player is only asked which machine's state to keep if they win something there.</summary>
    /// <param name="isUpdate">Whether that version was on this machine, and not on another one.</param>
    /// <param name="gold">What the player has won in a battle in which that version died.</param>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 0)]
    [InlineData(true, 13)]
    public void WhatAVersionMakesOfAnothersStateIsNoProgress(bool isUpdate, int gold)
    {
        Start();
        var other = Json.Parse(Save().Write(), out _)!.AsObject();
        (other["Version"], other["Root"], other["Origins"]) = ("another", "other-1", $"{other["Origins"]} other-1");
        var goal = other["MissionData"]!["BattleQuest"]![0]!;
        (goal["id"], goal["missionTarget"], goal["value"], goal["targetValue"]) = ("M999", 999, 1, 15);
        if (isUpdate)
        {
            Settings.SetText("SavedGame", Json.Write(other));
            Settings.SetInt("GoldCollectedInSession", gold);
            Settings.Flush();
            Start();
        }
        else
            Saves.Meet(SaveGame.Read(Json.Write(other))!);
        // Nothing is saved here, so that the next thing won is the first since the update.
        Assert.Equal(gold == 0, SaveController.Instance!.CurrentSaveGame.Root == "other-1");
        CurrencyGold.AddGold(1);
        Assert.NotEqual("other-1", Save().Root);
    }

    /// <summary>Whatever is won without paying for it counts. Otherwise, a state from another machine could replace it without a question.</summary>
    [Fact]
    public void EverythingThatIsWonCounts()
    {
        Start();
        var (owned, root) = (Save().Belongings, Save().Root);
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
            Assert.True(owned != (owned = Save().Belongings) && root != (root = Save().Root), $"It doesn't matter that the player has won {what}.");
        }
    }

    /// <summary>
    /// The player also has the next version, on another machine. It saves something new in every record, and about everything that has an id. What this version
    /// saves of each record is always the same, whatever the player has, because everything else counts as new.
    /// </summary>
    [Fact]
    public void WhatOnlyANewerVersionKnowsStays()
    {
        HasNewerGame = true;
        Start(levelWithoutTutorial: 12);
        LetTimeMatter();
        var data = Json.Parse(Save().Write(), out _)!.AsObject();
        List<string> places = [];
        AddTo(data, "");
        Assert.True(places.Count > 150, $"Only {places.Count} records were found.");
        var newer = SaveGame.Read(Json.Write(data))!;
        newer.Lineage = newer.Lineage.Add("newer-1");
        newer.Root = "newer-1";
        Saves.Meet(newer);
        for (var start = 1; start <= 2; start++)
        {
            Start(levelWithoutTutorial: 12);
            CurrencyGold.AddGold(10);
            var saved = Json.Parse(Save().Write(), out _)!.AsObject();
            Assert.All(places, place => Assert.Equal(7, place.Split('/')[1..].Aggregate((JsonNode?)saved, static (record, name) => record.Object(name)).Int("Silver")));
        }

        void AddTo(JsonObject record, string place)
        {
            // A list belongs to the version that has saved last. The goals of a quest belong together.
            Assert.DoesNotContain(record, member => member.Key != "BattleQuest" && member.Value is JsonArray list
                && list.Any(static row => row is JsonObject thing && thing.Any(static part => part.Key.Equals("id", StringComparison.OrdinalIgnoreCase))));
            foreach (var (name, value) in record)
                // Whatever is in this one is a server.
                if (value is JsonObject members && name != "Forgotten")
                    AddTo(members, $"{place}/{name}");
            // The saved game itself only consists of sections.
            if (place == "")
                AddTo((JsonObject)(record["Pets"] = new JsonObject()), "/Pets");
            else
            {
                record["Silver"] = new JsonObject { ["Silver"] = 7 };
                places.Add($"{place}/Silver");
            }
        }
    }

    /// <summary>The player goes back to the last version on the same machine, and then forth again. They have each new thing, and the smith and a hero are at work.</summary>
    [Fact]
    public void WhatThePlayerHasInANewerVersionIsThereAgainAfterAWhileWithAnOlderOne()
    {
        HasNewerGame = true;
        Content.Folder = LargerCatalogue.Write(Folder);
        Start(levelWithoutTutorial: 12);
        SkillCardController.Instance!.AddSkillCardToInventory(LargerCatalogue.Card, 2, refillHealth: true);
        BuffController.Instance!.AddPotionToInventory(LargerCatalogue.Potion, 1);
        CurrencyGold.AddGold(10_000);
        var hero = Player.Instance!.CurrentNation!.GetHeroByID(LargerCatalogue.Hero)!;
        hero.SetBought();
        Assert.True(Leadership.Use(hero));
        UpgradeController.Instance!.StartUpgrade(LargerCatalogue.Upgrade);
        HeroSkillController.Instance!.StartUpgradeSkillForHero(
            hero.GetHeroSkillsOfType(Enums.SkillType.Passive).First().ID, hero.Id, TimeController.GetServerOrLocalUtcTime());
        var (owned, work) = (Save().Belongings, (UpgradeController.Instance.CurrentUpgrade?.ID, UpgradeController.Instance.GetTimeLeft().TotalMinutes));
        Assert.Equal((LargerCatalogue.Hero, LargerCatalogue.Upgrade), (Player.Instance.CurrentNation.GetCurrentHero()?.Id, work.ID));

        Content.Folder = gameContent;
        for (var start = 1; start <= 2; start++)
        {
            Start(levelWithoutTutorial: 12);
            Assert.Equal(owned, Save().Belongings);
        }
        BuffController.Instance!.AddPotionToInventory(105, 1);
        owned = Save().Belongings;

        Content.Folder = Path.Combine(Folder, "content");
        for (var start = 1; start <= 2; start++)
        {
            Start(levelWithoutTutorial: 12);
            Assert.Equal((owned, 2), (Save().Belongings, SkillCardController.Instance!.GetAllSkillDatas()[LargerCatalogue.Card].Amount));
            Assert.Equal((LargerCatalogue.Hero, LargerCatalogue.Upgrade), (Player.Instance!.CurrentNation!.GetCurrentHero()?.Id, UpgradeController.Instance!.CurrentUpgrade?.ID));
            Assert.Equal(work.TotalMinutes, UpgradeController.Instance.GetTimeLeft().TotalMinutes, tolerance: 1);
            Assert.Equal(LargerCatalogue.Hero, HeroSkillController.Instance!.GetCurrentUpgradingSkill()?.HeroID);
            // What the player then uses up doesn't come back.
            BuffController.Instance!.RemovePotionFromInventory(LargerCatalogue.Potion, 100);
            owned = Save().Belongings;
        }
        Assert.DoesNotContain($"{LargerCatalogue.Potion}:", owned);
    }

    /// <summary>The new version has two faults: it can't read the forge, and stops at the first chest. The next one can read both.</summary>
    [Fact]
    public void WhatAVersionCantReadIsThereAgainInTheNext()
    {
        HasNewerGame = true;
        Start(levelWithoutTutorial: 12);
        CurrencyRuby.AddRubies(1000);
        UpgradeController.Instance!.SkipUpgrade(1100);
        var levels = UpgradeController.Instance.GetUpgradeStats(withRenting: true);
        TreasureChestController.Instance!.GiveFirstChests();
        var chests = TreasureChestController.Instance.SaveValues().ToJsonString();
        Save();

        Content.Folder = LargerCatalogue.Write(Folder);
        var file = Path.Combine(Content.Folder, "data", "forge.json");
        File.WriteAllText(file, File.ReadAllText(file).Replace("\"Combat\"", "\"Combats\""));
        for (var start = 1; start <= 2; start++)
        {
            Boot(levelWithoutTutorial: 12);
            Pass(0.3);
            Balancing.Instance.MetaChest!.ChestContents.Clear();
            Pass(0.7);
            CurrencyGold.AddGold(10);
            // The player also wins something on another machine.
            var other = SaveGame.Read(Save().Write())!;
            (other.Lineage, other.Root, other.Sections["PlayerData"]!["Gold"]) = (other.Lineage.Add($"other-{start}"), $"other-{start}", CurrencyGold.Gold + 5);
            Saves.Meet(other);
            Assert.NotEmpty(Errors);
            Errors.Clear();
        }

        Content.Folder = gameContent;
        Start(levelWithoutTutorial: 12);
        Assert.Equal((levels, 2030), (UpgradeController.Instance!.GetUpgradeStats(withRenting: true), CurrencyGold.Gold));
        Assert.Equal(chests, TreasureChestController.Instance!.SaveValues().ToJsonString());
    }

    /// <summary>
    /// Players still have the first release on another machine, so later ones save the same things in the same form. Texts may change, such as the name of
    /// the state in which a server's record was last different.
    /// </summary>
    [Fact]
    public void WhatTheFirstReleaseSavesKeepsItsForm()
    {
        Start();
        // The hero still leads the army.
        Time.UtcClock = () => new(2026, 12, 30, 12, 0, 0, DateTimeKind.Utc);
        Assert.True(Saves.LoadSave(SaveGame.Read(FirstRelease.SavedGame)!, isOverride: true));
        Compare("", Json.Parse(FirstRelease.SavedGame, out _)!, Json.Parse(Save().Write(), out _));

        static void Compare(string place, JsonNode? old, JsonNode? own)
        {
            Assert.True(FormOf(old) == FormOf(own), $"{place} was {old?.ToJsonString()}, and is {own?.ToJsonString()}.");
            foreach (var (name, value) in old as JsonObject ?? [])
                Compare($"{place}/{name}", value, own![name]);
            for (var row = 0; row < (old as JsonArray)?.Count; row++)
                Compare($"{place}/{row}", old[row], own!.AsArray().ElementAtOrDefault(row));
        }

        static string? FormOf(JsonNode? node) => node is JsonValue value && value.GetValueKind() != JsonValueKind.String ? value.ToJsonString() : $"{node?.GetValueKind()}";
    }

    /// <summary>The player's other machine has an older version, or belonged to another player. Its saved game lacks what only this version knows.</summary>
    [Fact]
    public void ASavedGameOfAnOlderVersionBringsNothingOfThisMachines()
    {
        HasNewerGame = true;
        Start(levelWithoutTutorial: 11);
        var older = Save().Write();
        Content.Folder = LargerCatalogue.Write(Folder);
        Start(levelWithoutTutorial: 11);
        var owned = Save().Belongings;
        SkillCardController.Instance!.AddSkillCardToInventory(LargerCatalogue.Card, 2, refillHealth: true);
        BuffController.Instance!.AddPotionToInventory(LargerCatalogue.Potion, 1);
        CurrencyGold.AddGold(10_000);
        var hero = Player.Instance!.CurrentNation!.GetHeroByID(LargerCatalogue.Hero)!;
        var isOwned = hero.Ownership;
        hero.SetBought();
        Assert.True(Leadership.Use(hero));
        UpgradeController.Instance!.StartUpgrade(LargerCatalogue.Upgrade);
        Save();

        Assert.True(Saves.LoadSave(SaveGame.Read(older)!, isOverride: true));
        Assert.Equal((owned, isOwned), (Save().Belongings, hero.Ownership));
        Assert.Null(Player.Instance.CurrentNation.GetCurrentHero());
        Assert.Null(UpgradeController.Instance.CurrentUpgrade);
    }

    /// <summary>A newcomer enters their key on a machine where a veteran has played, who has something of each kind.</summary>
    [Fact]
    public void ASavedGameLeavesNothingOfWhoeverElseHasPlayedHere()
    {
        IsNewcomer = true;
        Start();
        var newcomer = Save().Write();
        var veteran = FirstRelease.SavedGame.Replace(": 0", ": 1").Replace("false", "true");
        Assert.True(Saves.LoadSave(SaveGame.Read(veteran)!, isOverride: true));
        Save();
        Assert.True(Saves.LoadSave(SaveGame.Read(newcomer)!, isOverride: true));
        Assert.Equal(List(newcomer), List(Save().Write()));

        static IEnumerable<string> List(string state) =>
            from part in SaveGame.Read(state)!.Sections where part.Key != ServerRecords.Section orderby part.Key select $"{part.Key}: {part.Value?.ToJsonString()}";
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
            $"The player seems to have won or lost something {when}:\n{before.Write()}\n{after.Write()}");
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
        // Only those types that can be gifts are accepted.
        foreach (var type in Enum.GetValues<RewardType>())
            DailyRewardController.GiveUserReward(type, type == RewardType.Potion ? 105 : type == RewardType.Skill ? 1051 : 300, autoRedirectToScreen: false);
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
}

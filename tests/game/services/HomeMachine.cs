using System.Text.Json.Nodes;

namespace Skirmora.Tests;

/// <summary>One of several machines on which the same player plays, with its own profile. It sleeps, dies and starts again.</summary>
/// <param name="clockError">The error of its clock, in hours.</param>
/// <param name="newerContent">If it has the next version of the game, the folder with that version's content.</param>
sealed class HomeMachine(Battle battle, string name, string folder, int clockError, string? newerContent = null)
{
    readonly GamePlayer player = battle.Add("OLE");
    Uri server = null!;
    bool isRunning;
    DateTime left;

    public string Name => name;

    /// <summary>Whether the machine has the next version of the game, which knows more than the others.</summary>
    public bool IsNewer => newerContent != null;

    /// <summary>What the player has that only the newer version knows: cards, potions, a hero, an upgrade, and the pets in a section of their own.</summary>
    public string NewThings => player.Ask(() =>
    {
        var saved = SaveController.Instance!.CurrentSaveGame.Sections;
        var cards = saved.GetValueOrDefault("SkillCardsData").Object("SkillCardInventory").Object($"{LargerCatalogue.Card}").Int("Amount");
        var potions = saved.GetValueOrDefault("BuffData").Object("PotionInventory").Int($"{LargerCatalogue.Potion}");
        var hero = saved.GetValueOrDefault("HeroData").Object("Heroes").Object($"{LargerCatalogue.Hero}").Int("Ownership");
        var upgrade = saved.GetValueOrDefault("UpgradeData").Object("Vikings").Object("ArmyUpgrades").Object($"{LargerCatalogue.Upgrade}").Text("UpgradeState") == "Premium" ? 1 : 0;
        return $"{cards} cards, {potions} potions, {hero} heroes, {upgrade} upgrades, pets: {string.Join(' ', (saved.GetValueOrDefault("Pets") ?? []).Select(static pet => pet.Key))}";
    });

    public IEnumerable<string> Wins => player.Ask(() => WinsOf(SaveController.Instance!.CurrentSaveGame)).Split(' ');

    /// <summary>The player's gold, and what the upgrades of their dragon have cost.</summary>
    public int Gold => player.Ask(() => CurrencyGold.Gold + SkillCardController.Instance!.GetAllSkillDatas().Values
        .Where(card => card.SkillType == ActiveSkillType.Dragon && card.Amount > 0)
        .Sum(card => card.UpgradePrice * (card.Stars - 2 + card.Amount + (card.IsUpgrading ? 1 : 0))));

    /// <summary>How many gifts from the server have arrived.</summary>
    public int Gifts => player.Ask(() => SaveController.Instance!.CurrentSaveGame.Sections.GetValueOrDefault("FinishedOffers").List("Known")?.Count ?? 0);

    /// <summary>The colour of the player's army.</summary>
    public int Color => player.Ask(() => OptionController.Instance!.PlayerColorId);

    /// <summary>The league team that the player has applied for.</summary>
    public int Team => player.Ask(() => LeagueController.LeagueJoinRequestedTeamId);

    /// <summary>Makes the player start playing on this machine. If necessary, wakes the machine or starts the game again.</summary>
    /// <param name="loss">How bad its connection is, from 0 to 1.</param>
    /// <param name="visited">The address of the server on which the player starts the game.</param>
    /// <param name="find">Finds the server behind an address.</param>
    /// <param name="isRefused">Whether that server's rooms are for another version of the game.</param>
    public void Begin(DateTime now, float loss, int seed, Uri visited, Func<Uri, Uri> find, bool isRefused = false)
    {
        player.Cable.Overhear = message =>
        {
            if (isRefused && message[0] == (byte)ClientMessage.Hello)
                message[1]++;
        };
        if (!isRunning)
            server = visited;
        var content = newerContent ?? Content.Folder;
        var (slept, clock, address, profile, isNewer) = (player.IsOff ? (now - left).TotalSeconds : 0, now.AddHours(clockError), find(server), folder, IsNewer);
        left = now;
        player.Cable.IsCut = false;
        if (!isRunning)
        {
            player.Do(() =>
            {
                App.Restart();
                Registry.Fill();
                Content.Folder = content;
                Settings.Open(profile);
                Settings.SetText("PlayerName", "OLE");
                Settings.SetBool("WasAskedForName", true);
                Veteran.Begin();
                FirstScene.Open(1);
            });
            player.Client.Regions = [new Region("eu", player.Cable.Connect) { Address = server }];
        }
        player.Do(() =>
        {
            BadLine.Lay(address, loss, seed);
            if (isNewer)
                BadLine.ChangeVersion();
            Time.Real += slept;
            var begin = clock.AddSeconds(-Time.Real);
            Time.UtcClock = () => begin.AddSeconds(Time.Real);
        });
        player.IsOff = false;
        if (isRunning && slept > 0)
            player.Do(() =>
            {
                App.Pause();
                App.Resume();
            });
        isRunning = true;
    }

    /// <summary>Makes the disk full until the player leaves. Nothing is saved there any more.</summary>
    public void FillDisk()
    {
        AwaitStart();
        Directory.CreateDirectory(Obstacle);
    }

    string Obstacle => Path.Combine(folder, "settings.json.new");

    public void Leave(string how)
    {
        if (how == "ends the game")
            player.Do(App.Quit);
        if (Directory.Exists(Obstacle))
            Directory.Delete(Obstacle);
        isRunning = how is "closes the lid" or "goes away";
        player.IsOff = how != "goes away";
        player.Cable.IsCut = !isRunning;
    }

    /// <summary>Makes the player win something and a potion, as soon as the game is ready.</summary>
    public void Win(int number)
    {
        AwaitStart();
        player.Do(() =>
        {
            var record = IABController.Instance!.SaveValues();
            record.List("ownedPersisitentIabItems")!.Add($"{number}");
            IABController.Instance.LoadValues((JsonObject)record.DeepClone());
            BuffController.Instance!.AddPotionToInventory(105, 1);
            SaveController.Instance!.Save();
        });
    }

    /// <summary>Makes the player win a card, a potion and a pet that only the newer version knows, and its hero and upgrade. Sometimes, they use up all potions.</summary>
    public void WinNewThings(int number)
    {
        AwaitStart();
        player.Do(() =>
        {
            SkillCardController.Instance!.AddSkillCardToInventory(LargerCatalogue.Card, 1, refillHealth: true);
            BuffController.Instance!.AddPotionToInventory(LargerCatalogue.Potion, 1);
            if (number % 3 == 0)
                BuffController.Instance.RemovePotionFromInventory(LargerCatalogue.Potion, int.MaxValue);
            Player.Instance!.CurrentNation!.GetHeroByID(LargerCatalogue.Hero)!.SetBought();
            var upgrade = UpgradeController.Instance!.GetUpgradeByID(LargerCatalogue.Upgrade)!;
            upgrade.BuyBack([.. upgrade.GetSubUpgradeList()]);
            var saved = SaveController.Instance!.CurrentSaveGame.Sections;
            (saved["Pets"] = saved.GetValueOrDefault("Pets") ?? [])[$"{number}"] = new JsonObject { ["Age"] = 1 };
            SaveController.Instance.Save();
        });
    }

    /// <summary>
    /// Makes the player pay for the next upgrade of their dragon, which then ends by itself. The number is saved with it, among the messages that they have
    /// read. False if they can't buy one now.
    /// </summary>
    public bool Upgrade(int number)
    {
        AwaitStart();
        return player.Ask(() =>
        {
            var dragon = SkillCardController.Instance!.GetAllSkillDatas().Values.First(card => card.SkillType == ActiveSkillType.Dragon && card.Amount > 0);
            if (dragon.IsUpgrading || CurrencyGold.Gold < dragon.UpgradePrice)
                return false;
            var record = OneSignalController.Instance!.SaveValues();
            record.List("TakenMessages")!.Add($"{number}");
            OneSignalController.Instance.LoadValues(record);
            return SkillCardController.BuyUpgrade(dragon);
        });
    }

    /// <summary>Makes the player choose a colour and apply for a league team, and win nothing.</summary>
    public void Choose(int color, int team)
    {
        battle.Until(() => player.Ask(() => LeagueController.IsAvailable));
        player.Do(() =>
        {
            OptionController.Instance!.PlayerColorId = color;
            LeagueController.ApplyForTeam(team);
        });
    }

    /// <summary>Makes the player look at their cards and potions, without buying any.</summary>
    public void LookAround()
    {
        AwaitStart();
        foreach (var screen in (string[])["SkillCardMenu", "Potions", "MainScreen"])
        {
            player.Do(() => MainUIController.Instance!.OpenScreen(Enum.Parse<GameScreen>(screen)));
            battle.Wait(1);
        }
    }

    void AwaitStart() => battle.Until(() => player.Ask(() => SaveController.Instance!.SavegameLoaded));

    public void BeginBattle()
    {
        player.Do(() => Arena.ReplaceMaps());
        player.Do(() => MainUIController.Instance!.CheckAndStartBattle());
        battle.Until(() => player.Ask(() => GameController.Instance!.CurrentMatch == GameController.MatchState.Running));
    }

    /// <summary>Makes the player leave the battle, and return to the main screen.</summary>
    public void EndBattle()
    {
        player.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false));
        battle.Until(() => player.Ask(() => MainUIController.Instance!.CurrentGameScreen == GameScreen.TreasureChamber));
        player.Do(() => MainUIController.Instance!.OpenScreen(GameScreen.MainScreen));
    }

    /// <summary>Creates a key that lets another machine play as this player.</summary>
    public string MakeKey()
    {
        player.Do(() =>
        {
            Settings.Delete("KeyOfThisTest");
            FacebookController.Instance!.MakeKey(key => Settings.SetText("KeyOfThisTest", key));
        });
        battle.Until(() => player.Ask(() => Settings.Has("KeyOfThisTest")));
        return player.Ask(() => Settings.Text("KeyOfThisTest"));
    }

    /// <param name="isHeard">Whether the server's answer arrives.</param>
    public void TakeKey(string key, bool isHeard = true)
    {
        player.Do(() =>
        {
            Settings.Delete("KeyOfThisTest");
            BadLine.Lost = isHeard ? "" : "/key";
            FacebookController.Instance!.TakeKey(key, isTaken => Settings.SetBool("KeyOfThisTest", isTaken == true));
        });
        battle.Until(() => player.Ask(() => Settings.Has("KeyOfThisTest")));
        Assert.Equal(isHeard, player.Ask(() => Settings.Bool("KeyOfThisTest")));
    }

    /// <summary>Lets the server keep the player's saved game.</summary>
    public void AllowSaving() => player.Do(() => SaveController.Instance!.EnableCloudSave(true));

    /// <summary>Answers the question which of two saved states to keep. If it isn't being asked, closes all windows.</summary>
    /// <returns>What the player has given up, and what the other answer would have given up; null if there was no question.</returns>
    public (string GivenUp, string Kept)? Answer(bool takesOther)
    {
        var answer = player.Ask(() =>
        {
            var panels = UIFeedbackController.Instance;
            if (panels?.Find<UIPlaysElsewhere>() is { IsOn: true })
                NetworkController.Instance!.TakeOver();
            if (panels?.Find<UIOverrideSaveFeedback>() is not { IsOn: true } question)
            {
                panels?.CloseAllFeedbackScreens();
                return "";
            }
            var saves = SaveController.Instance!;
            saves.Save();
            var (own, other) = (WinsOf(saves.CurrentSaveGame).Split(' '), WinsOf(saves.OfferedSaveGame!).Split(' '));
            if (takesOther)
                question.ActionOverrideSave();
            else
                question.ActionCancelOverride();
            var (missing, lacked) = (string.Join(' ', own.Except(other)), string.Join(' ', other.Except(own)));
            return takesOther ? $"{missing}/{lacked}" : $"{lacked}/{missing}";
        });
        return answer.Split('/') is [var givenUp, var kept] ? (givenUp, kept) : null;
    }

    static string WinsOf(SaveGame state)
    {
        var items = state.Sections.GetValueOrDefault("IabData").List("ownedPersisitentIabItems") ?? [];
        var messages = from server in state.Sections.GetValueOrDefault("Servers") ?? [] from id in server.Value.Object("Messages").List("TakenMessages") ?? [] select id;
        return string.Join(' ', items.Concat(messages).Select(number => number.AsText()));
    }
}

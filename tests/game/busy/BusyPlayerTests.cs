using Books = Skirmora.Server.Gift;

namespace Skirmora.Tests;

/// <summary>
/// A player presses everything visible in the menus, with mouse and keys, at any speed, while days pass, gifts arrive, the server
/// comes and goes, and the program ends or is killed.
/// </summary>
public sealed class BusyPlayerTests : PlayerTest
{
    const int Deeds = 250, Gift = 1237;

    /// <summary>The texts of the buttons to press where the back key does nothing.</summary>
    static readonly string[] WaysOut = ["Button.Leave", "Button.Respawn", "Button.Continue", "Button.Ok", "Button.KeepThis"];

    static readonly Type[] OfBattle = [typeof(UILeaveLiveGame), typeof(UIConnectionLost), typeof(UIQuickEquipActiveSkill), typeof(UINoInternetConnection)];

    readonly ServerBridge bridge = new();
    readonly List<string> story = [];
    readonly Dictionary<string, int> tried = [];
    readonly Till till = new();
    Dice dice = null!;
    DateTime begin = new(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc);
    bool isServerOff;
    int level, owed, gold;
    GameController.MatchState match;

    /// <summary>For a long run: SEED=500 PLAYERS=1000 dotnet test …</summary>
    public static TheoryData<int> Seeds => [.. Enumerable.Range(ByHand.Read("SEED", 1), ByHand.Read("PLAYERS", 12))];

    static MainUIController Menu => MainUIController.Instance!;

    static UIFeedbackController? Panels => UIFeedbackController.Instance;

    static bool IsAtStart => Menu.IsMainScreenFree && Menu.PanelMainScreen.IsOn && CharacterDialog.Instance is not { IsDialogOpen: true };

    public BusyPlayerTests()
    {
        Arena.ReplaceMaps(spawnsBots: false);
        Welcomes = true;
        CurrencyGold.OnPlayerGoldChanged.Add(CountGifts);
    }

    public override void Dispose()
    {
        CurrencyGold.OnPlayerGoldChanged.Remove(CountGifts);
        till.Dispose();
        base.Dispose();
        bridge.Dispose();
    }

    /// <summary>Counts received gifts in the player's profile. If a crash loses a gift's gold, the count loses that gift, too.</summary>
    void CountGifts(int now, bool hasRisen)
    {
        if (now - gold == Gift)
            Settings.SetInt("GiftsOfThisTest", Settings.Int("GiftsOfThisTest") + 1);
        gold = now;
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void WhatIsPaidIsWhatWasWanted(int seed)
    {
        dice = new((ulong)seed);
        level = dice.Int(10, 48);
        bridge.Start();
        Begin();
        CurrencyGold.AddGold(5000);
        CurrencyRuby.AddRubies(200);
        SaveController.Instance!.Save();
        FindServer();
        for (var deed = 0; deed < Deeds; deed++)
        {
            Do(dice.Int(0, 100));
            Live(dice.Chance(0.1f) ? dice.Float(1, 8) : dice.Float(0.02f, 0.7f));
            CheckCards();
        }
        GoHome();
        isServerOff = false;
        for (var wait = 0; wait < 30; wait++)
        {
            OfferController.CheckFinishedOffers();
            Live(3);
            GoHome();
        }
        Assert.True(owed == Settings.Int("GiftsOfThisTest"), Tell($"Of {owed} gifts {Settings.Int("GiftsOfThisTest")} have come."));
    }

    void Begin()
    {
        Start(level);
        Time.UtcClock = () => begin.AddSeconds(Time.Real);
        WebPage.Fake = _ => { };
        if (!Player.Instance!.IsNameUnique)
            Player.Instance.PlayerName = "OLE";
        (gold, match) = (CurrencyGold.Gold, GameController.MatchState.None);
        till.Open();
    }

    void FindServer() => Reach(request => isServerOff ? new(0, "") : bridge.Forward(request));

    string Tell(string what) => $"{what}\n{string.Join('\n', story.TakeLast(15))}";

    void Note(string deed) => story.Add($"{Time.Now:0.00} {Menu.CurrentGameScreen}, {Panels?.CurrentFeedbackScreen}: {deed}");

    void Live(double seconds)
    {
        for (var end = Time.Now + seconds; Time.Now < end; App.Frame())
            Look();
    }

    /// <summary>Checks everything that must always be true.</summary>
    void Look()
    {
        Assert.True(till.Faults.Count == 0, Tell(string.Join('\n', till.Faults)));
        var now = GameController.Instance!.CurrentMatch;
        Assert.False((match, now) is (GameController.MatchState.Running, GameController.MatchState.Prepared), Tell("A battle is dropped for another one."));
        match = now;
        if (now == GameController.MatchState.Running && Panels is { IsAnyFeedbackScreenOpen: true } panels)
            Assert.All(Seen<UIFeedbackPanelBase>(panels.Element).Where(panel => panel.IsOn), panel =>
                Assert.True(OfBattle.Contains(panel.GetType()), Tell($"{panel.GetType().Name} lies over the battle.")));
    }

    /// <summary>The cards for the next battle must be the player's, and no healthier than a new card.</summary>
    void CheckCards()
    {
        if (match != GameController.MatchState.None)
            return;
        foreach (var card in SkillCardController.Instance!.GetCurrentSelectedSkillCards().Where(card => card.SkillType != ActiveSkillType.None))
            Assert.True(card is { Amount: > 0, Health: > 0 } && card.Health <= ActiveSkillData.MaxHealth,
                Tell($"In a slot lies {card.Title} with {card.Stars} stars: {card.Amount}x, health {card.Health}."));
    }

    void Do(int what)
    {
        switch (what)
        {
            case < 60:
                PressSomething();
                break;
            case < 75:
                PressKey();
                break;
            case < 80:
                GoBack();
                break;
            case < 82:
                GoHome();
                if (dice.Chance(0.6f))
                    PressAnyOf("Button.Battle");
                break;
            case < 84:
                Input.Move(new(640, 400));
                Input.Roll(dice.Chance(0.7f) ? -2 : 2);
                break;
            case < 87:
                Note("sleeps");
                App.Pause();
                begin = begin.AddHours(dice.Float(0.1f, 30));
                App.Resume();
                break;
            case < 89:
                isServerOff = !isServerOff;
                Note(isServerOff ? "has no server" : "has a server");
                break;
            case < 93 when Player.Instance!.PlayerNameComplete is var name && Books.Book([name, $"{Gift}", "gold", "--data", bridge.Folder], out _):
                owed++;
                Note("is owed a gift");
                Multiplayer.OnNewsCame.Raise(new(News.Gift));
                break;
            case < 96 when match == GameController.MatchState.Running && Multiplayer.Client.Room is { IsJoined: true, Local: var player }:
                Note("ends the round");
                LeaderboardController.Instance!.AddScoreToPlayer(
                    player.Actor, player.UserId, dice.Int(0, 2500), 0, 0, 0, LeaderboardController.PointIncreaseSource.LiveMission);
                LeaderboardController.Instance.TimeIsUp();
                break;
            case >= 97:
                EndProgram(isKilled: dice.Chance(0.5f));
                break;
        }
    }

    void GoBack()
    {
        Note("goes back");
        PressBack();
    }

    /// <summary>A few steps must lead back to the main screen from anywhere.</summary>
    void GoHome()
    {
        const int farthest = 60;
        for (var step = 0; !IsAtStart; step++, Live(1.5))
        {
            Assert.True(step < farthest, Tell("There is no way back."));
            if (dice.Chance(0.5f) || !PressAnyOf(WaysOut))
                GoBack();
        }
    }

    /// <summary>Presses a visible button with one of these texts; returns false if there is none.</summary>
    bool PressAnyOf(params string[] keys)
    {
        var texts = keys.Select(Texts.Get).ToArray();
        if (Eyes.FindControls().Where(seen => seen.Control is TextButton { Caption.Text: var text } && texts.Contains(text)).ToArray() is not { Length: > 0 } found)
            return false;
        Click(dice.Pick(found), dice.Int(1, 3));
        return true;
    }

    /// <summary>Presses a random control, preferably one that has rarely been tried.</summary>
    void PressSomething()
    {
        var controls = Eyes.FindControls();
        if (controls.Length == 0)
            return;
        var least = dice.Chance(0.8f) ? controls.Min(seen => tried.GetValueOrDefault(NameOf(seen.Control))) : int.MaxValue;
        var choice = dice.Pick([.. controls.Where(seen => tried.GetValueOrDefault(NameOf(seen.Control)) <= least)]);
        tried[NameOf(choice.Control)] = tried.GetValueOrDefault(NameOf(choice.Control)) + 1;
        if (dice.Chance(0.4f) && LeadKeysTo(choice.Control))
            PressKey();
        else
            Click(choice, dice.Chance(0.4f) ? dice.Int(2, 4) : 1);
        if (Panels?.Topmost is UIFilm && dice.Chance(0.5f))
            Live(Film.Seconds + 1);
    }

    /// <summary>Presses Tab until this control has the focus; returns false if only the mouse can reach it.</summary>
    static bool LeadKeysTo(Control control)
    {
        for (var steps = Eyes.FindControls().Length; steps > 0 && Input.Focus != control; steps--)
            Strike(Key.Tab);
        return Input.Focus == control;
    }

    /// <summary>Presses Enter or Space, no matter which control has the focus.</summary>
    void PressKey()
    {
        var key = dice.Chance(0.7f) ? Key.Enter : Key.Space;
        Press($"{key}", dice.Chance(0.3f) ? dice.Int(2, 4) : 1, () => FindHearing(key), () => Strike(key));
    }

    static void Strike(Key key)
    {
        Input.Press(key);
        Input.Release(key);
        App.Frame();
    }

    /// <summary>The control that should respond to the key: the focused one or, for Enter, the green button. Covered controls don't respond.</summary>
    static Control? FindHearing(Key key)
    {
        var open = Array.ConvertAll(Eyes.FindControls(), seen => seen.Control);
        return Array.Find(open, control => control == Input.Focus) ?? (key == Key.Enter ? Array.FindLast(open, control => control is Button { Confirms: true }) : null);
    }

    static string NameOf(Control control) =>
        $"{Menu.CurrentGameScreen} {Panels?.Topmost?.GetType()} {control.PointAt(Spot.Middle)} {string.Join(' ', Eyes.Read(control)).TrimEnd([.. "0123456789."])}";

    void Click((Control Control, Vector2 Pixel) seen, int times) => Press("the mouse", times, () => Eyes.FindAt(seen.Pixel) as Control, () =>
    {
        Input.Press(seen.Pixel);
        App.Frame();
        Input.Release(seen.Pixel);
    });

    /// <summary>Presses several times in quick succession, even if the control changes in between.</summary>
    void Press(string what, int times, Func<Control?> find, Action press)
    {
        var first = find();
        Note($"presses {what} {times}x on {first?.GetType().Name} '{(first == null ? "" : string.Join(' ', Eyes.Read(first)))}'");
        var (before, words, paying) = (Belongings.Count(), first == null ? [] : Eyes.ReadAround(first), 0);
        for (var done = 0; done < times; done++)
        {
            if (find() is { } control)
                till.Read(control);
            var payments = till.Payments;
            press();
            Live(dice.Float(0.03f, 0.3f));
            paying += till.Payments > payments ? 1 : 0;
        }
        Assert.True(paying <= 1, Tell($"{paying} presses in quick succession have paid."));
        if (paying == 0)
            return;
        var after = Belongings.Count();
        var goods = after.Keys.Except(Belongings.WhatFell(before, after)).ToArray();
        var got = goods.Where(name => after[name] != before.GetValueOrDefault(name)).ToArray();
        // The words closest to the pressed control say what the player pays for. Cards on a shelf have no names, so there any gain will do.
        var named = first?.Get<UITreasureSlotSkillCard>() != null ? null : words.Select(near => goods.Where(name => near.Contains(name, StringComparison.OrdinalIgnoreCase)).ToArray()).FirstOrDefault(names => names.Length > 0);
        Assert.True(named == null ? got.Length > 0 : got.Intersect(named).Any(),
            Tell($"It cost something, and named {string.Join(", ", named ?? [])}; the player has got {string.Join(", ", got)}."));
    }

    /// <summary>The player must own the same things after a restart, however the program ended.</summary>
    void EndProgram(bool isKilled)
    {
        Note(isKilled ? "is killed" : "ends");
        if (!isKilled)
            App.Quit();
        var isPaid = GameController.Instance is { CurrentMatch: GameController.MatchState.None, IsUnpaid: false };
        var (file, disk) = (Path.Combine(Folder, "settings.json"), File.ReadAllText(Path.Combine(Folder, "settings.json")));
        var before = Goods();
        App.Restart();
        File.WriteAllText(file, disk);
        Begin();
        if (isPaid)
            Assert.True(before == Goods(), Tell($"{before}\nhas become\n{Goods()}"));
        FindServer();
    }

    static string Goods()
    {
        SaveController.Instance!.Save();
        var state = SaveController.Instance.CurrentSaveGame;
        // An upgrade may finish at any moment, so cards of one type are counted together, upgraded or not.
        var cards = SkillCardController.Instance!.GetAllSkillDatas().Values.GroupBy(card => card.SkillType).Select(kind => $"{kind.Sum(card => card.Amount)} {kind.Key}");
        return $"{state.Count("Gold")} gold, {state.Count("Rubies")} rubies, {state.Count("Globes")} globes, level {state.Count("Level")} with {state.Count("XP")} XP; "
            + $"{string.Join(' ', cards)}; {state.Sections["BuffData"]?["PotionInventory"]}; {state.Sections["IabData"]}";
    }
}

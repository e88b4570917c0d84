namespace Skirmora.Tests;

/// <summary>A player in a battle who presses everything that the screen offers, often two things at once, and then sends his army somewhere.</summary>
static class Fidget
{
    /// <summary>He presses everything for up to this many seconds, and then only sends his army somewhere for this many.</summary>
    const double Play = 9, March = 5;

    static readonly Key[] Keys = [Key.W, Key.E, Key.R, Key.Q, Key.Escape];

    static readonly List<Control> Found = [];
    static Dice dice = new(0);
    static double marchesFrom, marchesUntil;
    static Vector2 way;

    /// <summary>What he did recently, and when.</summary>
    public static Queue<string> Story { get; } = [];

    /// <summary>Whether he has tapped one place for so long that his army must be on its way there.</summary>
    public static bool IsUnderWay => Time.Now > marchesUntil - 1.5 && Time.Now <= marchesUntil;

    /// <summary>The point on the field that he taps.</summary>
    public static Vector3? Goal => Camera.Main?.ToGround(way);

    static bool IsInBattle => MainUIController.Instance!.CurrentGameScreen == GameScreen.Battle;

    /// <summary>Gives him a hero, two cards that are partly worn out, and some of each potion. The seed decides which hero and cards.</summary>
    public static void Prepare(int seed)
    {
        Log.Level = LogLevel.Error;
        Dice.SeedAll(seed);
        dice = new((ulong)seed);
        Story.Clear();
        (marchesFrom, marchesUntil) = (0, 0);
        DebugController.IsDebugBuild = false;
        var begin = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc).AddDays(seed / 10 % 1000);
        Time.UtcClock = () => begin.AddSeconds(Time.Real);
        Settings.SetBool("EquipCheckEnabled", false);
        WebPage.Fake = static _ => { };
        (Balancing.Instance.LiveMissionDelayBetweenMissions, Balancing.Instance.RoundTimeInSeconds) = (10, 420);
        Equip(seed);
    }

    static void Equip(int seed)
    {
        foreach (var potion in BuffController.Instance!.GetListOfBuffs())
            BuffController.Instance.AddPotionToInventory(potion.Id, 20);
        var cards = SkillCardController.Instance!;
        foreach (var old in cards.GetCurrentSelectedSkillCards().ToArray())
            cards.RemoveSkillFromSelection(old);
        foreach (var card in cards.GetAllSkillDatas().Values)
        {
            cards.AddSkillCardToInventory(card.Id, 2, refillHealth: true);
            card.Health = dice.Int(1, ActiveSkillData.MaxHealth);
        }
        for (var draws = 0; !cards.HasEquipedSkills(); draws++)
        {
            Assert.True(draws < 1000, "The slots for cards stay empty.");
            cards.AddSkillToSelection(dice.Pick(cards.GetAllSkillDatas().Values.ToArray()));
        }
        var heroes = Player.Instance!.CurrentNation!.GetOfferedHeroes();
        var hero = heroes[seed % heroes.Count];
        hero.UnlockHero(wasIAB: true);
        Leadership.Summon(hero, 1 + seed / 10 % 3);
        Note($"leads with {hero.Id}, {string.Join(", ", cards.GetCurrentSelectedSkillCards().Select(card => $"{card.SkillType} {card.Stars}"))}");
    }

    /// <summary>Called several times a second.</summary>
    public static void Act()
    {
        if (!IsInBattle)
            GoToBattle();
        else if (Time.Now > marchesUntil)
        {
            marchesFrom = Time.Now + dice.Float(0.3f, 1) * Play;
            marchesUntil = marchesFrom + March;
            way = new Vector2(Screen.Width, Screen.Height) * new Vector2(dice.Float(0.3f, 0.7f), dice.Float(0.3f, 0.7f));
        }
        else if (Time.Now > marchesFrom)
            GoOn();
        else
            for (var deeds = dice.Int(1, 4); deeds > 0; deeds--)
                PressSomething();
    }

    static void GoToBattle()
    {
        if (LogoAnimationCanvas.Instance is not { CurrentLogoAnimationState: LogoAnimationCanvas.LogoAnimationState.Idle } || UIFeedbackController.Instance is not { } windows)
            return;
        windows.CloseAllFeedbackScreens();
        if (MainUIController.Instance!.CurrentGameScreen == GameScreen.MainScreen)
            MainUIController.Instance.CheckAndStartBattle();
        else if (MainUIController.Instance.CurrentGameScreen != GameScreen.Waiting)
            MainUIController.Instance.OpenScreen(GameScreen.MainScreen);
    }

    /// <summary>Closes the windows that he has opened, and then keeps tapping one place to send his army there.</summary>
    static void GoOn()
    {
        if (UIFeedbackController.Instance!.IsAnyFeedbackScreenOpen || GuiGame.Instance is { IsPotionWheelOpen: true })
            Press(Key.Escape);
        else if (GUIController.Instance!.IsKillScreenActive)
            PressControl();
        else
            Press(way);
    }

    static void PressSomething()
    {
        var deed = dice.Int(0, 10);
        if (deed < 5)
            Press(dice.Pick(Keys));
        else if (deed < 8)
            PressControl();
        else
            Press(new Vector2(dice.Int(0, Screen.Width), dice.Int(0, Screen.Height)));
    }

    static void PressControl()
    {
        FindControls();
        if (Found.Count == 0 || dice.Pick(Found) is var control && IsWayOut(control) && !dice.Chance(0.02f))
            return;
        Note($"{control.Name} {(control as TextButton)?.Caption.Text}");
        Tap(control.GetInParents<Canvas>()!.ToPixel(control.PointAt(Spot.Middle)));
    }

    static bool IsWayOut(Control control) => control is TextButton { Caption.Text: var text } && text == Texts.Get("Button.Leave");

    /// <summary>Finds the controls of the topmost canvas that has any.</summary>
    static void FindControls()
    {
        Found.Clear();
        for (var i = Canvas.Shown.Count - 1; i >= 0 && Found.Count == 0; i--)
            if (Canvas.Shown[i] is { InWorld: null, IsOpenToPresses: true } canvas)
            {
                canvas.CollectInChildren(Found);
                Found.RemoveAll(static control => !control.IsUsable || !control.IsActive);
            }
    }

    static void Press(Key key)
    {
        Note($"{key}");
        Input.Press(key);
        Input.Release(key);
    }

    static void Press(Vector2 pixel)
    {
        Note($"taps at {pixel.X:0},{pixel.Y:0}");
        Tap(pixel);
    }

    static void Tap(Vector2 pixel)
    {
        Input.Move(pixel);
        Input.Press(pixel);
        Input.Release(pixel);
    }

    static void Note(string deed)
    {
        Story.Enqueue($"{Time.Now:0.0} {deed}");
        if (Story.Count > 25)
            Story.Dequeue();
    }
}

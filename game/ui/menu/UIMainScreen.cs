namespace Skirmora.UI;

/// <summary>The main screen: information about the player, the battle button, and the buttons for all other screens.</summary>
public sealed class UIMainScreen : Widget
{
    static readonly (PlayScene Scene, string Icon)[] Maps =
    [
        (PlayScene.Level_01_VolcanoIsland, "icon/volcano"),
        (PlayScene.Level_02_MagicForest, "mushroom"),
        (PlayScene.Level_03_ThunderIsland, "storm-hammer"),
    ];

    readonly GameTitle title = new() { Anchor = Spot.Top, Pivot = Spot.Middle, Place = new(0, -236), LocalScale = new(0.54f) };
    readonly Caption playerName = new("", 38)
    {
        Anchor = Spot.TopLeft,
        Place = new(150, -12),
        Size = new(280, 48),
        Align = Spot.Left,
        IsPlain = true,
    };
    readonly Image mapIcon = new() { Place = new(-130, 2), Size = new(58, 58) };
    readonly Caption mapName = new("", 32) { Place = new(30, 0), Size = new(250, 44) };

    readonly Element player, map, others;
    readonly MissionCorner quest = new();
    readonly Element army = new GuiBackground { Element = { Anchor = Spot.Bottom, Place = new(0, 306) } };

    /// <summary>The buttons for the shop and for friends.</summary>
    readonly Element shop = new()
    {
        Anchor = Spot.TopRight,
        Children =
        {
            new MenuButton("icon/stall", "Shop.Title", GameScreen.Shop) { Anchor = Spot.TopRight },
            new PlayerOfferTimer { Element = { Anchor = Spot.TopRight, Place = new(0, -162) } },
            new MenuButton(Signs.Friends, "Friends.Title", GameScreen.Clan, new UIButtonIndicatorFriends()) { Anchor = Spot.TopRight, Place = new(0, -230) },
            new UILeagueMainMenuButton { Element = { Anchor = Spot.TopRight, Place = new(-176, -230) } },
            new UIMainMenuShop { Element = { Anchor = Spot.TopRight, Place = new(0, -398) } },
        },
    };

    /// <summary>The buttons for the other screens. Those that make the army stronger come first.</summary>
    readonly Grid ways = new()
    {
        Anchor = Spot.BottomLeft,
        Align = Spot.BottomLeft,
        Columns = 1,
        Spacing = new(0, 8),
        Children =
        {
            Ways(
                new MenuButton(Signs.Chest, "Treasures.Title", GameScreen.TreasureChamber, new UIButtonIndicatorUpgrades { Element = { Anchor = Spot.TopLeft } })
                {
                    Children = { new UITreasureIndicator() },
                },
                new MenuButton(Signs.Potion, "PotionMenu.Title", GameScreen.Potions, new UIButtonIndicatorPotions())),
            Ways(
                new MenuButton("icon/anvil", "Menu.Forge", GameScreen.Forge) { Children = { new GuiForgeUpgradeIndicator() } },
                new MenuButton(Signs.Heroes, "Heroes.Title", GameScreen.Hero) { Children = { new GuiHeroUpgradeIndicator() } }),
            Ways(new MenuButton("icon/gear", "Settings.Title", GameScreen.Options), new MenuButton("icon/bars", "Stats.Title", GameScreen.Stats)),
        },
    };

    readonly TextButton battle;
    bool hasAppeared;

    /// <summary>The button that starts a battle.</summary>
    public Element BattleButton => battle;

    public UIMainScreen()
    {
        player = new Image("panel/night")
        {
            Anchor = Spot.TopLeft,
            Size = new(450, 104),
            Children =
            {
                playerName,
                new UIPlayerProgression { Element = { Anchor = Spot.BottomLeft, Place = new(150, 13) } },
                new UIStatsMainMenu { Element = { Anchor = Spot.BottomLeft, Pivot = Spot.TopLeft, Place = new(118, -10) } },
                new UIPrestigeLevel { Element = { Anchor = Spot.Left, Pivot = Spot.Middle, Place = new(66, 0), LocalScale = new(0.72f) } },
            },
        };
        battle = new("green")
        {
            Anchor = Spot.Bottom,
            Pivot = Spot.Middle,
            Place = new(0, 190),
            Size = new(560, 168),
            HasOwnSound = true,
            Confirms = true,
            OnPress = () => AudioLocator.GetAudio().PlaySound(SoundId.VikingButtonStart),
            OnClick = () => MainUIController.Instance?.CheckAndStartBattle(),
            Children =
            {
                new Image(Signs.Battle) { Anchor = Spot.Left, Pivot = Spot.Middle, Place = new(92, 5), Size = new(116, 116) },
            },
        };
        (battle.Caption.FontSize, battle.Caption.Size, battle.Caption.Place) = (92, new(-200, -44), new(56, 5));
        battle.Caption.Says("Button.Battle");
        map = new Image("panel/night")
        {
            Anchor = Spot.Bottom,
            Place = new(0, 16),
            Size = new(480, 66),
            Children = { mapIcon, mapName, Arrow(Spot.Left, "mark/left", -1), Arrow(Spot.Right, "mark/right", 1) },
        };
        others = new Image("panel/night")
        {
            Anchor = Spot.Bottom,
            Place = new(0, 16),
            Size = new(480, 66),
            Children = { new Caption("", 30) { Size = new(440, 44) }.Says("Menu.Online") },
        };
    }

    protected override Element Compose() => new("Main screen")
    {
        Stretch = Vector2.One,
        Children =
        {
            // A shadow that keeps the currencies and names readable in front of any background.
            new Image("dusk") { Anchor = Spot.Top, Stretch = Vector2.UnitX, Size = new(0, 170) },
            new GrowingPart(1.8f) { Anchor = Spot.Bottom, Children = { army, battle, map, others } },
            new GrowingPart(1.2f) { Anchor = Spot.Top, Children = { title } },
            player,
            quest,
            new TallStage(1.4f) { Anchor = Spot.TopRight, Stretch = Vector2.One, Children = { shop } },
            new CardCorner(),
            new WaysCorner(ways),
        },
    };

    static Grid Ways(params ReadOnlySpan<MenuButton> buttons)
    {
        var row = new Grid { Align = Spot.Left, Spacing = new(2, 0), Size = new(514, 160) };
        foreach (var button in buttons)
            row.Children.Add(button);
        return row;
    }

    Button Arrow(Vector2 side, string picture, int step) => new("round/blue")
    {
        Anchor = side,
        Pivot = Spot.Middle,
        Size = new(84, 84),
        OnClick = () => ChangeMap(step),
        Children = { new Image(picture) { Size = new(50, 50), Place = new(0, 4) } },
    };

    protected override void Activated()
    {
        Hear(Multiplayer.OnLineChanged, ShowMap);
        Hear(SaveController.OnSaveGameLoaded, ShowPlayer);
        Hear(Player.OnPlayerNameChanged, ShowPlayer);
        Hear(Texts.OnLanguageChanged, () => ChangeMap(0));
        ShowMap();
        ChangeMap(0);
        ShowPlayer();
        Appear();
    }

    void ShowPlayer() => playerName.Text = Player.Instance?.PlayerName ?? "";

    protected override void Deactivated()
    {
        Object.StopTweens();
        battle.StopTweens();
    }

    /// <summary>Lets the player choose a map, but only while alone. Online, everybody gets the same map, which changes every hour.</summary>
    void ShowMap()
    {
        map.IsActiveSelf = NetworkController.Line == Line.Alone;
        others.IsActiveSelf = !map.IsActiveSelf;
    }

    /// <summary>Lets everything fly in, but only the first time. Later, players know where to press, and don't want to wait.</summary>
    void Appear()
    {
        player.Place = new(-520, -26);
        quest.Place = new(-520, 0);
        ways.Place = new(-750, 22);
        shop.Place = new(320, -100);
        army.LocalScale = battle.LocalScale = map.LocalScale = others.LocalScale = Vector3.Zero;
        var flight = Object.Sequence()
            .At(0, title.Appear())
            .At(0.2f, player.MoveTo(new Vector2(34, -26), 0.45f).Eased(Ease.OutBack))
            .At(0.3f, quest.MoveTo(Vector2.Zero, 0.45f).Eased(Ease.OutBack))
            .At(0.3f, shop.MoveTo(new Vector2(-20, -100), 0.45f).Eased(Ease.OutBack))
            .At(0.4f, army.ScaleTo(1, 0.45f).Eased(Ease.OutBack))
            .At(0.5f, battle.ScaleTo(1, 0.5f).Eased(Ease.OutBack))
            .At(0.7f, ways.MoveTo(new Vector2(22, 22), 0.45f).Eased(Ease.OutBack))
            .At(0.8f, map.ScaleTo(1, 0.35f).Eased(Ease.OutBack))
            .At(0.8f, others.ScaleTo(1, 0.35f).Eased(Ease.OutBack))
            .Then(Beckon);
        if (hasAppeared)
            flight.Complete();
        hasAppeared = true;
    }

    /// <summary>Makes the battle button pulsate for as long as the screen is open.</summary>
    void Beckon() => battle.ScaleTo(1.05f, 0.7f).Eased(Ease.InOutSine).ThereAndBack(Tween.Forever);

    void ChangeMap(int by)
    {
        if (NetworkController.Instance is not { } network)
            return;
        var next = Maps[((int)network.CurrentPlayScene + by + Maps.Length) % Maps.Length];
        network.CurrentPlayScene = next.Scene;
        mapIcon.Picture = Pictures.Find(next.Icon);
        mapName.Text = Texts.Get($"Map.{next.Scene}");
    }
}

namespace Skirmora;

/// <summary>All elements from which screens are built, in every state. They are grouped on several pages.</summary>
static class PieceGallery
{
    const string Name = "Menu pieces";

    static readonly (string Icon, string Title, Func<Element> Build)[] Pages =
    [
        ("icon/gear", "Controls", ControlGallery.BuildFields),
        ("icon/scroll", "List", () => ControlGallery.BuildList(1)),
        (Signs.Cards, "Tiles", () => ControlGallery.BuildList(5)),
        (Signs.Gold, "Purses", BuildPurses),
        (Signs.Defence, "Cards", CardGallery.BuildStates),
        ("icon/card-play", "Card moves", CardGallery.BuildMoves),
        (Signs.Rank, "Players", BuildPlayers),
        ("icon/lock", "Notices", BuildNotices),
        ("icon/wind-face", "Movement", MovementGallery.Build),
    ];

    /// <summary>Registers "Menu pieces", which opens on the first page, and "Menu pieces: TITLE" for each of the others.</summary>
    public static void Fill()
    {
        Templates.Register(Name, () => Build(0));
        for (var i = 1; i < Pages.Length; i++)
        {
            var page = i;
            Templates.Register($"{Name}: {Pages[page].Title}", () => Build(page));
        }
    }

    static Canvas Build(int page)
    {
        var frame = new ScreenFrame(Name, [.. Pages.Select(known => (new UITabButton(known.Icon, known.Title), known.Build()))]);
        var canvas = new Canvas(Name) { Children = { frame, new UiCurrencyBar() } };
        frame.Choose(page);
        return canvas;
    }

    public static Grid Column(params ReadOnlySpan<Element> parts) => Put(new() { Columns = 1, Spacing = new(0, 10) }, parts);
    public static Grid Line(params ReadOnlySpan<Element> parts) => Put(new() { Spacing = new(30, 0) }, parts);

    static Grid Put(Grid grid, ReadOnlySpan<Element> parts)
    {
        foreach (var part in parts)
            grid.Children.Add(part);
        return Fitted(grid);
    }

    /// <summary>Fits the size of a grid to its children, which is necessary for grids inside other grids.</summary>
    static Grid Fitted(Grid grid)
    {
        var isColumn = grid.Columns == 1;
        foreach (var child in grid.Children)
        {
            var size = ((Element)child).Size;
            grid.Size = isColumn
                ? new(Math.Max(grid.Size.X, size.X), grid.Size.Y + size.Y + grid.Spacing.Y)
                : new(grid.Size.X + size.X + grid.Spacing.X, Math.Max(grid.Size.Y, size.Y));
        }
        return grid;
    }

    static Element BuildPurses()
    {
        var dear = Price(RewardType.Rubies, 999_999);
        var off = Price(RewardType.Globes, 3);
        off.IsUsable = false;
        var gold = new TextButton("blue", "GOLD") { Size = new(240, 92), OnClick = () => CurrencyGold.AddGold(100) };
        var spend = new TextButton("blue", "SPEND") { Size = new(240, 92), OnClick = () => CurrencyGold.RemoveGold(150, SinkType.None) };
        var lack = new TextButton("blue", "TOO DEAR") { Size = new(240, 92), OnClick = () => CurrencyGold.HasEnoughGold(int.MaxValue) };
        var badge = new UIButtonIndicator();
        badge.Element.Components.Add(new Cue(0.1f, () => badge.SetIndicator(3, increase: true)));
        gold.Children.Add(badge);
        var fly = new TextButton("blue", "FLY") { Size = new(240, 92) };
        fly.OnClick = () => Fly(fly);
        return Column(
            Line(Price(RewardType.Gold, 200), dear, off),
            Line(gold, spend, lack, fly),
            new Row(Avatars.Own, "Ragnhild", "Level 12") { End = { new Image(Signs.Rubies) { Size = new(52, 52) } } },
            new Row(Avatars.Named("bjoern"), "It's you", "Level 3") { IsOwn = true, End = { new TextButton("green", "GO") { Size = new(150, 70) } } },
            new Row(Pictures.Find(Signs.Points), "Only a name"));
    }

    /// <summary>Creates a panel with the effects of a potion.</summary>
    static Image Factors() => new("panel/night")
    {
        Size = new(360, 120),
        Children =
        {
            new Grid
            {
                Columns = 1,
                Stretch = Vector2.One,
                Children = { GuiBuffEntry.Of(BuffEffect.BuffEffectType.Attack, 0.2f), GuiBuffEntry.Of(BuffEffect.BuffEffectType.CoolDown, -0.35f) },
            },
        },
    };

    static PriceButton Price(RewardType currency, int price)
    {
        var button = new PriceButton("Button.Battle") { OnBuy = () => Log.Info("Bought") };
        button.SetPrice(currency, price);
        return button;
    }

    /// <summary>Makes one reward of each currency fly to its purse, and also some XP, for which there is no purse.</summary>
    static void Fly(Element from)
    {
        foreach (var type in (RewardType[])[RewardType.Gold, RewardType.Rubies, RewardType.Globes, RewardType.XP])
            UIPathTween.Throw(from, type, 1);
    }

    static Element BuildPlayers() => Column(
        new UIPlayerProgression(),
        Line([.. Enumerable.Range(0, 5).Select(Rank)]),
        Line([.. ((string[])["neutral", "happy", "worried"]).Select(mood => (Element)new Image($"portrait/soldier/{mood}") { Size = new(200, 200) })]),
        Line(new GuiBuffSummary(), Factors()));

    static Element Rank(int prestige)
    {
        var rank = new UIPrestigeLevel { IsOwnPlayer = false };
        rank.SetAvatar(Avatars.Of(100 + prestige, 0));
        rank.SetPrestigeLevel(prestige, 1 + 11 * prestige);
        return new Button { Size = new(230, 230), Color = Color.Clear, Children = { rank }, OnClick = () => rank.StartLevelUp(prestige, 2 + 11 * prestige) };
    }

    static Element BuildNotices() => new Grid
    {
        Columns = 3,
        Spacing = new(0, 16),
        Children = { Notice.Empty(), Notice.Loading(), Notice.Offline(), Notice.Failed(() => { }), Notice.Locked(10), Notice.Maximum() },
    };
}

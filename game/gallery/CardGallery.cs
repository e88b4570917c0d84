namespace Skirmora;

/// <summary>The cards of the menu in every state, and their animations.</summary>
static class CardGallery
{
    const float Interval = 3;

    static readonly (string Name, Action<UISkillCard> Play)[] Moves =
    [
        ("AppearCard", card => card.AppearCard()),
        ("QuickPunch", card => card.QuickPunchHighlightCard()),
        ("PunchHighlight", card => card.PunchHighlightCard()),
        ("Highlight", card => card.HighlightCard()),
        ("DeHighlight", card => card.DeHighlightCard()),
        ("Lost", card => card.DeHighlightCardLost()),
        ("Won", card => card.DeHighlightCardWon()),
        ("Spin", card => card.SpinCard()),
        ("FlipClose", card => card.FlipCloseCard(false)),
        ("FlipOpen", Open),
    ];

    public static Element BuildStates()
    {
        var upgrading = Record(ActiveSkillType.Split, 1, 2, 100);
        upgrading.StartSkillUpgrade();
        var back = Card(Record(ActiveSkillType.Schild, 2, 1, 50));
        back.SetState(isFold: true, isInit: true);
        var slot = new UISelectedSkillCard { MayRemove = true, Scale = 0.85f };
        slot.InitSkillCard(Record(ActiveSkillType.Speed, 3, 1, 80), isInit: true);
        var cards = PieceGallery.Line(
            Card(Record(ActiveSkillType.RangeAttack, 1, 4, 100)), Card(Record(ActiveSkillType.Sword, 3, 12, 20)),
            Card(Record(ActiveSkillType.Dragon, 3, 0, 70)), Card(upgrading), slot, back, Card(new()));
        cards.LocalScale = new(0.9f);
        return PieceGallery.Column(cards, PieceGallery.Line(
            [.. Enum.GetValues<ActiveSkillType>().Where(skill => skill != ActiveSkillType.None).Select(Ring)]));
    }

    public static Element BuildMoves()
    {
        var large = new UIGambleSkillCard();
        large.InitSkillCard(Record(ActiveSkillType.RangeAttack, 2, 3, 80), isInit: true);
        var grid = new Grid { Columns = 5, Spacing = new(20, 14), Size = new(860, 560) };
        foreach (var (name, play) in Moves)
            grid.Children.Add(Move(name, play));
        var lost = new Caption("LOST!", 60) { Place = new(0, 40), Size = new(300, 80), Components = { new GuiLostGambleFx() } };
        large.Element.Children.Add(lost);
        lost.Components.Add(new Cue(Interval, () => Announce(lost)));
        large.Element.Anchor = Spot.Right;
        large.Element.Place = new(-110, 20);
        grid.Anchor = Spot.Left;
        grid.Place = new(40, 0);
        return new() { Stretch = Vector2.One, Children = { grid, large } };
    }

    static Element Move(string name, Action<UISkillCard> play)
    {
        var card = Card(Record(ActiveSkillType.Split, 2, 3, 80), 0.62f);
        card.Element.Components.Add(new Cue(0.5f, () => Repeat(card, play)));
        card.Element.Children.Add(new Caption(name, 24) { Anchor = Spot.Bottom, Pivot = Spot.Top, Place = new(0, -8), Size = new(170, 30) });
        return new() { Size = new(150, 250), Children = { card } };
    }

    static void Repeat(UISkillCard card, Action<UISkillCard> play)
    {
        card.SetState(isFold: false, isInit: true);
        play(card);
        card.Element.Components.Add(new Cue(Interval, () => Repeat(card, play)));
    }

    static void Announce(Caption lost)
    {
        (lost.IsActiveSelf, lost.IsActiveSelf) = (false, true);
        lost.Components.Add(new Cue(Interval, () => Announce(lost)));
    }

    static void Open(UISkillCard card)
    {
        card.SetState(isFold: true, isInit: true);
        card.FlipOpenCard();
    }

    static UISkillCard Card(ActiveSkillData record, float scale = 0.85f)
    {
        var card = new UISkillCard { Scale = scale };
        card.InitSkillCard(record);
        return card;
    }

    /// <summary>Creates a card with an unused id, because the gallery would otherwise show the player's own card.</summary>
    static ActiveSkillData Record(ActiveSkillType skill, int stars, int amount, int health) =>
        new() { Id = 9000 + (int)skill, SkillType = skill, Stars = stars, Amount = amount, Health = health, UpgradeDurationInSeconds = 5400 };

    static Element Ring(ActiveSkillType skill) => new Image
    {
        Picture = SpritePool.Instance.GetSkillCardSlotInGameBackgroundSprites(),
        Size = new(84, 84),
        Children =
        {
            new Image { Picture = SpritePool.Instance.GetActiveSkillSprite(skill), Size = new(48, 48) },
            new Image { Picture = SpritePool.Instance.GetSkillCardSlotInGameFrameSprites(1 + (int)skill % 3), Stretch = Vector2.One },
        },
    };
}

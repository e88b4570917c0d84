using BuffEffectType = Skirmora.BuffEffect.BuffEffectType;

namespace Skirmora.Tests;

/// <summary>How a player buys and equips potions.</summary>
public sealed class PotionMenuTests : PlayerTest
{
    public PotionMenuTests()
    {
        Start();
        Pass(5);
    }

    static BuffController Potions => BuffController.Instance!;

    static T Open<T>(T widget) where T : Widget
    {
        Scenes.Current.Add(new Canvas { Order = 100, Children = { widget } });
        Pass(0.5);
        return widget;
    }

    [Fact]
    public void WhatIsBoughtIsPaidOnceAndOutlastsTheProgram()
    {
        var gold = CurrencyGold.Gold;
        foreach (var id in (string[])["106", "4"])
            Potions.Purchase(id);
        Assert.Equal((1, 5), (Potions.GetAmountOfPotionById(106), Potions.GetAmountOfPotionById(4)));
        Assert.Equal(gold - 100 - 480, CurrencyGold.Gold);
        Assert.Equal(6, Potions.NewBuffsIndicator);

        // Simulates a crash: what was saved so far is on the disk, and nothing more is saved on exit.
        Start();
        Assert.Equal((1, 5, 6), (Potions.GetAmountOfPotionById(106), Potions.GetAmountOfPotionById(4), Potions.NewBuffsIndicator));
        Assert.Equal(gold - 100 - 480, CurrencyGold.Gold);
    }

    [Fact]
    public void ACardCanBePressedWhereverItWasFilled()
    {
        var (card, chosen) = (new UIPotionSkillCard(), 0);
        card.InitSkillCard(Potions.GetBuffByID(109), setDummyAmount: false);
        void Note(Buff buff) => chosen = buff.Id;
        UIPotionSkillCard.OnPotionCardSelected.Add(Note);
        Click(Open(card).Element);
        UIPotionSkillCard.OnPotionCardSelected.Remove(Note);
        Assert.Equal(109, chosen);
    }

    [Fact]
    public void ThePageShowsWhateverThePlayerHas()
    {
        Potions.AddPotionToInventory(101, 1);
        var page = Open(new UIPotionCardMenu());
        // The page always has cards for five kinds of potion. Potion 4 is of one of those kinds, so it adds no card; potion 114 does.
        foreach (var id in (int[])[4, 114])
            Potions.AddPotionToInventory(id, 1);
        var cards = new List<UIPotionSkillCard>();
        page.Element.CollectInChildren(cards);
        Assert.Equal(7, cards.Count);
    }

    [Fact]
    public void WhatIsTooDearCostsNothing()
    {
        CurrencyGold.RemoveGold(CurrencyGold.Gold - 99, SinkType.None);
        foreach (var (id, currency, price) in ((string, RewardType, int)[])
            [("106", RewardType.None, 0), ("106", RewardType.Rubies, 9999), ("106", RewardType.XP, 0), ("4711", RewardType.None, 0), ("x", RewardType.None, 0)])
            Potions.Purchase(id, currency, price);
        Assert.Equal((99, 0), (CurrencyGold.Gold, Potions.GetPlayerPotionInventoryList().Count));
        UIFeedbackController.Instance!.CloseAllFeedbackScreens();
        Potions.Purchase("106", RewardType.Gold, 150);
        Assert.Contains(Seen<Caption>(UIFeedbackController.Instance.Find<UINotEnoughCurrency>().Element), label => label.Text == "51");
        Potions.Purchase("106", RewardType.Gold, 99);
        Assert.Equal((0, 1), (CurrencyGold.Gold, Potions.GetAmountOfPotionById(106)));
    }

    [Fact]
    public void ADamagedRecordGivesNothing()
    {
        Potions.LoadValues(Json.Parse("""
            {"PotionInventory":{"105":3,"-1":2,"106":0,"108":-5,"9999":2,"x":4,"109":"many"}}
            """, out _)!.AsObject());
        Assert.Equal([new(105, BuffEffectType.Speed, 3)], Potions.GetPlayerPotionInventoryList());
        Potions.LoadValues([]);
        Assert.Equal(3, Potions.GetAmountOfPotionById(105));
    }

    [Theory]
    [InlineData(1, 109)]
    [InlineData(20, 109)]
    [InlineData(21, 4)]
    [InlineData(400, 4)]
    public void ManyPotionsAreShownAsALargePack(int amount, int id) =>
        Assert.Equal(id, Potions.GetBuffIdByEffect(BuffEffectType.Attack, amount));

    [Fact]
    public void TheRowOfPotionsHasNoEndAndComesToRestOnOne()
    {
        foreach (var id in (int[])[109, 108])
            Potions.AddPotionToInventory(id, 1);
        var row = new ScrollRectSnap();
        Open(row);
        row.Init();
        Pass(0.5);
        Assert.Equal(0, Potions.SelectedBuffPotionId);
        var canvas = row.Element.GetInParents<Canvas>()!;

        Drag(-1.2f);
        Assert.Equal(109, Potions.SelectedBuffPotionId);
        Drag(-0.9f);
        Assert.Equal(108, Potions.SelectedBuffPotionId);
        // These drags wrap around the end of the row twice, and skip the empty slots between the two potions.
        for (var choices = 0; choices < 5; choices++)
            Drag(-1);
        Assert.Equal(109, Potions.SelectedBuffPotionId);
        // A click on the potion's right neighbour, by a trembling hand in a small window.
        Screen.Resize(450, 800);
        var pixel = canvas.ToPixel(row.Element.PointAt(Spot.Middle) + new Vector2(122, 0));
        Input.Press(pixel);
        Pass(0.1);
        Input.Move(pixel + new Vector2(8, 0));
        Input.Release(pixel + new Vector2(8, 0));
        Pass(1);
        Screen.Resize(1280, 720);
        Assert.Equal(108, Potions.SelectedBuffPotionId);

        void Drag(float places)
        {
            var from = canvas.ToPixel(row.Element.PointAt(Spot.Middle));
            var to = from + new Vector2(places * 122 * canvas.PixelsPerUnit, 0);
            Input.Press(from);
            Pass(0.1);
            Input.Move(to);
            Pass(0.1);
            Input.Release(to);
            Pass(1);
        }
    }
}

namespace Skirmora.UI;

/// <summary>The page with the player's potions and their effects, and a button for buying more.</summary>
public sealed class UIPotionCardMenu : Widget
{
    const float CardScale = 0.78f;

    /// <summary>The space for a card, including its description and some room above for its number and glow.</summary>
    static readonly Vector2 Place = new(270, 394);

    const float Above = 17, TextFoot = 16, TextHeight = 90;

    /// <summary>The potions that are always shown. Others follow if the player has them.</summary>
    static readonly int[] PotionIds = [109, 108, 105, 107, 106];

    readonly Shelf potionCardsContent = new(PotionIds.Length);
    readonly InkCaption potionNameText = new("", 42)
    {
        Anchor = Spot.TopLeft,
        Size = new(700, 50),
        Align = Spot.Left,
    };
    readonly Label potionDescriptionText = new()
    {
        Anchor = Spot.BottomLeft,
        Size = new(700, 70),
        FontSize = 30,
        Color = Tone.Ink,
        Align = Spot.TopLeft,
        Wraps = true,
    };
    readonly Parts page;
    readonly TextButton shop = new("blue") { Size = new(340, 104), OnClick = ActionOpenShop };
    readonly BattleButton play = new() { Size = new(280, 104) };

    readonly HashSet<BuffEffect.BuffEffectType> shown = [];
    Buff? chosen;

    public UIPotionCardMenu() => page = new(
        potionCardsContent,
        new Element { Size = new(700, 120), Children = { potionNameText, potionDescriptionText } },
        new Grid { Size = new(644, 104), Spacing = new(24, 0), Children = { shop, play } });

    protected override Element Compose()
    {
        shop.Caption.Says("Button.ToShop");
        return page;
    }

    protected override void Activated()
    {
        Hear(UIPotionSkillCard.OnPotionCardSelected, HandleOnPotionCardSelected);
        Hear(Texts.OnLanguageChanged, ShowTexts);
        chosen = null;
        Hear(BuffController.OnPotionAddToInventory, AddMissingCards);
        AddMissingCards();
        ShowTexts();
    }

    void AddMissingCards()
    {
        if (BuffController.Instance is not { } potions)
            return;
        foreach (var id in PotionIds.Concat(potions.GetPlayerPotionInventoryList().Select(static held => held.Id)))
            if (potions.GetBuffByID(id) is { } buff && shown.Add(buff.EffectType))
                AddCard(buff);
    }

    void AddCard(Buff buff)
    {
        var card = new UIPotionSkillCard { Scale = CardScale };
        card.InitSkillCard(buff, setDummyAmount: false);
        card.Element.Place = new(0, (Place.Y - CardFace.CardSize.Y * CardScale) / 2 - Above);
        var effect = new Label
        {
            Anchor = Spot.Bottom,
            Place = new(0, TextFoot),
            Size = new(Place.X - 16, TextHeight),
            Align = Spot.Top,
            FontSize = 24,
            Color = Tone.Ink,
            Wraps = true,
        };
        effect.Says(buff.Description, Math.Abs(buff.Effect.EffectValue));
        potionCardsContent.Content.Children.Add(new Element { Size = Place, Children = { card, effect } });
    }

    protected override void Deactivated()
    {
        shown.Clear();
        foreach (var card in potionCardsContent.Content.Children.ToArray())
            card.Destroy();
    }

    void HandleOnPotionCardSelected(Buff buff)
    {
        chosen = buff;
        ShowTexts();
    }

    void ShowTexts()
    {
        potionNameText.Text = Texts.Get(chosen?.Title ?? "PotionMenu.Title");
        potionDescriptionText.Text = chosen?.BuffLoca(withUsageCount: false) ?? Texts.Get("PotionMenu.Description");
    }

    static void ActionOpenShop() =>
        MainUIController.Instance?.OpenScreen(GameScreen.Shop, Enums.IabShopType.Currency, Enums.IABCategory.BuffAttack);
}

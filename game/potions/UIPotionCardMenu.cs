namespace Skirmora.UI;

/// <summary>The page that shows and sells potions. The chosen one tells what it does, and can be had in a pack.</summary>
public sealed class UIPotionCardMenu : Widget
{
    const float CardScale = 0.74f, CardWidth = 236 * CardScale;

    /// <summary>On a tall screen all of it stays together.</summary>
    const float Height = 514;

    static readonly int[] PotionIds = [109, 108, 105, 107, 106];

    readonly Grid potionCardsContent = new() { Anchor = Spot.Top, Align = Spot.Top, Stretch = Vector2.UnitX, Spacing = new(62, 0), Place = new(0, -10) };
    readonly Label potionNameText = new()
    {
        Anchor = Spot.BottomLeft,
        Place = new(20, 70),
        Size = new(700, 50),
        Font = Font.Title,
        FontSize = 42,
        Color = Tone.Ink,
        Align = Spot.Left,
    };
    readonly Label potionDescriptionText = new()
    {
        Anchor = Spot.BottomLeft,
        Place = new(20, 0),
        Size = new(700, 70),
        FontSize = 30,
        Color = Tone.Ink,
        Align = Spot.TopLeft,
        Wraps = true,
    };
    readonly Grid actions = new() { Anchor = Spot.BottomRight, Align = Spot.BottomRight, Spacing = new(24, 0), Place = new(0, 4) };
    readonly Element offer = new() { Size = new(CardWidth + 32, 102), IsActiveSelf = false };
    readonly TextButton play = new("blue") { Size = new(280, 104), OnClick = ActionPlay };

    Buff? chosen;

    protected override Element Compose()
    {
        play.Caption.Says("Button.Battle");
        actions.Children.Add(offer);
        actions.Children.Add(play);
        return new("potions") { Stretch = Vector2.UnitX, Size = new(0, Height), Children = { potionCardsContent, potionNameText, potionDescriptionText, actions } };
    }

    protected override void Activated()
    {
        Hear(UIPotionSkillCard.OnPotionCardSelected, HandleOnPotionCardSelected);
        Hear(Texts.OnLanguageChanged, ShowTexts);
        chosen = null;
        foreach (var id in PotionIds)
            if (BuffController.Instance?.GetBuffByID(id) is { } buff)
                potionCardsContent.Children.Add(CreatePotionEntry(buff));
        offer.IsActiveSelf = false;
        ShowTexts();
    }

    protected override void Deactivated()
    {
        foreach (var card in potionCardsContent.Children.ToArray())
            card.Destroy();
    }

    /// <summary>A card, and below it what one such potion costs.</summary>
    static Element CreatePotionEntry(Buff buff)
    {
        var card = new UIPotionSkillCard { Scale = CardScale, Element = { Anchor = Spot.Top } };
        card.InitSkillCard(buff, setDummyAmount: false);
        var price = Sell(buff);
        price.Element.Anchor = Spot.Bottom;
        return new() { Size = new(CardWidth, 354), Children = { card, price } };
    }

    static PriceButton Sell(Buff buff)
    {
        var button = new PriceButton("PotionMenu.Buy", buff.Usages) { OnBuy = () => BuffController.Instance?.Purchase($"{buff.Id}") };
        button.Element.Size = new(CardWidth + 32, 102);
        button.SetPrice(buff.Currency, buff.Price);
        return button;
    }

    void HandleOnPotionCardSelected(Buff buff)
    {
        chosen = buff;
        ShowTexts();
        foreach (var old in offer.Children.ToArray())
            old.Destroy();
        var pack = BuffController.Instance?.GetPacks(buff.EffectType)[0];
        offer.IsActiveSelf = pack is { Usages: > 1 };
        if (offer.IsActiveSelf)
            offer.Children.Add(Sell(pack!));
    }

    void ShowTexts()
    {
        potionNameText.Text = Texts.Get(chosen?.Title ?? "PotionMenu.Title");
        potionDescriptionText.Text = chosen?.BuffLoca(withUsageCount: false) ?? Texts.Get("PotionMenu.Description");
    }

    static void ActionPlay() => MainUIController.Instance?.CheckAndStartBattle();
}

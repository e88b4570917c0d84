namespace Skirmora.UI;

/// <summary>The page that shows the player's potions. The chosen one tells what it does; the shop sells them.</summary>
public sealed class UIPotionCardMenu : Widget
{
    const float CardScale = 0.98f;

    /// <summary>On a tall screen all of it stays together.</summary>
    const float Height = 514;

    static readonly int[] PotionIds = [109, 108, 105, 107, 106];

    readonly Grid potionCardsContent = new() { Anchor = Spot.Top, Align = Spot.Top, Stretch = Vector2.UnitX, Spacing = new(36, 0), Place = new(0, -10) };
    readonly InkCaption potionNameText = new("", 42)
    {
        Anchor = Spot.BottomLeft,
        Place = new(20, 70),
        Size = new(700, 50),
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
    readonly TextButton shop = new("green") { Size = new(340, 104), OnClick = ActionOpenShop };
    readonly TextButton play = new("blue") { Size = new(280, 104), OnClick = ActionPlay };

    Buff? chosen;

    protected override Element Compose()
    {
        play.Caption.Says("Button.Battle");
        shop.Caption.Says("Button.ToShop");
        actions.Children.Add(shop);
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
            {
                var card = new UIPotionSkillCard { Scale = CardScale };
                card.InitSkillCard(buff, setDummyAmount: false);
                potionCardsContent.Children.Add(card);
            }
        ShowTexts();
    }

    protected override void Deactivated()
    {
        foreach (var card in potionCardsContent.Children.ToArray())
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

    static void ActionPlay() => MainUIController.Instance?.CheckAndStartBattle();
}

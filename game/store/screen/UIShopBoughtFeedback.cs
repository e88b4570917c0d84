namespace Skirmora.UI.Shop;

/// <summary>Shows what the player has bought.</summary>
public sealed class UIShopBoughtFeedback : UIFeedbackPanelBase
{
    const int Icons = 5;

    readonly Image picture = new() { Size = new(210, 210) };
    Question? window;
    IABItem? iabItem;

    protected override Element ComposeWindow()
    {
        window = new("Panel.ShopBought", picture);
        window.Offer("green", "Button.Continue", ActionClose);
        return window;
    }

    /// <param name="param">The item.</param>
    public override bool InitScreen(object? param, object? param2)
    {
        iabItem = param as IABItem;
        return iabItem != null;
    }

    protected override void Activated()
    {
        base.Activated();
        if (iabItem is not { } item)
            return;
        picture.Picture = Pictures.Find(item.ShopIcon);
        window!.Text.Text = Texts.Get("Panel.ShopBought.Text", StoreTexts.TitleOf(item));
        if (item.Contents.Gold > 0)
            UIPathTween.Throw(picture, RewardType.Gold, Icons);
        if (item.Contents.Rubies > 0)
            UIPathTween.Throw(picture, RewardType.Rubies, Icons);
    }

    /// <summary>If the player bought a hero on the heroes' screen, plays his unlock animation.</summary>
    public override void ActionClose()
    {
        base.ActionClose();
        if (iabItem is { Contents.HeroIds: [var hero, ..] } && MainUIController.Instance is { CurrentGameScreen: GameScreen.Hero })
            GuiHeroMenu.Instance?.PlayHeroUnlockAnimation(hero);
        iabItem = null;
    }
}

namespace Skirmora.UI;

/// <summary>Shows the player's gold, rubies and globes in the upper right corner, on all menu screens where they can be gained or spent.</summary>
public sealed class UiCurrencyBar : Widget
{
    /// <summary>The height that the bar takes up at the top of a screen.</summary>
    public const float Height = 88;

    static readonly GameScreen[] ScreensWithPurses =
    [
        GameScreen.MainScreen, GameScreen.Stats, GameScreen.Upgrades, GameScreen.Shop, GameScreen.Potions, GameScreen.Hero,
        GameScreen.TreasureChamber, GameScreen.SkillCardMenu, GameScreen.Forge, GameScreen.Offerwall, GameScreen.LeagueInvite,
    ];

    readonly Grid purses = new() { Stretch = Vector2.One, Align = Spot.TopRight, Spacing = new(34, 0), IsActiveSelf = false };

    readonly TriggerTopBarPotionAnimation newPotions = new() { Element = { Anchor = Spot.Left, Pivot = Spot.Middle, Place = new(-38, 0) } };

    protected override Element Compose()
    {
        Add(new UIGold(), UIInOutTween.ParentType.TopBarGoldElement, TweenTargetType.Gold);
        var rubies = new UIRubies();
        Add(rubies, UIInOutTween.ParentType.TopBarRubyElement, TweenTargetType.Rubies);
        rubies.Icon.Components.Add(new TriggerTopBarRubiesAnimation());
        Add(new UIGlobes(), UIInOutTween.ParentType.TopBarNationElement, TweenTargetType.Mana);
        return new("purses") { Anchor = Spot.TopRight, Place = new(-34, -14), Size = new(760, 60), Children = { purses, newPotions } };
    }

    void Add(UICurrency purse, UIInOutTween.ParentType place, TweenTargetType target)
    {
        purse.Element.Components.Add(new UIInOutTween(place, hiddenBy: new(0, 2 * Height)));
        purse.Icon.Components.Add(new UiTweenTarget(target));
        purses.Children.Add(purse);
    }

    protected override void Activated()
    {
        Hear(MainUIController.OnGameScreenChanged, HandleOnGameScreenChanged);
        Hear(UIPathTween.OnPathTweenCompleted, HandleOnPathTweenCompleted);
        HandleOnGameScreenChanged(MainUIController.Instance?.CurrentGameScreen ?? GameScreen.MainScreen);
    }

    void HandleOnGameScreenChanged(GameScreen screen) => purses.IsActiveSelf = newPotions.IsShown = ScreensWithPurses.Contains(screen);

    /// <summary>Called when a reward has landed.</summary>
    void HandleOnPathTweenCompleted(RewardType type)
    {
        foreach (var child in purses.Children)
            if (child.Get<UICurrency>() is { } purse && purse.CurrencyType == type)
            {
                purse.Icon.StopTweens();
                purse.Icon.LocalScale = Vector3.One;
                purse.Icon.PunchScale(0.3f, 0.25f, vibrato: 8);
            }
    }
}

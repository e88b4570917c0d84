namespace Skirmora.UI;

/// <summary>Shows a newcomer the purses at the upper edge, and the size of the army.</summary>
public sealed class TutorialBarTop : TutorialLayer
{
    const float Height = -24;

    readonly Element tutorialContent = new("content") { Stretch = Vector2.One };
    readonly Element tutorialLegions = new("legions") { Anchor = Spot.TopLeft, Place = new(130, Height - 40) };
    readonly Purse currencyDisplayRubys = Display(RewardType.Rubies, -160), currencyDisplayGold = Display(RewardType.Gold, -420);
    readonly RoundButton closeButton = new("red", "mark/close") { Anchor = Spot.TopRight, Place = new(-40, Height) };

    static Purse Display(RewardType currency, float x) =>
        new(SpritePool.Instance.GetCurrencySprite(currency)) { Anchor = Spot.TopRight, Place = new(x, Height) };

    protected override IEnumerable<Element> Parts
    {
        get
        {
            tutorialLegions.Children.Add(new GUILegionInfo());
            foreach (var part in (Element[])[tutorialLegions, currencyDisplayRubys, currencyDisplayGold])
                tutorialContent.Children.Add(part);
            return [tutorialContent, closeButton];
        }
    }

    protected override void Activated()
    {
        base.Activated();
        Hear(GuiForgeMenu.OnSelectUpgrade, HandleOnSelectUpgrade);
        Hear(UpgradeController.OnUpgradeStarted, (_, _) => currencyDisplayGold.IsActiveSelf = false);
        Hear(UpgradeController.OnUpgradeFinished, (_, _) => Show(false, currencyDisplayRubys, currencyDisplayGold, tutorialContent));
        closeButton.OnClick = ActionOnClose;
        Show(false, closeButton, tutorialContent, tutorialLegions, currencyDisplayRubys);
        currencyDisplayGold.Amount.Text = Phrase.Of($"{CurrencyGold.Gold}");
    }

    void HandleOnSelectUpgrade(Upgrade upgrade)
    {
        if (!TutorialController.IsInTutorial)
            return;
        tutorialContent.IsActiveSelf = true;
        currencyDisplayRubys.IsActiveSelf |= upgrade.GetState() == UpgradeState.Open;
        currencyDisplayRubys.Amount.Text = Phrase.Of($"{CurrencyRuby.Rubies}");
    }

    protected override void HandleOnTutorialDialogClosed(int dialogIndex)
    {
        Show(false, currencyDisplayRubys, currencyDisplayGold);
        Show(dialogIndex == TutorialController.LastDialog, tutorialContent, tutorialLegions);
    }

    public void ActionOnClose()
    {
        closeButton.IsActiveSelf = false;
        MainUIController.Instance?.OpenScreen(GameScreen.MainScreen);
    }
}

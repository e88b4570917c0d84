namespace Skirmora.UI;

/// <summary>Shows players who are new to the forge what it costs to finish an upgrade immediately.</summary>
public sealed class TutorialForge : TutorialLayer
{
    const int FirstUpgrade = 1100;

    /// <summary>Shows the price in rubies for finishing the upgrade immediately.</summary>
    readonly Purse buttonSkip = new(SpritePool.Instance.GetCurrencySprite(RewardType.Rubies)) { Anchor = Spot.BottomRight, Place = new(-70, 190) };
    readonly Element buttonSkill = Hand(Spot.Left, new(260, 0));

    protected override IEnumerable<Element> Parts => [buttonSkip, buttonSkill];

    protected override void Activated()
    {
        base.Activated();
        Hear(UpgradeController.OnUpgradeFinished, HandleOnUpgradeFinished);
        Hear(GuiForgeMenu.OnSelectUpgrade, HandleOnSelectUpgrade);
        Show(false, buttonSkip, buttonSkill);
        Background.IsActiveSelf = IsFirstVisit;
    }

    void HandleOnUpgradeFinished(int id, int level) => buttonSkip.IsActiveSelf &= id != FirstUpgrade;

    void HandleOnSelectUpgrade(Upgrade upgrade)
    {
        if (!IsFirstVisit)
            return;
        buttonSkill.IsActiveSelf = false;
        buttonSkip.IsActiveSelf = true;
        buttonSkip.Amount.Text = Phrase.Of($"{upgrade.GetUpgradeSkipPrice()}");
    }

    protected override void HandleOnTutorialDialogClosed(int dialogIndex) => Show(false, buttonSkip, buttonSkill);
}

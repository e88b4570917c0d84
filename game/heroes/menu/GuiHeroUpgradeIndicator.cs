namespace Skirmora.UI;

/// <summary>The badge on the button for the heroes. It shows that one of them is training, or that the leader has new skills.</summary>
public sealed class GuiHeroUpgradeIndicator : GuiUpgradeIndicator
{
    protected override void Activated()
    {
        Hear(HeroSkillController.OnHeroSkillUpgradeStarted, CheckIndicatorVisibility);
        Hear(HeroSkillController.OnHeroSkillUpgradeFinished, CheckIndicatorVisibility);
        Hear(SaveController.OnSaveGameLoaded, CheckIndicatorVisibility);
        Hear(GuiHeroMenu.OnSelectHeroSkill, CheckIndicatorVisibility);
        Hear(HeroSkill.OnHeroSkillUnlocked, CheckIndicatorVisibility);
        Hear(Nation.OnCurrentHeroChanged, CheckIndicatorVisibility);
        CheckIndicatorVisibility();
    }

    void CheckIndicatorVisibility()
    {
        if (HeroSkillController.Instance is not { } heroes)
            return;
        if (heroes.IsUpgradingSkill())
            EnableOnUpgradeIndicator();
        else if (HeroSkillController.AreAllUnlockedHeroSkillsSeen())
            DisableIndicators();
        else
            EnableNewUpgradeIndicator();
    }
}

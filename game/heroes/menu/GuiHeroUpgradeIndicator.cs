namespace Skirmora.UI;

/// <summary>The badge on the button for the heroes. It shows that one of them is training, or that the leader has new skills.</summary>
public sealed class GuiHeroUpgradeIndicator : GuiUpgradeIndicator
{
    protected override void Activated()
    {
        Hear(HeroSkillController.OnHeroSkillUpgradeStarted, (_, _) => CheckIndicatorVisibility());
        Hear(HeroSkillController.OnHeroSkillUpgradeFinished, (_, _) => CheckIndicatorVisibility());
        Hear(SaveController.OnSaveGameLoaded, _ => CheckIndicatorVisibility());
        Hear(GuiHeroMenu.OnSelectHeroSkill, _ => CheckIndicatorVisibility());
        Hear(HeroSkill.OnHeroSkillUnlocked, _ => CheckIndicatorVisibility());
        Hear(Nation.OnCurrentHeroChanged, _ => CheckIndicatorVisibility());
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

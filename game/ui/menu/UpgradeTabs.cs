namespace Skirmora.UI;

/// <summary>The tabs of the upgrade screen, from the left. Each also has a value of <see cref="GameScreen"/>, by which it can be opened.</summary>
public static class UpgradeTabs
{
    public static readonly (GameScreen Screen, TabType Tab, string Icon, string Title, Func<Element> MakePage)[] All =
    [
        (GameScreen.TreasureChamber, TabType.Treasure, Signs.Chest, "Treasures.Title", () => new UiTreasureRoom()),
        (GameScreen.SkillCardMenu, TabType.SkillCard, Signs.Cards, "CardMenu.Title", () => new UISkillCardMenu()),
        (GameScreen.Hero, TabType.Hero, Signs.Heroes, "Heroes.Title", () => new GuiHeroMenu()),
        (GameScreen.Potions, TabType.Potion, Signs.Potion, "PotionMenu.Title", () => new UIPotionCardMenu()),
    ];

    /// <summary>The badge with the number of new items on a tab; null for tabs without one.</summary>
    public static UIButtonIndicator? MakeBadge(TabType tab) => tab switch
    {
        TabType.Treasure => new UIButtonIndicatorTreasure(),
        TabType.SkillCard => new UIButtonIndicatorSkills(),
        TabType.Potion => new UIButtonIndicatorPotions(),
        _ => null,
    };

    /// <summary>Whether there is a tab for this value.</summary>
    public static bool Have(GameScreen screen)
    {
        foreach (var tab in All)
            if (tab.Screen == screen)
                return true;
        return false;
    }
}

/*
 * Registers the forge screen in many states, the offer to keep rented upgrades, and the windows
 * for a new level. For a forge scene, the cue in Add resets level, upgrades and gold, lets the
 * scene's action buy or rent, sets the rubies to show, and finally selects an upgrade. This works
 * on the game's shared state, so a scene has to begin by resetting what it depends on.
 */
namespace Skirmora;

/// <summary>The forge with upgrades in every state, and its windows.</summary>
static class ForgeGallery
{
    const int Axes = 1000, Shields = 1001, Goat = 1002, Bows = 1100, Ballista = 1102, Catapult = 1105;

    /// <summary>
    /// Looks up the instance on each use, so registering the scenes doesn't need a controller yet.
    /// </summary>
    static UpgradeController Forge => UpgradeController.Instance!;

    public static void Fill()
    {
        Add("Forge", level: 1, rubies: 0, Bows, () => { });
        Add("Forge: too dear", level: 12, rubies: 0, Ballista, () => Buy(Bows, 1, with: RewardType.Rubies), gold: 50);
        Add("Forge: locked", level: 5, rubies: 0, Catapult, () => { });
        Add("Forge: another first", level: 9, rubies: 0, Goat, () => { });
        Add("Forge: last level", level: 9, rubies: 500, Axes, () => Buy(Axes, 2, with: RewardType.Rubies));
        Add("Forge: under way", level: 9, rubies: 500, Axes, () => Buy(Axes, 1, with: RewardType.Gold));
        Add("Forge: smith is busy", level: 9, rubies: 500, Shields, () => Buy(Bows, 1, with: RewardType.Gold));
        Add("Forge: for one battle", level: 9, rubies: 500, Axes, () =>
        {
            Buy(Axes, 2, with: RewardType.Rubies);
            Rent(Axes);
        });
        Add("Forge: owned", level: 40, rubies: 9999, Goat, () =>
        {
            // Buys by the last two digits of the ID: 1000 and 1102 end in less than 3 and get
            // three levels, while 1105 gets one.
            foreach (var upgrade in Forge.GetArmyUpgrades())
                Buy(upgrade.ID, upgrade.ID % 100 < 3 ? 3 : 1, with: RewardType.Rubies);
        });
        // The delay moves the purchase past the end of the cue. By then the menu shows the chosen
        // upgrade, and the price is paid from the rubies passed here, not from those lent for the
        // preparation.
        Add("Forge: bought", level: 30, rubies: 9999, Axes, () => Forge.After(1.5f, () => Buy(Axes, 1, with: RewardType.Rubies)));
        Add("Forge: after a battle", level: 12, rubies: 500, Axes, () => GuiForgeMenu.Instance!.InitScreen(true, null));
        AddOffer("Forge: keep it?", Bows);
        AddOffer("Forge: keep them?", Bows, Axes, Shields, Goat, Ballista, Catapult);
        foreach (var level in (int[])[4, 7, 10])
            FeedbackGallery.Add($"New level: {level}", panels =>
            {
                Level.ResetLevel();
                Level.PlayerLevel = level;
                panels.Find<UILevelUpNation>().Open(isHonour: false);
            });
        FeedbackGallery.Add("New level: past the last", panels =>
        {
            Level.ResetLevel();
            // Adds just the experience for the next level each time, until the first prestige
            // level is reached. The reset above makes sure that the loop starts from below it.
            while (Level.PrestigeLevel == 0)
                Level.AddXp(Level.GetXpAmountForLevelUp());
            panels.Find<UILevelUpNation>().Open(isHonour: true);
        });
    }

    static void Add(string name, int level, int rubies, int chosen, Action prepare, int gold = 5000) => ScreenGallery.Add(name, () =>
    {
        var cue = new Cue(ScreenGallery.SecondsUntilLoaded, () =>
        {
            BeginAnew(level);
            CurrencyGold.AddGold(gold);
            // Lends plenty of rubies for the preparation. They are reset afterwards, so the scene
            // shows exactly the amount passed in, whatever the purchases cost: 500 for "Forge:
            // last level", even after two levels.
            CurrencyRuby.AddRubies(9999);
            prepare();
            CurrencyRuby.ResetRubies();
            CurrencyRuby.AddRubies(rubies);
            GuiForgeMenu.Instance!.SelectUpgrade(Forge.GetUpgradeByID(chosen)!);
        });
        return new Canvas { Order = 10, Children = { new GuiForgeMenu(), new UiCurrencyBar() }, Components = { cue } };
    });

    static void AddOffer(string name, params int[] rented) => FeedbackGallery.Add(name, panels =>
    {
        BeginAnew(level: 30);
        foreach (var upgrade in rented)
            Rent(upgrade);
        // Rentals must exist before they can end, and must have ended before the offer opens. The
        // battle counts as won.
        Forge.EndRentals(hasWon: true);
        panels.OpenFeedbackScreen(FeedbackScreen.ForgeOfferRentedSkills);
    });

    /// <summary>Sets the player's level, and removes all upgrades and gold.</summary>
    static void BeginAnew(int level)
    {
        // Leaves the rubies alone, so a caller that needs a certain amount has to set it.
        Level.PlayerLevel = level;
        Forge.ResetAllUpgrades();
        CurrencyGold.ResetGold();
    }

    /// <summary>
    /// Gold starts an upgrade and leaves it under way, while rubies skip the wait. It acts once per
    /// level, and not at all for 0 levels.
    /// </summary>
    static void Buy(int id, int levels, RewardType with)
    {
        for (; levels > 0; levels--)
            if (with == RewardType.Gold)
                Forge.StartUpgrade(id);
            else
                Forge.SkipUpgrade(id);
    }

    /// <summary>Gives the player all levels of an upgrade for one battle.</summary>
    static void Rent(int id)
    {
        var upgrade = Forge.GetUpgradeByID(id)!;
        // Finishes level after level until the state says rented, so an upgrade that is already
        // rented is left as it is. The event is raised once, after the last level.
        while (upgrade.UpgradeState != UpgradeState.Rented)
            upgrade.FinishUpgrade(isPermanent: false);
        ArmyUpgrade.OnArmyUpgradeValueChanged.Raise(upgrade);
    }
}

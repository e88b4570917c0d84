namespace Skirmora.UI;

/// <summary>The forge's screen, with three trees of upgrades and the details of the selected one.</summary>
public sealed class GuiForgeMenu : Widget, IScreen
{
    static readonly ArmyUpgradeCategory[] Categories = [ArmyUpgradeCategory.Combat, ArmyUpgradeCategory.ArmySkill, ArmyUpgradeCategory.Special];

    readonly SkillTree[] trees = [.. Categories.Select(category => new SkillTree(category))];
    readonly ContinueButton buttonContinue = new();

    /// <summary>Raised with the upgrade that the player selects.</summary>
    public static Signal<Upgrade> OnSelectUpgrade { get; } = new();
    public static Signal OnForgeMenuOpened { get; } = new();

    public static GuiForgeMenu? Instance { get => field.OrNone(); private set; }

    /// <summary>The buttons for all upgrades.</summary>
    public IEnumerable<GuiUpgradeSelector> AllUpgrades => trees.SelectMany(tree => tree.Selectors);

    [Unused] public ArmyUpgrade? SelectedUpgrade { get; private set; }

    /// <summary>Whether the player has come from a battle and wants to continue to the next one.</summary>
    public bool IsResultFlow { get; private set; }

    protected override Element Compose()
    {
        var row = new Grid { Align = Spot.Left, Size = new(820, GuiUpgradeDetails.Height), Spacing = new(14, 0) };
        foreach (var tree in trees)
            row.Children.Add(tree);
        buttonContinue.OnClick = ActionContinue;
        var page = new Element("forge") { Stretch = Vector2.One, Children = { new Parts(row, new GuiUpgradeDetails()), new SkillPathAnimation() } };
        var corner = new Grid
        {
            Anchor = Spot.TopLeft,
            Align = Spot.TopLeft,
            Place = new(34, -10),
            Spacing = new(20, 0),
            Children = { buttonContinue, new GuiBuffSummary() },
        };
        return new("Forge") { Stretch = Vector2.One, Children = { new SmithyWall(), new ScreenFrame("Forge.Title", page), corner } };
    }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        AudioLocator.GetAudio().PlaySound(SoundId.UIBlacksmith);
        Hear(SaveController.OnSaveGameLoaded, Open);
        // Repeat the offer to buy back upgrades, for players who left it to buy rubies. Wait a frame, in case something else opens immediately.
        Hear(UIFeedbackController.OnFeedbackScreenClosed, () => After(0, OfferWhatHasRunOut));
        Hear(UpgradeController.OnUpgradeStarted, (_, _) => AudioLocator.GetAudio().PlaySound(SoundId.AnvilTap));
        Hear(UpgradeController.OnUpgradeFinished, (_, _) => AudioLocator.GetAudio().PlaySound(SoundId.UpgradeFinished));
    }

    /// <summary>Selects the first upgrade. In <see cref="Activated"/>, the other parts of the screen wouldn't be listening yet.</summary>
    protected override void Started() => Open();

    void Open()
    {
        if (ChooseFirst() is { } upgrade)
            SelectUpgrade(upgrade);
        OnForgeMenuOpened.Raise();
    }

    /// <summary>Chooses the upgrade that the smith is working on, otherwise the cheapest one for sale.</summary>
    static ArmyUpgrade? ChooseFirst()
    {
        if (UpgradeController.Instance is not { } forge)
            return null;
        var upgrades = forge.GetArmyUpgrades();
        return forge.CurrentUpgrade
            ?? upgrades.Where(upgrade => forge.GetOffer(upgrade).Gold != null).MinBy(upgrade => upgrade.GetUpgradePrice())
            ?? upgrades.FirstOrDefault();
    }

    /// <param name="parameter">Whether the player has come from a battle.</param>
    public void InitScreen(object? parameter, object? parameter2)
    {
        IsResultFlow = parameter is true;
        buttonContinue.IsActiveSelf = IsResultFlow;
        OfferWhatHasRunOut();
    }

    /// <summary>Offers to sell back the upgrades that expired after the last battle, unless the player has already bought or declined them.</summary>
    static void OfferWhatHasRunOut()
    {
        if (UpgradeController.Instance is { IsBuyBackOffered: true } && MainUIController.Instance is { CurrentGameScreen: GameScreen.Forge }
            && UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: false } panels)
            panels.OpenFeedbackScreen(FeedbackScreen.ForgeOfferRentedSkills);
    }

    /// <summary>Continues to the next battle, or first to the heroes if they are unlocked.</summary>
    static void ActionContinue()
    {
        if (HeroSkillController.IsHeroLogicUnlocked())
            GUIController.Instance?.ActionForwardToHeroScreen();
        else
            MainUIController.Instance?.CheckAndStartBattle();
    }

    public void SelectUpgrade(ArmyUpgrade upgrade)
    {
        SelectedUpgrade = upgrade;
        upgrade.IsNew = false;
        OnSelectUpgrade.Raise(upgrade);
    }
}

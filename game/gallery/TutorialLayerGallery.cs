namespace Skirmora;

/// <summary>The tutorial's layers that explain the menu's screens, shown on an empty screen.</summary>
static class TutorialLayerGallery
{
    const int MenuStep = 3;

    public static void Fill()
    {
        Add("background", static () => new FadeInOutBackground(), static () => { });
        Add("lobby", static () => new TutorialLobby(), static () => CharacterDialog.OnTutorialDialogClosed.Raise(TutorialController.LastDialog));
        Add("main screen", static () => new TutorialMainMenu(), static () => { });
        Add("heroes", BuildHeroes, static () => { });
        Add("forge", static () => new TutorialForge(), ChooseUpgrade);
        Add("top bar", static () => new TutorialBarTop(), ChooseUpgrade);
        Add("army", static () => new TutorialBarTop(), static () => CharacterDialog.OnTutorialDialogClosed.Raise(TutorialController.LastDialog));
    }

    static void Add(string name, Func<Widget> build, Action prepare) => ScreenGallery.Add($"Tutorial layer: {name}", () =>
    {
        var layer = build();
        layer.IsShown = false;
        var cue = new Cue(ScreenGallery.SecondsUntilLoaded, () =>
        {
            TutorialController.Instance!.CurrentTutorialStep = MenuStep;
            layer.IsShown = true;
            prepare();
        });
        return new Canvas { Order = 10, Children = { layer }, Components = { cue } };
    });

    static void ChooseUpgrade() =>
        GuiForgeMenu.OnSelectUpgrade.Raise(UpgradeController.Instance!.GetArmyUpgrades().First(static upgrade => upgrade.GetState() == UpgradeState.Open));

    /// <summary>Builds the layer about heroes, with one hero at a time as in the real menu.</summary>
    static TutorialHero BuildHeroes()
    {
        string[] heroes = ["nurgrim", "mjolnar", "bjoern", "voodoo", "teleporter", "terror-goat"];
        var (layer, figure, shown) = (new TutorialHero(), new BigFigure { Place = new(0, -200) }, 0);
        figure.ShowHero(heroes[shown]);
        layer.Element.Children.Add(figure);
        layer.Hear(TutorialHero.OnTuturialPreviousHeroSelected, () => figure.ShowHero(heroes[shown = (shown + heroes.Length - 1) % heroes.Length]));
        layer.Hear(TutorialHero.OnTuturialHeroAnimationFinished, () => figure.PunchScale(0.2f, 0.5f));
        return layer;
    }
}

namespace Skirmora;

/// <summary>The tutorial, from the beginning or from a certain dialog.</summary>
static class TutorialGallery
{
    static readonly int[] Dialogs = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 23, 24, 25, 30, 300, 301, 302, 303, 304, 31];

    public static void Fill()
    {
        Scenes.Register("First battle", () => [.. Opening.Build(), new("start") { Components = { new Start(null) } }]);
        TutorialLayerGallery.Fill();
        foreach (var dialog in (int[])[40, 43, 44])
            AddHero($"First hero: after {dialog}", new(dialog, reads: true));
        foreach (var dialog in Dialogs)
        {
            Scenes.Register($"First battle: {dialog}", () => [.. Opening.Build(), new("start") { Components = { new Start(new(dialog)) } }]);
            Scenes.Register($"First battle: after {dialog}", () => [.. Opening.Build(), new("start") { Components = { new Start(new(dialog, reads: true)) } }]);
        }
    }

    static void AddHero(string name, Newcomer newcomer) =>
        Scenes.Register(name, () => [.. Opening.Build(), new("start") { Components = { new StartAtHeroes(newcomer) } }]);

    /// <summary>Starts the tutorial as on the first start of the program.</summary>
    sealed class Start(Newcomer? newcomer) : Component
    {
        protected override void Started()
        {
            Settings.SetInt(TutorialController.StepKey, 0);
            // Whoever has a quest has finished the tutorial.
            Settings.Delete("MissionData");
            TutorialController.Instance?.CurrentTutorialStep = 0;
            FirstScene.AddScreens();
            if (newcomer != null)
                Scenes.Lasting.Add(new SceneObject("newcomer") { Components = { newcomer } });
        }
    }

    /// <summary>Starts the tutorial about heroes: the player has just reached level 10, and enters the treasure room.</summary>
    sealed class StartAtHeroes(Newcomer newcomer) : Component
    {
        protected override void Started()
        {
            Settings.SetInt("HasPlayedHeroTutorial", 0);
            Level.PlayerLevel = 10;
            FirstScene.AddScreens();
            Scenes.Lasting.Add(new SceneObject("newcomer") { Components = { newcomer } });
            After(6, static () => MainUIController.Instance?.OpenScreen(GameScreen.Upgrades, GameScreen.TreasureChamber));
        }
    }
}

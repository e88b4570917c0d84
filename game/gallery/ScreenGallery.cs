using PlayScene = Skirmora.NetworkController.PlayScene;

namespace Skirmora;

/// <summary>The screens of the game, each before the island as a player would see it.</summary>
static class ScreenGallery
{
    /// <summary>By then the player's state is loaded.</summary>
    const float SecondsUntilLoaded = 1;

    public static void Fill()
    {
        Add("Main screen", BuildMainScreen);
        foreach (var map in (PlayScene[])[PlayScene.Level_02_MagicForest, PlayScene.Level_03_ThunderIsland])
            Add($"Main screen: {map}", () =>
            {
                NetworkController.Instance!.CurrentPlayScene = map;
                return BuildMainScreen();
            });
        AddCover("Match start", logo => logo.StartShowGameStart());
        AddCover("Match countdown", logo => logo.Element.Get<Animator>()!.Trigger("StartCountdown"));
        AddCover("Round end", logo =>
        {
            logo.BattleRoundFinishedTitleText.Text = Texts.Get("Panel.Match.End");
            logo.RoundFinishedTitleText.Text = $"{Texts.Get("Panel.Match.Reached", 2000)} {Texts.Get("Panel.Match.Winner")}";
            logo.RoundFinishedWinnerText.Text = "RAGNHILD";
            logo.Element.Get<Animator>()!.Trigger("StartEndLoading");
        });
        Add("Settings", () => new Canvas { Order = 10, Children = { new UISettingsScreen() } });
        AddPanel("Player name", FeedbackScreen.PlayerName);
        AddPanel("Exit game", FeedbackScreen.ExitGame);
        AddPanel("Leave battle", FeedbackScreen.ExitLiveGame);
        AddPanel("Connection lost", FeedbackScreen.ConnectionLost);
        AddHint("Hint: strength", Enums.HintType.Attack);
        AddHint("Hint: soldiers", Enums.HintType.Energy);
        AddResult("Match result", new("Result.Won", "RAGNHILD", Place: 1, Points: 2140, Gold: 1105, Xp: 404));
        AddResult("Match lost", new("Result.Title", "RAGNHILD", Place: 6, Points: 7, Gold: 4, Xp: 116));
    }

    static Canvas BuildMainScreen() => new() { Order = 10, Children = { new UIMainScreen() } };

    static void AddResult(string name, MatchOutcome outcome) => Add(name, () =>
    {
        var panel = new MatchResultPanel(() => { });
        panel.Begin(playerLevel: 4, share: 0.3f);
        var cue = new Cue(SecondsUntilLoaded, () => panel.Present(outcome, playerLevel: 5, share: 0.4f));
        return new Canvas { Children = { panel }, Components = { cue } };
    });

    static void Add(string name, Func<SceneObject> build) => Scenes.Register(name, () => [.. Opening.Build(), build()]);

    static void AddCover(string name, Action<LogoAnimationCanvas> begin) => Add(name, () =>
    {
        var cover = new LogoAnimationCanvas();
        cover.Element.Components.Add(new Cue(SecondsUntilLoaded, () => begin(cover)));
        return cover;
    });

    static void AddHint(string name, Enums.HintType hint) => Add(name, () =>
    {
        var panel = new GUIHintPanel { IsShown = false };
        var cue = new Cue(SecondsUntilLoaded, () =>
        {
            TutorialController.Instance!.CurrentHint = hint;
            panel.IsShown = true;
        });
        return new Canvas { Children = { panel }, Components = { cue } };
    });

    static void AddPanel(string name, FeedbackScreen screen) => Add(name, () =>
    {
        var panels = new UIFeedbackController();
        panels.Element.Components.Add(new Cue(SecondsUntilLoaded, () => panels.OpenFeedbackScreen(screen)));
        return panels;
    });
}

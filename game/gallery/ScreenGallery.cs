using PlayScene = Skirmora.NetworkController.PlayScene;

namespace Skirmora;

/// <summary>The screens of the game, each before the island as a player would see it.</summary>
static class ScreenGallery
{
    /// <summary>By then the player's state is loaded.</summary>
    public const float SecondsUntilLoaded = 1;

    public static void Fill()
    {
        Add("Main screen", BuildMainScreen);
        foreach (var map in (PlayScene[])[PlayScene.Level_02_MagicForest, PlayScene.Level_03_ThunderIsland])
            Add($"Main screen: {map}", () =>
            {
                NetworkController.Instance!.CurrentPlayScene = map;
                return BuildMainScreen();
            });
        foreach (var hero in Enum.GetValues<Hero.HeroIds>().Where(hero => hero != Hero.HeroIds.None))
            Add($"Main screen: {hero}", () => BuildMainScreen(hero));
        AddCover("Match start", logo =>
        {
            ReachGoal();
            MissionController.Instance!.CheckFinishMission();
            logo.StartShowGameStart();
        });
        AddCover("Match countdown", logo => logo.Element.Get<Animator>()!.Trigger("StartCountdown"));
        AddCover("Round end", logo =>
        {
            logo.BattleRoundFinishedTitleText.Text = Texts.Get("Panel.Match.End");
            logo.RoundFinishedTitleText.Text = $"{Texts.Get("Panel.Match.Reached", 2000)} {Texts.Get("Panel.Match.Winner")}";
            logo.RoundFinishedWinnerText.Text = "RAGNHILD";
            logo.Element.Get<Animator>()!.Trigger("StartEndLoading");
        });
        FeedbackGallery.Fill();
        DialogGallery.Fill();
        HeroGallery.Fill();
        Add("Settings", () => new Canvas { Order = 10, Children = { new UISettingsScreen() } });
        Add("Settings: links", () =>
        {
            var tuning = Balancing.Instance;
            tuning.UrlAboutUs = tuning.UrlTermsOfUse = tuning.UrlDataPrivacy = tuning.UrlHelpCenter = "https://example.org/";
            return new Canvas { Order = 10, Children = { new UISettingsScreen() } };
        });
        Add("Statistics", () =>
        {
            FightForLong();
            return new Canvas { Order = 10, Children = { new UIStatsMenu(), new UiCurrencyBar() } };
        });
        Add("Invitation", BuildInvitation);
        AddHint("Hint: strength", Enums.HintType.Attack);
        AddHint("Hint: soldiers", Enums.HintType.Energy);
        AddResult("Match result", new("Result.Won", "RAGNHILD", Place: 1, Points: 2140, Gold: 1105, Xp: 404, WinnersPoints: 2140));
        AddResult("Match result: chests and a goal", new("Result.Title", "RAGNHILD", Place: 2, Points: 1410, Gold: 640, Xp: 204, WinnersPoints: 2005, Chests: 2),
            ReachGoal);
        AddResult("Match lost", new("Result.Title", "RAGNHILD", Place: 6, Points: 7, Gold: 4, Xp: 116, WinnersPoints: 1504));
    }

    static Canvas BuildMainScreen() => new() { Order = 10, Children = { new UIMainScreen(), new UiCurrencyBar() } };

    /// <summary>Gives the player something to look back on.</summary>
    static void FightForLong() => PlayerStats.Instance!.LoadValues(new()
    {
        ["BattleCount"] = 120,
        ["EnemiesAnnihilated"] = 1460,
        ["OwnArmyAnnihilated"] = 397,
        ["TotalPlaytimeInSeconds"] = 90061,
        ["TotalDistanceWalked"] = 213400,
        ["TotalCollectedGold"] = 48230,
    });

    static Canvas BuildMainScreen(Hero.HeroIds hero)
    {
        var screen = BuildMainScreen();
        screen.Components.Add(new Cue(SecondsUntilLoaded, () => Lead(hero)));
        return screen;
    }

    /// <summary>Lets a hero lead the player's army.</summary>
    public static void Lead(Hero.HeroIds hero)
    {
        var nation = Player.Instance!.CurrentNation!;
        nation.SetCurrentHero(nation.GetHeroByID((int)hero));
    }

    static Canvas BuildInvitation()
    {
        var invitation = new GuiInvitation();
        var cue = new Cue(SecondsUntilLoaded, () => invitation.Show(new("", 3, 8, IsOpen: true, new Dictionary<string, Value>())));
        return new() { Order = 10, Children = { invitation }, Components = { cue } };
    }

    /// <summary>Whatever the goal is, the match has reached it.</summary>
    static void ReachGoal()
    {
        var quests = MissionController.Instance!;
        if (quests.GetCurrentMission() is { } goal)
            quests.CheckMission(goal.MissionType, goal.MissionTarget, goal.TargetValue);
    }

    /// <param name="prepare">What has happened in the match.</param>
    static void AddResult(string name, MatchOutcome outcome, Action? prepare = null) => Add(name, () =>
    {
        var panel = new MatchResultPanel(() => { });
        panel.Begin(playerLevel: 4, share: 0.3f);
        var cue = new Cue(SecondsUntilLoaded, () =>
        {
            prepare?.Invoke();
            panel.Present(outcome, playerLevel: 5, share: 0.4f);
        });
        return new Canvas { Children = { panel, new UiCurrencyBar() }, Components = { cue } };
    });

    public static void Add(string name, Func<SceneObject> build) => Scenes.Register(name, () => [.. Opening.Build(), build()]);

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
}

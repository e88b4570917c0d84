namespace Skirmora;

/// <summary>The screens of the game, each in front of the island as in the real menu.</summary>
static class ScreenGallery
{
    /// <summary>How long to wait until the player's state is loaded.</summary>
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
        Add("Main screen: a competition", BuildCompetition);
        AddCover("Match start", logo =>
        {
            ReachGoal();
            MissionController.Instance!.CheckFinishMission();
            logo.StartShowGameStart();
        });
        AddCover("Match countdown", logo => logo.Element.Get<Animator>()!.Trigger("StartCountdown"));
        FeedbackGallery.Fill();
        DialogGallery.Fill();
        ForgeGallery.Fill();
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
        Add("Potions", () => BuildPotions(gold: 2000, _ => { }));
        Add("Potions: one chosen", () => BuildPotions(gold: 2000, potions => UIPotionSkillCard.OnPotionCardSelected.Raise(potions.GetBuffByID(108)!)));
        Add("Potions: many kinds", () => BuildPotions(gold: 2000, static potions =>
        {
            foreach (var id in (int[])[101, 110, 114, 112, 111, 102, 113])
                potions.AddPotionToInventory(id, 1);
        }));
        Add("Potions: too dear", () => BuildPotions(gold: 110, _ => { }));
        Add("Invitation", BuildInvitation);
        AddHint("Hint: strength", Enums.HintType.Attack);
        AddHint("Hint: soldiers", Enums.HintType.Energy);
        FriendsGallery.Fill();
        LeagueGallery.Fill();
        TreasureGallery.Fill();
        ShopGallery.Fill();
        FilmGallery.Fill();
        OfferGallery.Fill();
        CardMenuGallery.Fill();
    }

    static Canvas BuildMainScreen() => new() { Order = 10, Children = { new UIMainScreen(), new UiCurrencyBar() } };

    /// <summary>Builds the main screen of a player who has marched far since a competition of distance began.</summary>
    static Canvas BuildCompetition()
    {
        var screen = new UIMainScreen { IsShown = false };
        var cue = new Cue(SecondsUntilLoaded, () =>
        {
            CompetitionController.Instance!.Announce(PlayerStatsType.TotalDistance, 500_000, days: 3);
            FightForLong();
            screen.IsShown = true;
        });
        return new() { Order = 10, Children = { screen, new UiCurrencyBar() }, Components = { cue } };
    }

    /// <summary>Gives the player the statistics of many battles.</summary>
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

    /// <summary>Makes a hero the leader of the player's army.</summary>
    public static void Lead(Hero.HeroIds hero)
    {
        var nation = Player.Instance!.CurrentNation!;
        nation.SetCurrentHero(nation.GetHeroByID((int)hero));
    }

    /// <summary>Builds the potion menu for a player who has some of the potions.</summary>
    static Canvas BuildPotions(int gold, Action<BuffController> change)
    {
        var screen = new ScreenFrame("Upgrades.Title", (new UITabButton(Signs.Potion, "PotionMenu.Title"), new UIPotionCardMenu()));
        var cue = new Cue(SecondsUntilLoaded, () =>
        {
            CurrencyGold.ResetGold();
            CurrencyGold.AddGold(gold);
            var potions = BuffController.Instance!;
            foreach (var id in (int[])[109, 8, 8, 107])
                potions.AddPotionToInventory(id, 1);
            change(potions);
        });
        return new() { Order = 10, Children = { screen, new UiCurrencyBar() }, Components = { cue } };
    }

    static Canvas BuildInvitation()
    {
        var (screen, invitation) = (new UIMainScreen(), new GuiInvitation());
        return new() { Order = 10, Children = { screen, new UiCurrencyBar(), invitation }, Components = { Invite(invitation, isOnTab: false) } };
    }

    /// <summary>Shows an invitation from the friend with the longest name.</summary>
    public static Cue Invite(GuiInvitation invitation, bool isOnTab) =>
        new(SecondsUntilLoaded, () => invitation.Show(new("", 3, 8, IsOpen: true, new Dictionary<string, Value>()), "WWWWWWWWWWWW", isOnTab));

    /// <summary>Completes the current quest.</summary>
    public static void ReachGoal()
    {
        var quests = MissionController.Instance!;
        if (quests.GetCurrentMission() is { } goal)
            quests.CheckMission(goal.MissionType, goal.MissionTarget, goal.TargetValue);
    }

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

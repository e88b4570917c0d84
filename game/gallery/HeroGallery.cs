/*
 * Fills the gallery with the heroes' page, the hero questions, the level-up window and the hero
 * statistics, put into chosen states. Fill hands over builders under a name; the menu and level-up
 * helpers set the player's level first, then create the widgets. Work on heroes and skills waits
 * in a Cue for ScreenGallery.SecondsUntilLoaded, because it goes through Player.Instance and
 * HeroSkillController.Instance. States are reached by calling the game's own methods, such as
 * BuyTraining or Summon, so they act on shared player data and not just on the page.
 */
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The heroes' page in all states.</summary>
static class HeroGallery
{
    /// <summary>
    /// The default level in Add. "Heroes: locked" passes 6 instead, and the level-up windows set
    /// their own level.
    /// </summary>
    const int LevelOfMost = 20;

    public static void Fill()
    {
        Add("Heroes", 0, menu => Lead(Hero.HeroIds.Vikings_Bjoern, stars: 2));
        Add("Heroes: nobody leads", 0, menu => { });
        Add("Heroes: not owned", 0, menu => menu.Show(Find(Hero.HeroIds.Vikings_TerrorGoat)));
        Add("Heroes: locked", 0, menu => { }, level: 6);
        Add("Heroes: leading", 0, menu =>
        {
            Lead(Hero.HeroIds.Vikings_Mjolnar, stars: 3);
            menu.Show(Find(Hero.HeroIds.Vikings_Mjolnar));
        });
        ScreenGallery.Add("Heroes: on to the next battle", () =>
        {
            Level.PlayerLevel = LevelOfMost;
            var screen = new UIUpgradeScreen();
            var cue = new Cue(ScreenGallery.SecondsUntilLoaded, () => screen.InitScreen(GameScreen.Hero, true));
            return new Canvas { Order = 10, Children = { screen, new UiCurrencyBar() }, Components = { cue } };
        });
        AddQuestion("Replace a hero", leader: Hero.HeroIds.Vikings_Teleporter, next: Hero.HeroIds.Vikings_Mjolnar);
        // Leader and newcomer are the same hero here. Since AddQuestion summons the leader with 3
        // stars and asks about 1, only the stars differ.
        AddQuestion("Replace a hero: fewer stars", leader: Hero.HeroIds.Vikings_Teleporter, next: Hero.HeroIds.Vikings_Teleporter);
        AddLevelUp("Level-up: hero learns", 14);
        AddLevelUp("Level-up: hero's gift", 15);
        ScreenGallery.Add("Statistics: heroes", () =>
        {
            var frame = new ScreenFrame("Stats.Title", (new UITabButton(Signs.Heroes, "Heroes.Title"), new UIStatsHeroUsage())) { IsShown = false };
            var cue = new Cue(ScreenGallery.SecondsUntilLoaded, () =>
            {
                // Loads the values before the frame is shown, so that the statistics never appear
                // without them.
                PlayerStats.Instance!.LoadValues(new()
                {
                    ["HeroUsageTimes"] = new JsonArray(HoursOf(Hero.HeroIds.Vikings_Bjoern, 5), HoursOf(Hero.HeroIds.Vikings_Teleporter, 2)),
                });
                frame.IsShown = true;
            });
            return new Canvas { Order = 10, Children = { frame, new UiCurrencyBar() }, Components = { cue } };
        });
        AddSkill("Heroes: skill for sale", 10011, (heroes, skill) => { });
        AddSkill("Heroes: skill under way", 10011, (heroes, skill) => heroes.BuyTraining(skill));
        // Trains a skill of a different hero, so the page shows 10012 while the training under way
        // belongs to 50011.
        AddSkill("Heroes: another skill under way", 10012, (heroes, skill) => heroes.BuyTraining(Find(Hero.HeroIds.Vikings_Teleporter).GetHeroSkillByID(50011)!));
        AddSkill("Heroes: skill trained", 10011, (heroes, skill) => heroes.RentHeroSkillUpgrade(skill));
        AddSkill("Heroes: skill bought", 10011, (heroes, skill) => heroes.InstantUpgradeSkill(skill.ID, skill.HeroID));
        AddSkill("Heroes: skill locked", 40013, (heroes, skill) => { });
        AddSkill("Heroes: skill too dear", 10011, (heroes, skill) =>
        {
            // Removes exactly the current balance, whatever it is, so nothing is left to pay for
            // the skill.
            CurrencyGold.RemoveGold(CurrencyGold.Gold, SinkType.None);
            CurrencyRuby.RemoveRubies(CurrencyRuby.Rubies, SinkType.None);
        });
    }

    /// <summary>
    /// Converts hours to the minutes that the statistics store: 5 hours become 300.
    /// </summary>
    static JsonObject HoursOf(Hero.HeroIds hero, int hours) => new() { ["HeroId"] = (int)hero, ["Minutes"] = 60 * hours };

    static void AddQuestion(string name, Hero.HeroIds leader, Hero.HeroIds next) => FeedbackGallery.Add(name, _ =>
    {
        Level.PlayerLevel = LevelOfMost;
        Lead(leader, stars: 3);
        UIReplaceHero.AskFor(Find(next), stars: 1, static () => { });
    });

    static void AddLevelUp(string name, int level) => ScreenGallery.Add(name, () =>
    {
        Level.PlayerLevel = level;
        var window = new UILevelUpHero { IsShown = false };
        return new Canvas
        {
            Order = 10,
            Children = { window },
            Components = { new Cue(ScreenGallery.SecondsUntilLoaded, () =>
            {
                // The window stays hidden until the hero and the skill of the new level are set,
                // because it takes no arguments of its own.
                var hero = Find(Hero.HeroIds.Vikings_Bjoern);
                (HeroSkillController.HeroOfNewLevel, HeroSkillController.SkillOfNewLevel) = (hero, hero.GetHeroSkillByLevel(level));
                window.IsShown = true;
            }) },
        };
    });

    /// <summary>
    /// Needs a loaded player, so call it from a cue or a similarly late callback, not while a scene
    /// is being built.
    /// </summary>
    static Hero Find(Hero.HeroIds hero) => Player.Instance!.GetNationHeroByID((int)hero)!;

    static void Lead(Hero.HeroIds hero, int stars) => Leadership.Summon(Find(hero), stars);

    static void AddSkill(string name, int skillId, Action<HeroSkillController, HeroSkill> prepare) => Add(name, 1, menu =>
    {
        // Finds the owner by the skill's id, so entries name only the skill. First throws if no
        // hero of the current nation has it.
        var hero = Player.Instance!.CurrentNation!.Heroes.Values.First(hero => hero.GetHeroSkillByID(skillId) != null);
        var skill = hero.GetHeroSkillByID(skillId)!;
        // Changes the skill's state before the menu shows the hero and selects the skill, so that
        // both steps already see the result.
        prepare(HeroSkillController.Instance!, skill);
        menu.Show(hero);
        menu.Select(skill);
    });

    static void Add(string name, int view, Action<GuiHeroMenu> prepare, int level = LevelOfMost) => ScreenGallery.Add(name, () =>
    {
        Level.PlayerLevel = level;
        var menu = new GuiHeroMenu();
        var frame = new ScreenFrame("Upgrades.Title", (new UITabButton(Signs.Heroes, "Heroes.Title") { TabType = TabType.Hero }, menu));
        var cue = new Cue(ScreenGallery.SecondsUntilLoaded, () =>
        {
            // Turns to the view first, so that whatever prepare shows or selects happens on that
            // view.
            menu.Turn(view);
            prepare(menu);
        });
        return new Canvas { Order = 10, Children = { frame, new UiCurrencyBar() }, Components = { cue } };
    });
}

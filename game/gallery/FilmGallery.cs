/*
 * Registers scenes around rewarded videos, daily gifts and hero offers. Whole screens are put on a
 * canvas with a cue of their own, while windows go through FeedbackGallery. Most actions first set
 * shared game data, such as the day of the last gift, and then open the window that depends on it.
 * Nothing here sets that data back afterwards.
 */
namespace Skirmora;

/// <summary>The videos that players watch for rewards, and the buttons that open them.</summary>
static class FilmGallery
{
    public static void Fill()
    {
        // Raises the event of an ended hero timer by hand, after the loading time, so the offer
        // appears without waiting for a real timer.
        ScreenGallery.Add("Main screen: a hero's offer", () => new Canvas
        {
            Order = 10,
            Children = { new UIMainScreen(), new UiCurrencyBar() },
            Components = { new Cue(ScreenGallery.SecondsUntilLoaded, () => HeroTimer.OnHeroTimerEnded.Raise((int)Hero.HeroIds.Vikings_Voodoo)) },
        });
        ScreenGallery.Add("Free rubies", () =>
        {
            // Hidden at first. The cue sets the address before it shows the panel, and starts the
            // action last, when the panel is visible.
            var tasks = new UIOfferwall { IsShown = false };
            var cue = new Cue(ScreenGallery.SecondsUntilLoaded, () =>
            {
                Balancing.Instance.UrlAboutUs = "https://example.org/";
                tasks.IsShown = true;
                PreOfferwallController.Instance!.StartAction(PreOfferwallType.ActivatePush);
            });
            return new Canvas { Order = 10, Children = { tasks, new UiCurrencyBar() }, Components = { cue } };
        });
        ScreenGallery.Add("Anvil", () =>
        {
            var anvil = new GuiVideoMiniGameMenu();
            var cue = new Cue(ScreenGallery.SecondsUntilLoaded, () =>
            {
                anvil.InitScreen(SkillCardController.Instance!.GetSkillDataById(1041), (20, false));
                // Taps by itself, at 0.5, 0.9, 1.3 seconds and so on after the cue. InitScreen has
                // to come first, as it gives the anvil its card.
                anvil.Every(0.4f, anvil.ActionOnReduceTapsToClose, firstAfter: 0.5f);
            });
            return new Canvas { Order = 10, Children = { anvil }, Components = { cue } };
        });
        FeedbackGallery.Add("Film: offered", panels => panels.Find<UIFilm>().Open(Film.All[0], Texts.Get("Film.Pays.AdChest"), ChestLooks.Of(ChestType.ChestVideo)[0]));
        FeedbackGallery.Add("Film: upgrade offered", _ =>
        {
            // The gold is added before the offer is made, so the offer meets a player who has
            // some.
            CurrencyGold.AddGold(5000);
            Rental.Offer(UpgradeController.Instance!.GetUpgradeByID(1100)!);
        });
        FeedbackGallery.Add("Film: upgrade ready", panels => panels.Find<UIRentalReady>().Open(Texts.Get("Film.ForOneBattle", Texts.Get("HeroSkill.10011")), Pictures.Find("icon/battle-axe")));
        // The earliest possible date makes the last chest long past, while the current time makes
        // it just received. The current time is read when the scenes are registered, not when the
        // window opens.
        foreach (var (name, last) in ((string, DateTime)[])[("Free chest", DateTime.MinValue), ("Free chest: later", Time.Utc)])
            FeedbackGallery.Add(name, panels =>
            {
                DailyRewardController.LastDailyRewardReceivedUtc = last;
                panels.OpenFeedbackScreen(FeedbackScreen.ChestPreview, Balancing.Instance.ChestVideo);
            });
        // Days are counted from 0 in the data and from 1 in the names: the value 6 is shown as
        // "Gift of day 7".
        foreach (var day in (int[])[0, 3, 6])
            FeedbackGallery.Add($"Gift of day {day + 1}", panels =>
            {
                PlayerOfferController.DailyRewardRewardedDay = day;
                DailyRewardController.LastDailyRewardReceivedUtc = DateTime.UnixEpoch;
                panels.OpenFeedbackScreen(FeedbackScreen.DailyReward);
            });
        FeedbackGallery.Add("Gift of day 7: known hero", panels =>
        {
            // Unlocked before the window opens, so the gift of the last day meets a player who
            // already has this hero.
            Player.Instance!.GetNationHeroByID((int)Hero.HeroIds.Vikings_Teleporter)!.UnlockHero(wasIAB: true);
            PlayerOfferController.DailyRewardRewardedDay = 6;
            DailyRewardController.LastDailyRewardReceivedUtc = DateTime.UnixEpoch;
            panels.OpenFeedbackScreen(FeedbackScreen.DailyReward);
        });
        FeedbackGallery.Add("Hero offer", panels =>
        {
            HeroTimer.OnHeroTimerEnded.Raise((int)Hero.HeroIds.Vikings_Voodoo);
            panels.OpenFeedbackScreen(FeedbackScreen.SpecialOfferAnnouncer, SpecialOfferController.ActiveSpecialOffer);
        });
        foreach (var film in Film.All)
            FeedbackGallery.Add(film.Key, panels =>
            {
                panels.Find<UIFilm>().Open(film, "", ChestLooks.Of(ChestType.ChestVideo)[0]);
                // Starts the film at once, as if the player had agreed to watch. The window must
                // have been opened with a film before.
                panels.Find<UIFilm>().ActionWatch();
            });
    }
}

namespace Skirmora.UI.Shop;

/// <summary>
/// A button on the main screen that advertises a hero on special offer or, if there is none, the free chest or the gifts for inviting friends.
/// </summary>
public sealed class UIMainMenuShop : Widget
{
    readonly Image picture = new() { Size = new(92, 92), Place = new(0, 4) };
    readonly Caption text = new("", 30) { Anchor = Spot.Bottom, Size = new(168, 42) };
    readonly Image news = new("badge/red") { Anchor = Spot.TopRight, Size = new(46, 46), Children = { new Caption("!", 32) { Size = new(40, 40) } } };

    protected override Element Compose()
    {
        var button = new Button("round/yellow") { Anchor = Spot.Top, Size = new(116, 116), OnClick = ActionOpen, Children = { picture, news } };
        return new("offer") { Size = new(170, 160), Children = { button, text } };
    }

    protected override void Activated()
    {
        Hear(TimeController.OnTickAction, Show);
        Hear(SpecialOfferController.OnSpecialOfferUpdated, Show);
        Hear(Texts.OnLanguageChanged, Show);
        Show();
    }

    /// <summary>
    /// Whether to advertise the gifts for inviting friends. Special offers and free chests come first, and the tuning file can switch this off.
    /// </summary>
    static bool CallsForFriends => !Balancing.Instance.ValidateOffers && SpecialOfferController.ActiveSpecialOffer == null
        && DailyRewardController.TimeTillNextDailyReward > TimeSpan.Zero && LeagueController.AreInvitesRewarded;

    void Show()
    {
        if (CallsForFriends)
        {
            (picture.Picture, news.IsActiveSelf, text.Text) = (Pictures.Find(Signs.Friends), false, Texts.Get("Friends.Invite"));
            return;
        }
        var offer = SpecialOfferController.ActiveSpecialOffer;
        var wait = offer?.TimeLeft ?? DailyRewardController.TimeTillNextDailyReward;
        picture.Picture = offer?.Item is { } hero ? Pictures.Find(hero.ShopIcon) : ChestLooks.Of(ChestType.ChestVideo)[0];
        news.IsActiveSelf = wait == TimeSpan.Zero;
        text.Text = wait == TimeSpan.Zero ? Texts.Get("Chest.Free") : Helpers.GetTimeStringFromTimeSpan(wait);
    }

    static void ActionOpen()
    {
        if (SpecialOfferController.IsSpecialOfferActive)
            SpecialOfferController.Show();
        else if (CallsForFriends)
            MainUIController.Instance?.OpenScreen(GameScreen.LeagueInvite);
        else
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.ChestPreview, Balancing.Instance.ChestVideo);
    }
}

using System.Text.Json.Nodes;

namespace Skirmora.Inapp_Billing;

/// <summary>Offers the player a hero whose time has just run out, for some rubies and some hours. There is one such offer at a time.</summary>
public sealed class SpecialOfferController : Component
{
    const string SaveKey = "SpecialOfferSave";

    /// <summary>Where the player may hear of it. After a battle other news come first.</summary>
    static readonly GameScreen[] Places = [GameScreen.MainScreen, GameScreen.Shop, GameScreen.Potions, GameScreen.Hero, GameScreen.SkillCardMenu];

    /// <summary>It stays until its end was told.</summary>
    static SpecialOffer? last;

    static SpecialOfferController() => App.OnRestart(() => (last, SpecialOfferAnnounced) = (null, false));

    /// <summary>Raised when an offer begins or ends, with the item that it is about.</summary>
    public static Signal<bool, string> OnSpecialOfferUpdated { get; } = new();

    /// <summary>None while there is none.</summary>
    public static SpecialOffer? ActiveSpecialOffer => last is { HasEnded: false } ? last : null;

    /// <summary>The end of an offer that begins now.</summary>
    static DateTime NextEnd => TimeController.GetServerOrLocalUtcTime().AddMinutes(Balancing.Instance.HeroOfferDurationInMinutes);

    public static bool IsSpecialOfferActive => ActiveSpecialOffer != null;

    /// <summary>The player has heard of the offer.</summary>
    public static bool SpecialOfferAnnounced { get; private set; }

    /// <summary>What an item costs while it is on offer; none when it isn't.</summary>
    public static Reward? GetPriceOf(IABItem? item) =>
        ActiveSpecialOffer is { } offer && offer.Reward.Payload == item?.ProductID ? offer.Currency : null;

    protected override void Activated()
    {
        Hear(HeroTimer.OnHeroTimerEnded, HandleOnHeroTimerEnded);
        Hear(TimeController.OnTickAction, HandleOnTickAction);
        Hear(MainUIController.OnGameScreenChanged, HandleOnGameScreenChanged);
        Hear(IABController.OnInappItemPurchased, HandleOnInappItemPurchased);
    }

    static void HandleOnHeroTimerEnded(int heroId)
    {
        if (IsSpecialOfferActive || Player.Instance?.CurrentNation?.GetHeroByID(heroId) is not { IapUnlocked: false }
            || IABController.Instance?.GetHeroIabItem(heroId) is not { } pack)
            return;
        last = new(NextEnd, new(RewardType.IabItem, 1, pack.ProductID), Balancing.Instance.HeroOfferFixedDiscount);
        SpecialOfferAnnounced = false;
        SaveValues();
        OnSpecialOfferUpdated.Raise(true, pack.ProductID);
    }

    /// <summary>At the start of the program there is other news.</summary>
    static void HandleOnGameScreenChanged(GameScreen screen)
    {
        if (Places.Contains(screen) && MainUIController.Instance?.IsAfterAppStart() == false)
            CheckToShowSpecialOfferAnnouncer();
    }

    /// <summary>Announces the offer once, unless something else is open, and tells whether it did.</summary>
    public static bool CheckToShowSpecialOfferAnnouncer() =>
        !SpecialOfferAnnounced && UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: false } && Show();

    /// <summary>Opens the window of the offer. Whoever has seen it needn't hear of the offer once more.</summary>
    public static bool Show()
    {
        if (!IsSpecialOfferActive || UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.SpecialOfferAnnouncer, ActiveSpecialOffer) != true)
            return false;
        SpecialOfferAnnounced = true;
        SaveValues();
        return true;
    }

    static void HandleOnTickAction()
    {
        if (last is not { } offer || !TimeController.IsTimeKnown)
            return;
        if (offer.HasEnded)
            End();
        // Who has set a clock back has it no longer than from now on.
        else if (offer.EndTime > NextEnd)
            offer.EndTime = NextEnd;
    }

    static void HandleOnInappItemPurchased(string productId, DateTime purchaseTime)
    {
        if (last?.Reward.Payload == productId)
            End();
    }

    static void End()
    {
        var item = last!.Reward.Payload;
        last = null;
        SaveValues();
        OnSpecialOfferUpdated.Raise(false, item);
    }

    public static JsonObject SaveValues()
    {
        var record = new JsonObject { ["SpecialOfferAnnounced"] = SpecialOfferAnnounced };
        if (last is { } offer)
            record["ActiveSpecialOffer"] = offer.Serialize();
        return SavedRecord.Save(SaveKey, record);
    }

    public static void LoadValues(JsonObject? record)
    {
        (last, SpecialOfferAnnounced) = (null, false);
        SavedRecord.Load(record, SaveKey, saved =>
            (last, SpecialOfferAnnounced) = (SpecialOffer.Parse(saved.Object("ActiveSpecialOffer")), saved.Bool("SpecialOfferAnnounced")));
    }
}

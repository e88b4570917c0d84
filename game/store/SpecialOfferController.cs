using System.Text.Json.Nodes;

namespace Skirmora.Inapp_Billing;

/// <summary>Offers the player a hero whose time has just run out, for some rubies and some hours. There is one such offer at a time.</summary>
public sealed class SpecialOfferController : Component
{
    const string SaveKey = "SpecialOfferSave";

    /// <summary>Where the player may hear of it. After a battle other news come first.</summary>
    static readonly GameScreen[] Places = [GameScreen.MainScreen, GameScreen.Shop, GameScreen.Potions, GameScreen.Hero, GameScreen.SkillCardMenu];

    static SpecialOfferController() => App.OnRestart(() => (ActiveSpecialOffer, SpecialOfferAnnounced) = (null, false));

    /// <summary>Raised when an offer begins or ends, with the item that it is about.</summary>
    public static Signal<bool, string> OnSpecialOfferUpdated { get; } = new();

    /// <summary>None while there is none.</summary>
    public static SpecialOffer? ActiveSpecialOffer { get; private set; }

    public static bool IsSpecialOfferActive => ActiveSpecialOffer is { HasEnded: false };

    /// <summary>The player has heard of the offer.</summary>
    public static bool SpecialOfferAnnounced { get; private set; }

    /// <summary>What an item costs while it is on offer; none when it isn't.</summary>
    public static Reward? GetPriceOf(IABItem? item) =>
        ActiveSpecialOffer is { HasEnded: false } offer && offer.Reward.Payload == item?.ProductID ? offer.Currency : null;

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
        var tuning = Balancing.Instance;
        ActiveSpecialOffer = new(TimeController.GetServerOrLocalUtcTime().AddMinutes(tuning.HeroOfferDurationInMinutes),
            new(RewardType.IabItem, 1, pack.ProductID), tuning.HeroOfferFixedDiscount);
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
    public static bool CheckToShowSpecialOfferAnnouncer()
    {
        if (!IsSpecialOfferActive || SpecialOfferAnnounced || UIFeedbackController.Instance is not { IsAnyFeedbackScreenOpen: false } windows
            || !windows.OpenFeedbackScreen(FeedbackScreen.SpecialOfferAnnouncer, ActiveSpecialOffer))
            return false;
        SpecialOfferAnnounced = true;
        SaveValues();
        return true;
    }

    static void HandleOnTickAction()
    {
        if (ActiveSpecialOffer is { HasEnded: true })
            End();
    }

    static void HandleOnInappItemPurchased(string productId, DateTime purchaseTime)
    {
        if (ActiveSpecialOffer?.Reward.Payload == productId)
            End();
    }

    static void End()
    {
        var item = ActiveSpecialOffer!.Reward.Payload;
        ActiveSpecialOffer = null;
        SaveValues();
        OnSpecialOfferUpdated.Raise(false, item);
    }

    public static JsonObject SaveValues()
    {
        var record = new JsonObject { ["SpecialOfferAnnounced"] = SpecialOfferAnnounced };
        if (ActiveSpecialOffer is { } offer)
            record["ActiveSpecialOffer"] = offer.Serialize();
        return SavedRecord.Save(SaveKey, record);
    }

    public static void LoadValues(JsonObject? record)
    {
        (ActiveSpecialOffer, SpecialOfferAnnounced) = (null, false);
        SavedRecord.Load(record, SaveKey, saved =>
            (ActiveSpecialOffer, SpecialOfferAnnounced) = (SpecialOffer.Parse(saved.Object("ActiveSpecialOffer")), saved.Bool("SpecialOfferAnnounced")));
    }
}

using System.Text.Json.Nodes;

namespace Skirmora.Inapp_Billing;

/// <summary>Offers the player a hero whose time has just run out, for some rubies and only for some hours. There is one such offer at a time.</summary>
public sealed class SpecialOfferController : Component
{
    const string SaveKey = "SpecialOfferSave";

    /// <summary>The screens where the offer may be announced. After a battle, other news comes first.</summary>
    static readonly GameScreen[] Places = [GameScreen.MainScreen, GameScreen.Shop, GameScreen.Potions, GameScreen.Hero, GameScreen.SkillCardMenu];

    /// <summary>Kept until its end has been announced.</summary>
    static SpecialOffer? last;

    static SpecialOfferController() => App.OnRestart(() => (last, SpecialOfferAnnounced) = (null, false));

    /// <summary>Raised when an offer begins or ends, with its item.</summary>
    public static Signal<bool, string> OnSpecialOfferUpdated { get; } = new();

    /// <summary>Null while there is no offer.</summary>
    public static SpecialOffer? ActiveSpecialOffer => last is { HasEnded: false } ? last : null;

    /// <summary>The end of an offer that begins now.</summary>
    static DateTime NextEnd => TimeController.GetServerOrLocalUtcTime().AddMinutes(Balancing.Instance.HeroOfferDurationInMinutes);

    public static bool IsSpecialOfferActive => ActiveSpecialOffer != null;

    /// <summary>Whether the player has heard about the offer.</summary>
    public static bool SpecialOfferAnnounced { get; private set; }

    /// <summary>What an item costs while it is on offer; null when it isn't.</summary>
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

    /// <summary>When the program has just started, there is other news.</summary>
    static void HandleOnGameScreenChanged(GameScreen screen)
    {
        if (Places.Contains(screen) && MainUIController.Instance?.IsAfterAppStart() == false)
            CheckToShowSpecialOfferAnnouncer();
    }

    /// <summary>Announces the offer once, unless something else is open, and returns whether it did.</summary>
    public static bool CheckToShowSpecialOfferAnnouncer() =>
        !SpecialOfferAnnounced && UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: false } && Show();

    /// <summary>Opens the offer's window. A player who has seen it doesn't need the announcement any more.</summary>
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
        // For a player who has set back the clock, the offer only lasts as long as a new one.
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

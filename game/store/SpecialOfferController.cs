using System.Text.Json.Nodes;

namespace Skirmora.Inapp_Billing;

/// <summary>
/// When a hero's time as the army's leader has run out, offers him at a reduced price for a few hours. There is only one such offer at a time.
/// </summary>
public sealed class SpecialOfferController : Component
{
    const string SaveKey = "SpecialOfferSave";

    /// <summary>The screens on which the offer may be announced. They don't include those after a battle, where other news comes first.</summary>
    static readonly GameScreen[] Places = [GameScreen.MainScreen, GameScreen.Shop, GameScreen.Potions, GameScreen.Hero, GameScreen.SkillCardMenu];

    /// <summary>The latest offer. After its time is up, it is kept until <see cref="OnSpecialOfferUpdated"/> is raised.</summary>
    static SpecialOffer? last;

    static SpecialOfferController() => App.OnRestart(() => (last, SpecialOfferAnnounced) = (null, false));

    /// <summary>Raised with true when an offer begins and false when it ends, and with the item's id.</summary>
    public static Signal<bool, string> OnSpecialOfferUpdated { get; } = new();

    /// <summary>The current offer; null if there is none.</summary>
    public static SpecialOffer? ActiveSpecialOffer => last is { HasEnded: false } ? last : null;

    /// <summary>When an offer that began now would end.</summary>
    static DateTime NextEnd => TimeController.GetServerOrLocalUtcTime().AddMinutes(Balancing.Instance.HeroOfferDurationInMinutes);

    public static bool IsSpecialOfferActive => ActiveSpecialOffer != null;

    /// <summary>Whether the offer has been announced to the player.</summary>
    public static bool SpecialOfferAnnounced { get; private set; }

    /// <summary>The special price of an item; null if it isn't on offer.</summary>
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

    /// <summary>Announces the offer, but not right after the start of the program, when there is other news.</summary>
    static void HandleOnGameScreenChanged(GameScreen screen)
    {
        if (Places.Contains(screen) && MainUIController.Instance?.IsAfterAppStart() == false)
            CheckToShowSpecialOfferAnnouncer();
    }

    /// <summary>Announces the offer once, unless another window is open. Returns whether it was announced.</summary>
    public static bool CheckToShowSpecialOfferAnnouncer() =>
        !SpecialOfferAnnounced && UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: false } && Show();

    /// <summary>Opens the offer's window, which also counts as its announcement.</summary>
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
        // If the clock was set back, the offer would last too long, so shorten it to the usual length.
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

    public static JsonObject SaveValues() =>
        SavedRecord.Save(SaveKey, new() { ["SpecialOfferAnnounced"] = SpecialOfferAnnounced, ["ActiveSpecialOffer"] = last?.Serialize() });

    public static void LoadValues(JsonObject? record)
    {
        (last, SpecialOfferAnnounced) = (null, false);
        SavedRecord.Load(record, SaveKey, saved =>
            (last, SpecialOfferAnnounced) = (SpecialOffer.Parse(saved.Object("ActiveSpecialOffer")), saved.Bool("SpecialOfferAnnounced")));
    }
}

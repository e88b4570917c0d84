using System.Text.Json;
using System.Text.Json.Nodes;
using VideoType = Skirmora.Inapp_Billing.IABController.VideoType;

namespace Skirmora;

/// <summary>
/// The rules of the treasure room, where the player opens chests and buys more cards between two battles. Payments and
/// rewards are saved together before anything is shown.
/// </summary>
public sealed class TreasureRoomController : Component
{
    public const int NumberOfSkillcardSlots = 8, BonusSlotId = 99;

    /// <summary>How many chests the player opens in the tutorial. After the last one, the player always wins a bonus card.</summary>
    const int ChestsOfTutorial = 3;

    static readonly List<SkillCardSlotData> Slots = [];
    static bool isVideoUnused = true;

    /// <summary>The slot for which the player is watching a video; null if there is none.</summary>
    static int? currentlyPlayingVideoCardSlotId;

    static TreasureRoomController() => App.OnRestart(() =>
    {
        Slots.Clear();
        (BonusSlot, CurrentSlotAction, currentlyPlayingVideoCardSlotId) = (new(BonusSlotId), default, null);
        BonusItemProbability = 0;
        BeginVisit();
    });

    /// <summary>Raised when the player turns double cards on.</summary>
    public static Signal<bool> OnTreasureRoomCardModeChanged { get; } = new();

    /// <summary>Raised when a card was bought for gold, with the id of its slot.</summary>
    public static Signal<int> OnSkillCardPurchased { get; } = new();

    /// <summary>Raised when a slot changes. True if the player has caused it by opening or buying something.</summary>
    public static Signal<SkillCardSlotData, bool> OnSkillCardSlotUpdated { get; } = new();

    /// <summary>Raised when the player has won a bonus card.</summary>
    public static Signal<TreasureChest> OnBonusItemWon { get; } = new();

    /// <summary>Raised when the player has received the contents of a slot. True if it was bought, false if it was a collected chest.</summary>
    public static Signal<SkillCardSlotData, bool> OnSkillCardSlotOpened { get; } = new();

    /// <summary>The eight slots, starting at the upper left.</summary>
    public static IReadOnlyList<SkillCardSlotData> SkillCardSlotStates => Slots;

    /// <summary>The slot with the most recent bonus card.</summary>
    public static SkillCardSlotData BonusSlot { get; private set; } = new(BonusSlotId);

    /// <summary>Whether the player gets each card twice until the next battle. Bonus cards are never doubled.</summary>
    public static bool IsDoubleCardMode { get; private set; }

    /// <summary>Whether the player has chosen between single and double cards since the last battle.</summary>
    public static bool UserHasSeenDoubleCardRequest { get; set; }

    /// <summary>The number of cards bought for gold since the last battle. The price rises with each.</summary>
    public static int SkillCardsPurchased { get; private set; }

    /// <summary>
    /// The chance of winning a bonus card with the next purchase. Always from 0 to 1, whatever a server's numbers add up to, because infinity can't be saved.
    /// </summary>
    public static float BonusItemProbability { get; private set => field = value > 0 ? Math.Min(value, 1) : 0; }

    /// <summary>Whether the player can get a card by watching a video now. This is allowed once between battles.</summary>
    public static bool VideoCardAvailable => isVideoUnused && AdsController.IsRewardedVideoReady && !TutorialController.IsInTutorial;

    /// <summary>What the player was about to do when asked to choose between single and double cards.</summary>
    public static SlotAction CurrentSlotAction { get; private set; }

    /// <summary>Whether the player can buy a card for gold now.</summary>
    public static bool IsGoldCardOffered => Slots.Exists(static slot => slot is { IsVideoCard: false, State: TreasureChestState.Locked });

    protected override void Activated()
    {
        Hear(UITreasureSlotSkillCard.OnTreasureSlotSkillCardSelected, HandleOnTreasureSlotSkillCardSelected);
        Hear(IABController.OnVideoRewardAvailable, HandleOnVideoRewardAvailable);
        Hear(LogoAnimationCanvas.OnMatchCountdownEnded, ResetOnGameStart);
    }

    // The slots.

    /// <summary>Fills the slots with the collected chests, followed by the cards for sale.</summary>
    public static void LoadAvailableChestsForUi()
    {
        Slots.Clear();
        if (TreasureChestController.Instance is not { } store)
            return;
        store.RemoveChestsWithState([TreasureChestState.Locked, TreasureChestState.Empty]);
        store.TrimChestsToSize(NumberOfSkillcardSlots);
        while (TutorialController.IsInTutorial && store.TreasureChests.Count < ChestsOfTutorial)
            store.GetNewChest(add: true, isTutorialScoreRewardChest: false);
        for (var i = 0; i < NumberOfSkillcardSlots; i++)
            Slots.Add(i < store.TreasureChests.Count
                ? new(i) { Chest = store.TreasureChests[i] }
                : new(i) { IsVideoCard = i == store.TreasureChests.Count && VideoCardAvailable });
        foreach (var slot in Slots.Where(static slot => IsDoubleCardMode && slot.State == TreasureChestState.ReadyToOpen))
            slot.IsDoubleCard = true;
        OfferNextCard(isAfterPurchase: false);
        foreach (var slot in Slots)
            OnSkillCardSlotUpdated.Raise(slot, false);
    }

    /// <summary>Whether no chest is left to open.</summary>
    public static bool IsAllCardsOpened() => !Slots.Exists(static slot => slot.State == TreasureChestState.ReadyToOpen);

    public static SkillCardSlotData? GetSlotStateById(int skillSlotId) =>
        skillSlotId == BonusSlotId ? BonusSlot : Slots.ElementAtOrDefault(skillSlotId);

    /// <summary>Once all chests are open, offers a card for gold and, if available, one for watching a video.</summary>
    static void OfferNextCard(bool isAfterPurchase)
    {
        var isOpen = IsAllCardsOpened();
        if (isOpen && IsGoldCardOffered)
            return;
        foreach (var slot in Slots.Where(static slot => slot.State == TreasureChestState.Empty))
        {
            (slot.IsPurchasable, slot.IsDoubleCard) = (true, IsDoubleCardMode);
            if (isOpen)
                slot.State = TreasureChestState.Locked;
            if (isAfterPurchase)
                OnSkillCardSlotUpdated.Raise(slot, true);
            if (!slot.IsVideoCard)
                break;
        }
    }

    /// <summary>
    /// Resets the card price, double cards and the video card when a battle has begun. Not earlier, because joining a battle may fail, and the player
    /// would lose double cards that are already paid for.
    /// </summary>
    static void ResetOnGameStart(bool afterRespawn)
    {
        if (afterRespawn)
            return;
        BeginVisit();
        SkillCardController.Instance?.Remember();
    }

    static void BeginVisit()
    {
        SkillCardsPurchased = 0;
        (IsDoubleCardMode, UserHasSeenDoubleCardRequest, isVideoUnused) = (false, false, true);
    }

    // The player's actions.

    void HandleOnTreasureSlotSkillCardSelected(int slotId)
    {
        switch (GetSlotStateById(slotId))
        {
            case { State: TreasureChestState.ReadyToOpen } slot: Do(slot, SlotInteraction.Opening); break;
            case { State: TreasureChestState.Locked } slot: Do(slot, slot.IsVideoCard ? SlotInteraction.VideoPurchase : SlotInteraction.GoldPurchase); break;
            case null: Log.Error($"Unknown SkillCardSlot Id {slotId}, unable to process Tap!"); break;
        }
    }

    static void Do(SkillCardSlotData slot, SlotInteraction interaction)
    {
        // Check the player's gold first. Players who can't afford the card shouldn't be asked whether they want double cards.
        if (interaction == SlotInteraction.GoldPurchase && !HasEnoughGold())
            return;
        CurrentSlotAction = new(slot.SlotId, interaction);
        var mayChoose = interaction != SlotInteraction.Opening || !TutorialController.IsInTutorial;
        if (mayChoose && !UserHasSeenDoubleCardRequest && UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.ChooseCardMode) == true)
            return;
        ContinueLastStartedSkillCardSlotAction();
    }

    static bool HasEnoughGold() => Purses.HasOrTell(new(RewardType.Gold, GetCurrentSkillCardPrice()));

    /// <summary>Continues with <see cref="CurrentSlotAction"/> after the choice between single and double cards, if it is still possible.</summary>
    public static void ContinueLastStartedSkillCardSlotAction()
    {
        var (slotId, interaction) = CurrentSlotAction;
        CurrentSlotAction = new(slotId, SlotInteraction.None);
        if (GetSlotStateById(slotId) is not { } slot)
            return;
        if (interaction == SlotInteraction.Opening && slot.State == TreasureChestState.ReadyToOpen)
            Open(slot, SlotInteraction.Opening);
        else if (interaction == SlotInteraction.GoldPurchase && slot.State == TreasureChestState.Locked)
            GoldPurchaseLockedChest(slot);
        else if (interaction == SlotInteraction.VideoPurchase && VideoCardAvailable)
            VideoPurchaseLockedChest(slot);
    }

    static void GoldPurchaseLockedChest(SkillCardSlotData slot)
    {
        if (!HasEnoughGold() || !CurrencyGold.RemoveGold(GetCurrentSkillCardPrice(), SinkType.Chest))
            return;
        SkillCardsPurchased++;
        Open(slot, SlotInteraction.GoldPurchase);
        OnSkillCardPurchased.Raise(slot.SlotId);
        LogPurchase("Coins");
    }

    static void VideoPurchaseLockedChest(SkillCardSlotData slot)
    {
        currentlyPlayingVideoCardSlotId = slot.SlotId;
        IABController.Instance?.PurchaseWithVideoAd(VideoType.VideoSkillCard);
    }

    static void LogPurchase(string currency) =>
        AnalyticsController.Instance?.LogEvent("SkillCardPurchased", ("Currency", currency));

    void HandleOnVideoRewardAvailable(VideoType typeOfVideo)
    {
        if (typeOfVideo != VideoType.VideoSkillCard || currentlyPlayingVideoCardSlotId is not { } slotId)
            return;
        (currentlyPlayingVideoCardSlotId, isVideoUnused) = (null, false);
        LogPurchase("Video");
        if (GetSlotStateById(slotId) is { State: TreasureChestState.Locked } slot)
            Open(slot, SlotInteraction.VideoPurchase);
    }

    /// <summary>Turns double cards on or off for everything that can still be opened or bought during this visit.</summary>
    public static void SetDoubleCardMode(bool isDoubleCard)
    {
        IsDoubleCardMode = isDoubleCard;
        foreach (var slot in Slots.Where(static slot => slot.IsPurchasable || slot.State == TreasureChestState.ReadyToOpen))
            slot.IsDoubleCard = isDoubleCard;
        SaveController.Instance?.Save();
        OnTreasureRoomCardModeChanged.Raise(isDoubleCard);
    }

    // The results of these actions.

    /// <summary>Gives the player the contents of a slot, and perhaps a bonus card. Everything is saved before any signal is raised.</summary>
    static void Open(SkillCardSlotData slot, SlotInteraction interaction)
    {
        var isPurchase = interaction != SlotInteraction.Opening;
        if (isPurchase)
            slot.Chest = TreasureChestController.Instance!.GetNewChest(add: true, isTutorialScoreRewardChest: false);
        slot.IsPurchasable = false;
        slot.IsDoubleCard |= IsDoubleCardMode;
        Grant(slot, slot.IsDoubleCard ? 2 : 1);
        var hasWonBonus = TutorialController.IsInTutorial ? IsAllCardsOpened() : isPurchase && RollForBonusCard();
        if (hasWonBonus)
            GiveBonusCard();
        SaveController.Instance?.Save();

        OnSkillCardSlotOpened.Raise(slot, isPurchase);
        if (hasWonBonus)
            OnBonusItemWon.Raise(BonusSlot.Chest!);
        OfferNextCard(isAfterPurchase: true);
    }

    static void Grant(SkillCardSlotData slot, int times)
    {
        slot.State = TreasureChestState.Opened;
        for (; times > 0; times--)
            slot.ChestContent?.GiveContentToPlayer();
    }

    /// <summary>Raises the chance of a bonus card, and returns whether the player has won one.</summary>
    static bool RollForBonusCard()
    {
        BonusItemProbability += GetRandomBonusCardProbabilityIncrease();
        return Helpers.RollTwoFaceDiceWithChance(BonusItemProbability);
    }

    static void GiveBonusCard()
    {
        BonusSlot = new(BonusSlotId) { Chest = TreasureChestController.Instance!.GetNewChest(add: false, isTutorialScoreRewardChest: false) };
        Grant(BonusSlot, 1);
        if (!TutorialController.IsInTutorial)
            BonusItemProbability = GetRandomBonusCardProbabilityIncrease();
    }

    static float GetRandomBonusCardProbabilityIncrease() =>
        Dice.Rules.Float(Balancing.Instance.MinBonusCardProbIncPerPurchase, Balancing.Instance.MaxBonusCardProbIncPerPurchase);

    /// <summary>The price of the next card in gold.</summary>
    public static int GetCurrentSkillCardPrice()
    {
        var tiers = Balancing.Instance.PurchaseSkillCardTiers;
        return tiers[Math.Min(SkillCardsPurchased, tiers.Count - 1)];
    }

    // Saving and loading. The treasure room's values are part of the cards' record.

    public static void Save(Utf8JsonWriter record)
    {
        record.WriteNumber("BonusItemProbability", BonusItemProbability);
        record.WriteNumber("SkillCardsPurchased", SkillCardsPurchased);
        record.WriteBoolean("VideoCardAvailable", isVideoUnused);
        record.WriteBoolean("IsDoubleCardMode", IsDoubleCardMode);
    }

    public static void LoadValues(JsonObject record)
    {
        BonusItemProbability = record.Float("BonusItemProbability", GetRandomBonusCardProbabilityIncrease());
        SkillCardsPurchased = Cut.Owned(record.Int("SkillCardsPurchased"));
        isVideoUnused = record.Bool("VideoCardAvailable", true);
        // If double cards are already paid for, the player isn't asked again.
        IsDoubleCardMode = UserHasSeenDoubleCardRequest = record.Bool("IsDoubleCardMode");
    }
}

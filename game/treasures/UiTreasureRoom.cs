namespace Skirmora.UI;

/// <summary>
/// The page of the treasure room. It only shows the results of <see cref="TreasureRoomController"/>, and has a button for the next battle.
/// </summary>
public sealed class UiTreasureRoom : Widget
{
    const float CardScale = 0.67f, GridWidth = 800, DeskWidth = 560;

    /// <summary>
    /// The time for each part of the animation: turning the card, flying to the player, and a pause before the next card can be chosen.
    /// </summary>
    const float SecondsToTurn = 0.75f, SecondsToFly = 0.75f, SecondsToRest = 0.3f;

    /// <summary>In unattended tests, the next battle starts after this many seconds.</summary>
    const float SecondsUntilNobodyCame = 5;

    readonly UITreasureSlotSkillCard[] treasureSlotSkillCards =
        [.. Enumerable.Range(0, TreasureRoomController.NumberOfSkillcardSlots).Select(slot => new UITreasureSlotSkillCard(slot) { Scale = CardScale })];
    readonly UITreasureSlotBonusSkillCard treasureSlotBonusSkillCard = new() { Scale = CardScale };
    readonly InkCaption hint = new("", 36) { Anchor = Spot.TopRight, Size = new(360, 110), Align = Spot.TopLeft, Wraps = true };
    readonly Image doubleImage = new("badge/double") { Size = new(64, 64) };
    readonly Label cardMode = new() { FontSize = 28, Color = Tone.Ink, Align = Spot.Left, Wraps = true };
    readonly GuiMission quest = new(isResultScreen: true);
    readonly BattleButton play = new() { Anchor = Spot.Bottom, Size = new(DeskWidth, 116) };

    bool hasWonBonus, isPresenting;

    /// <summary>Raised when the contents of a card start flying to the player.</summary>
    public static Signal OnSkillCardRewardAnimationsStarted { get; } = new();

    /// <summary>Raised when the bonus card has been revealed.</summary>
    public static Signal OnBonusItemRewardAnimationFinished { get; } = new();

    /// <summary>Raised when the player has left the room.</summary>
    public static Signal OnTreasureRoomClosed { get; } = new();

    /// <summary>Holds the eight slots.</summary>
    public Element Chests { get; } = new Grid { Stretch = Vector2.One, Columns = 4, Spacing = new(28, 26) };

    protected override Element Compose()
    {
        foreach (var card in treasureSlotSkillCards)
            Chests.Children.Add(card);
        var room = new Image("panel/vault") { Size = new(GridWidth, Parts.Height), Children = { Chests } };

        treasureSlotBonusSkillCard.Element.Anchor = Spot.TopLeft;
        quest.Element.Anchor = Spot.Bottom;
        quest.Element.Place = new(0, 136);
        var mode = new Grid { Anchor = Spot.TopRight, Place = new(0, -126), Size = new(360, 110), Align = Spot.Left, Spacing = new(12, 0), Children = { doubleImage, cardMode } };
        var desk = new Element { Size = new(DeskWidth, Parts.Height), Children = { treasureSlotBonusSkillCard, hint, mode, quest, play } };
        return new("treasure room") { Stretch = Vector2.One, Children = { new Parts(room, desk) } };
    }

    protected override void Activated()
    {
        (hasWonBonus, isPresenting) = (false, false);
        TreasureRoomController.LoadAvailableChestsForUi();
        Hear(TreasureRoomController.OnSkillCardSlotUpdated, Refresh);
        Hear(TreasureRoomController.OnSkillCardSlotOpened, (slot, isPurchase) => Run(Present(slot, isPurchase)));
        Hear(TreasureRoomController.OnBonusItemWon, _ => hasWonBonus = true);
        Hear(TreasureRoomController.OnTreasureRoomCardModeChanged, Refresh);
        Hear(UIFeedbackController.OnFeedbackScreenClosed, CheckOffQuest);
        Hear(SaveController.OnSaveGameLoaded, TreasureRoomController.LoadAvailableChestsForUi);
        Hear(Texts.OnLanguageChanged, Refresh);
        Refresh();
        After(0.5f, CheckOffQuest);
        if (NetworkController.Instance is { IsAutoLeaveJoinEnabled: true })
            After(SecondsUntilNobodyCame, PlayUnattended);
    }

    protected override void Deactivated()
    {
        Cancel(CheckOffQuest);
        UpgradesInputBlocker.Instance?.SetActive(false);
        OnTreasureRoomClosed.Raise();
    }

    /// <summary>Ticks off the current goal, unless something covers the room and the player wouldn't see it.</summary>
    void CheckOffQuest()
    {
        if (UIFeedbackController.Instance is not { IsAnyFeedbackScreenOpen: true }
            && LogoAnimationCanvas.Instance is not { CurrentLogoAnimationState: not LogoAnimationCanvas.LogoAnimationState.Idle })
            quest.CheckOff();
    }

    /// <summary>Starts the next battle in an unattended test, where nobody could answer questions.</summary>
    static void PlayUnattended()
    {
        UIFeedbackController.Instance?.CloseAllFeedbackScreens();
        NetworkController.Instance?.StartBattle();
    }

    void Refresh()
    {
        if (isPresenting)
            return;
        foreach (var card in treasureSlotSkillCards)
            card.Show();
        hint.Text = Hint();
        doubleImage.IsActiveSelf = TreasureRoomController.IsDoubleCardMode && !treasureSlotBonusSkillCard.ShowsCard;
        cardMode.Size = new(doubleImage.IsActiveSelf ? 280 : 360, 110);
        cardMode.Text = Texts.Get(
            treasureSlotBonusSkillCard.ShowsCard ? "Treasures.BonusWon"
            : TreasureRoomController.IsDoubleCardMode ? "SkillCard.Mode.Double"
            : "SkillCard.Mode.Single");
    }

    /// <summary>The text that tells the player what to do next.</summary>
    static string Hint()
    {
        var ready = TreasureRoomController.SkillCardSlotStates.Count(slot => slot.State == TreasureChestState.ReadyToOpen);
        if (ready > 0)
            return ready == 1 ? Texts.Get("Treasures.Hint.Chest") : Texts.Get("Treasures.Hint.Chests", ready);
        return TreasureRoomController.IsGoldCardOffered ? Texts.Get("Treasures.Hint.Buy", TreasureRoomController.GetCurrentSkillCardPrice())
            : TreasureRoomController.SkillCardSlotStates.Any(slot => slot.State == TreasureChestState.Locked) ? Texts.Get("Treasures.Hint.Video")
            : Texts.Get("Treasures.Hint.Done");
    }

    /// <summary>Animates the opening of a slot. Can be interrupted at any time, because the player already has the contents.</summary>
    IEnumerator<Wait> Present(SkillCardSlotData slot, bool isPurchase)
    {
        isPresenting = true;
        UpgradesInputBlocker.Instance?.SetActive(true);
        hint.Text = "";
        if (isPurchase)
            treasureSlotBonusSkillCard.HideWonCard();
        var card = treasureSlotSkillCards[slot.SlotId];
        card.Open();
        yield return Wait.Seconds(SecondsToTurn);
        card.PunchHighlightCard();
        PlayRewardAnimation(card, slot);
        if (isPurchase || hasWonBonus)
            treasureSlotBonusSkillCard.CountUp(hasWonBonus);
        yield return Wait.Seconds(SecondsToFly);
        if (hasWonBonus)
            yield return Wait.For(Run(PresentBonus()));
        yield return Wait.Seconds(SecondsToRest);
        isPresenting = false;
        UpgradesInputBlocker.Instance?.SetActive(false);
        Refresh();
    }

    IEnumerator<Wait> PresentBonus()
    {
        hasWonBonus = false;
        if (TreasureRoomController.BonusSlot.ChestContent is not { } content)
            yield break;
        treasureSlotBonusSkillCard.ShowTreasureSlotBonusSkillCard(content);
        yield return Wait.Seconds(SecondsToTurn);
        PlayRewardAnimation(treasureSlotBonusSkillCard, TreasureRoomController.BonusSlot);
        yield return Wait.Seconds(SecondsToFly);
        OnBonusItemRewardAnimationFinished.Raise();
    }

    static void PlayRewardAnimation(UISkillCard card, SkillCardSlotData slot)
    {
        if (slot.ChestContent is not { } content)
            return;
        UISkillCardSlotRewardAnimation.Throw(card, content.Type, SecondsToFly);
        if (slot.IsDoubleCard)
            UISkillCardSlotRewardAnimation.Throw(card, content.Type, SecondsToFly, isDoubledEffect: true);
        OnSkillCardRewardAnimationsStarted.Raise();
    }
}

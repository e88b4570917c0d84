namespace Skirmora.UI;

/// <summary>Shows one of the eight slots of the treasure room: a chest to open, a card for sale, or what the player got from either.</summary>
public sealed class UITreasureSlotSkillCard(int skillSlotId) : UISkillCard
{
    const float PulseSeconds = 0.5f, PulseRest = 0.75f;

    static readonly Color TooDear = Color.Of(0xFF5A46);

    readonly Image sign = new() { Place = new(0, 34), Size = new(124, 124) };
    readonly Caption title = new("", 44) { Place = new(0, 25), Size = new(206, 54) };
    readonly Caption priceText = new("", 44) { Size = new(0, 56) };
    readonly Grid price = new() { Place = new(0, 25), Size = new(206, 54), Spacing = new(8, 0) };

    /// <summary>Animated underlines: one for the label of a chest or video card, the other for the price of a card.</summary>
    readonly UIStrokeAnimation gift = Underline(), sale = Underline();
    readonly Image doubleBadge = new("badge/double") { Anchor = Spot.TopRight, Pivot = Spot.Middle, Place = new(-12, -12), Size = new(92, 92), IsActiveSelf = false };

    /// <summary>Marks the newest card.</summary>
    readonly Image news = new("badge/red")
    {
        Anchor = Spot.TopLeft,
        Pivot = Spot.Middle,
        Place = new(14, -14),
        Size = new(64, 64),
        IsActiveSelf = false,
        Children = { new Caption("!", 44) { Size = new(50, 50) } },
    };

    /// <summary>Raised when the player presses a slot, with its id.</summary>
    public static Signal<int> OnTreasureSlotSkillCardSelected { get; } = new();

    [Unused] public int SkillSlotId => skillSlotId;

    /// <summary>Whether there is a chest waiting to be opened.</summary>
    public bool IsReady => SlotData is { State: TreasureChestState.ReadyToOpen };

    static bool IsAffordable => CurrencyGold.Gold >= TreasureRoomController.GetCurrentSkillCardPrice();

    SkillCardSlotData? SlotData => TreasureRoomController.GetSlotStateById(skillSlotId);

    static UIStrokeAnimation Underline() =>
        new() { Color = Tone.Gold, Element = { Anchor = Spot.Bottom, Place = new(0, 44), Size = new(150, 5) } };

    protected override Element Compose()
    {
        price.Children.Add(new Image(Signs.Gold) { Size = new(46, 46) });
        price.Children.Add(priceText);
        gift.Children.Add(title);
        sale.Children.Add(price);
        foreach (var part in (Element[])[sign, gift, sale])
            Face.Back.Children.Add(part);
        Face.Children.Add(doubleBadge);
        Face.Children.Add(news);
        // Empty slots are mostly transparent, because the background is already dark.
        (Face.IsEmpty, Face.EmptyAlpha) = (true, 0.3f);
        return base.Compose();
    }

    protected override void Activated()
    {
        // Only the price is updated here. The treasure room updates everything else between its animations.
        Hear(CurrencyGold.OnPlayerGoldChanged, ShowPrice);
        Hear(TreasureRoomController.OnSkillCardSlotOpened, (slot, _) => news.IsActiveSelf = slot == SlotData);
        doubleBadge.IsActiveSelf = news.IsActiveSelf = false;
        Show();
    }

    protected override void Deactivated() => Face.Back.StopTweens();

    public override void ActionAddSkill()
    {
        QuickPunchHighlightCard();
        OnTreasureSlotSkillCardSelected.Raise(skillSlotId);
    }

    /// <summary>Shows the current contents of the slot.</summary>
    public void Show()
    {
        title.StopTweens();
        title.LocalScale = Vector3.One;
        if (SlotData is not { } slot)
            return;
        IsPressable = slot.State is TreasureChestState.Locked or TreasureChestState.ReadyToOpen;
        ShowDouble(slot.IsDoubleCard && (IsPressable || slot.State == TreasureChestState.Opened));
        SetSelected(slot.State == TreasureChestState.ReadyToOpen || IsPressable && (slot.IsVideoCard || IsAffordable));
        if (slot.ChestContent is { } content)
        {
            Face.Show(content);
            SetState(isFold: false, isInit: true);
            return;
        }
        Face.IsEmpty = slot is { State: TreasureChestState.Empty, IsPurchasable: false };
        SetState(isFold: true, isInit: true);
        ShowBack(slot);
    }

    void ShowDouble(bool isDouble)
    {
        if (isDouble && !doubleBadge.IsActiveSelf)
        {
            doubleBadge.LocalScale = Vector3.Zero;
            doubleBadge.ScaleTo(1, 0.4f).Eased(Ease.OutBack);
        }
        doubleBadge.IsActiveSelf = isDouble;
    }

    void ShowBack(SkillCardSlotData slot)
    {
        var isChest = slot.State == TreasureChestState.ReadyToOpen;
        var waits = slot.State == TreasureChestState.Empty;
        var hasTitle = isChest || slot.IsVideoCard;
        Face.Back.Picture = Pictures.Find(isChest ? "card-back/chest" : "card-back/sale");
        Face.Back.Color = waits ? CardFace.Spent : Color.White;
        sign.Picture = Pictures.Find(isChest ? Signs.Chest : waits ? "icon/lock" : slot.IsVideoCard ? "icon/clapper-board" : Signs.Cards);
        (gift.IsShown, sale.IsShown) = (hasTitle, !hasTitle);
        title.Text = Texts.Get(isChest ? "Treasures.Open" : "Treasures.Video");
        ShowPrice();
        if (!isChest)
            return;
        title.Sequence().At(PulseRest, title.ScaleTo(1.15f, PulseSeconds)).At(PulseRest + PulseSeconds, title.ScaleTo(1, PulseSeconds)).Repeat();
    }

    void ShowPrice()
    {
        priceText.Fit(Phrase.Of($"{TreasureRoomController.GetCurrentSkillCardPrice()}"));
        priceText.Color = IsAffordable ? Color.White : TooDear;
    }

    /// <summary>Turns the card over to show what the player has received.</summary>
    public void Open()
    {
        if (SlotData?.ChestContent is not { } content)
            return;
        title.StopTweens();
        foreach (var told in (UIStrokeAnimation[])[gift, sale])
            if (told.IsShown)
                told.PlayHideAnimation();
        IsPressable = false;
        SetSelected(false);
        Face.Show(content);
        ShowDouble(SlotData.IsDoubleCard);
        FlipOpenCard();
    }
}

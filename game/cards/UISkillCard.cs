namespace Skirmora.UI;

/// <summary>
/// One of the player's cards, with the number of copies that aren't in a slot, its health, and the time left for an upgrade. A press opens a window
/// about the card.
/// </summary>
/// <remarks>Derived classes for other kinds of cards only use its <see cref="Face"/>, and don't call the Activated method of this class.</remarks>
public partial class UISkillCard : Widget
{
    const float FlashTime = 0.25f, PunchTime = 0.4f;

    static readonly Color Less = Color.Of(0xFF3B30), More = Color.Of(0x5CE65C);

    readonly Button skillCardAddButton = new() { Color = Color.Clear, IsUsable = false };
    readonly Element skillCardAnimationParent = new();
    readonly Image upgradingGo = new("panel/night") { Place = new(0, 54), Size = new(214, 76), IsActiveSelf = false };
    readonly Image imageUpgradeTimer = new("icon/hourglass-done") { Anchor = Spot.Left, Place = new(12, 0), Size = new(44, 44) };
    readonly Caption upgradeTimerText = new("", 32) { Stretch = Vector2.One, Size = new(-70, -16), Place = new(25, 2) };
    Tween? skillCardAmountChangeTweener, amountFlash;

    /// <summary>Raised when a card shows that the player has won a gamble.</summary>
    public static Signal OnGambleWon { get; } = new();

    /// <summary>The size of the card relative to the usual size.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>Whether to show the time left for an upgrade on the card.</summary>
    public bool ShowsTime { get; init; } = true;

    protected CardFace Face { get; } = new();

    /// <summary>The picture in the middle of the card.</summary>
    public Picture? Sign => Face.Icon.Picture;

    /// <summary>The card that is shown, or the empty card; null until one is set.</summary>
    protected ActiveSkillData? CurrentSkillData { get; private set; }

    /// <summary>Whether the player can press the card.</summary>
    protected bool IsPressable { get => skillCardAddButton.IsUsable; set => skillCardAddButton.IsUsable = value; }

    protected override Element Compose()
    {
        skillCardAddButton.Size = CardFace.CardSize * Scale;
        skillCardAddButton.OnClick = ActionAddSkill;
        skillCardAnimationParent.Children.Add(Face);
        upgradingGo.Children.Add(imageUpgradeTimer);
        upgradingGo.Children.Add(upgradeTimerText);
        Face.Front.Children.Add(upgradingGo);
        skillCardAddButton.Children.Add(new Element { LocalScale = new(Scale), Children = { skillCardAnimationParent } });
        return skillCardAddButton;
    }

    protected override void Activated()
    {
        Hear(SkillCardController.OnSkillCardSelectionStateChanged, HandleOnSkillCardSelectionStateChanged);
        Hear(SkillCardController.OnSkillCardAmountChanged, HandleOnSkillCardAmountChanged);
        Hear(TimeController.OnTickAction, HandleOnTickAction);
    }

    /// <summary>The card's id; -1 if there is none.</summary>
    public int GetCurrentActiveSkillId() => CurrentSkillData is { SkillType: not ActiveSkillType.None } card ? card.Id : -1;

    public ActiveSkillData? GetActiveSkillData() => CurrentSkillData;

    /// <summary>Called when the player presses the card.</summary>
    public virtual void ActionAddSkill()
    {
        QuickPunchHighlightCard();
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.GambleOrUseSkillCard, CurrentSkillData);
    }

    /// <summary>Whether the player can press the card. If it is being upgraded, that is only possible in the card menu.</summary>
    /// <param name="free">The number of copies that aren't in a slot.</param>
    protected virtual bool CanPress(ActiveSkillData card, int free) => card is { SkillType: not ActiveSkillType.None, IsUpgrading: false } && free > 0;

    /// <param name="isInit">Whether to skip the animation.</param>
    public virtual void InitSkillCard(ActiveSkillData skillData, bool isInit) => InitSkillCard(skillData);

    public void InitSkillCard(ActiveSkillData skillData)
    {
        var isSame = CurrentSkillData == skillData;
        CurrentSkillData = skillData;
        KillAmountTween();
        ShowUpgrade();
        var free = GetFreeAmount(skillData);
        SetPressable(free);
        if (skillData.SkillType == ActiveSkillType.None)
            Face.IsEmpty = true;
        else
            Show(skillData, free, isSame);
    }

    /// <param name="isSame">Whether the same card was shown before, so that a change in number can be highlighted.</param>
    void Show(ActiveSkillData card, int free, bool isSame)
    {
        var shown = isSame && Face.Count is { } before ? before : free;
        Face.Show(card.SkillType, card.Title, card.Stars, free, card.GetCurrentHealthProgress());
        if (free != shown)
            FlashAmount(free < shown ? Less : More);
    }

    /// <summary>The number of copies that aren't in a slot. On the repair screen, all copies count.</summary>
    protected static int GetFreeAmount(ActiveSkillData card) =>
        MainUIController.Instance is { CurrentGameScreen: not GameScreen.VideoSkillRepair } && IsSelected(card)
            ? Math.Max(0, card.Amount - 1) : card.Amount;

    static bool IsSelected(ActiveSkillData card) => SkillCardController.Instance is { } cards && cards.IsSkillCardSelected(card);

    void SetPressable(int free) => IsPressable = CurrentSkillData is { } card && CanPress(card, free);

    protected virtual void HandleOnSkillCardSelectionStateChanged(ActiveSkillData skillData, bool selected)
    {
        if (!Holds(skillData))
            return;
        var free = Math.Max(0, skillData.Amount - (selected ? 1 : 0));
        SetPressable(free);
        Face.SetSpent(free < 1);
        Face.SetStars(free < 1 ? 0 : skillData.Stars);
        Face.SetAmount(free);
        KillAmountTween();
        FlashAmount(selected ? Less : More);
        StartAmountTween();
    }

    protected virtual void HandleOnSkillCardAmountChanged(ActiveSkillData skillData)
    {
        if (!Holds(skillData))
            return;
        InitSkillCard(skillData);
        StartAmountTween();
    }

    protected bool Holds(ActiveSkillData card) => card.SkillType != ActiveSkillType.None && CurrentSkillData?.Id == card.Id;

    void HandleOnTickAction()
    {
        if (CurrentSkillData is not { } card)
            return;
        ShowUpgrade();
        if (card.IsUpgrading)
            imageUpgradeTimer.TurnTo(180, 0.25f).OnEnd(() => imageUpgradeTimer.LocalAngle = 0);
        // The panel for choosing cards in battle has its own rules for which ones can be pressed.
        if (UIFeedbackController.Instance is { CurrentFeedbackScreen: not FeedbackScreen.QuickEquipSkillCard })
            SetPressable(card.Amount - (IsSelected(card) ? 1 : 0));
    }

    void ShowUpgrade()
    {
        upgradingGo.IsActiveSelf = ShowsTime && CurrentSkillData is { IsUpgrading: true };
        if (upgradingGo.IsActiveSelf)
            upgradeTimerText.Text = Helpers.GetTimeStringFromTimeSpan(CurrentSkillData!.GetUpgradeTimeLeft());
    }

    /// <summary>Restores some of the card's health, and updates its display.</summary>
    [Unused]
    public void AddSkillHealth(float value)
    {
        if (CurrentSkillData is not { } card)
            return;
        card.AddSkillHealth(value);
        Face.SetHealth(card.GetCurrentHealthProgress());
    }

    [Unused] public void SetStars(bool deactivateAll) => Face.SetStars(deactivateAll ? 0 : CurrentSkillData?.Stars ?? 0);

    /// <summary>Greys out the card, and ignores presses.</summary>
    public void DisableCard()
    {
        IsPressable = false;
        Face.SetSpent(true);
    }

    /// <summary>Makes the card's edge glow if it is selected.</summary>
    protected void SetSelected(bool isSelected)
    {
        Face.Glow.StopTweens();
        (Face.Glow.IsActiveSelf, Face.Glow.Alpha, Face.Glow.LocalScale) = (isSelected, 0.4f, Vector3.One);
        if (!isSelected)
            return;
        Face.Glow.FadeTo(1, 1).ThereAndBack(Tween.Forever);
        Face.Glow.ScaleTo(1.03f, 1).ThereAndBack(Tween.Forever);
    }

    /// <summary>Shows a new number of copies, and flashes red if it is lower or green if it is higher.</summary>
    protected void ChangeAmount(int amount)
    {
        var shown = Face.Count ?? amount;
        Face.SetAmount(amount);
        if (amount == shown)
            return;
        FlashAmount(amount < shown ? Less : More);
        StartAmountTween();
    }

    void FlashAmount(Color color)
    {
        amountFlash?.Stop();
        Face.Amount.Color = Color.White;
        amountFlash = Face.Amount.TintTo(color, FlashTime).ThereAndBack();
    }

    public void StartAmountTween()
    {
        KillAmountTween();
        skillCardAmountChangeTweener = Face.Amount.PunchScale(0.3f, PunchTime);
    }

    public void KillAmountTween()
    {
        skillCardAmountChangeTweener?.Stop();
        Face.Amount.LocalScale = Vector3.One;
    }
}

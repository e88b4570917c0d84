namespace Skirmora.UI;

/// <summary>One of the player's cards, always up to date: its free copies, its health, its upgrade. A press opens more about it.</summary>
/// <remarks>Cards that show something else derive from it, draw with <see cref="Face"/>, and don't call the base's Activated.</remarks>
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

    /// <summary>Raised when the card turns out to be won.</summary>
    public static Signal OnGambleWon { get; } = new();

    /// <summary>How large the card is, compared to its usual size; set before anything else.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>False if the remaining time of its upgrade is shown beside the card.</summary>
    public bool ShowsTime { get; init; } = true;

    protected CardFace Face { get; } = new();

    /// <summary>The picture in the middle of the card.</summary>
    public Picture? Sign => Face.Icon.Picture;

    /// <summary>The player's own record of the card on show, or the empty card; null before the first.</summary>
    protected ActiveSkillData? CurrentSkillData { get; private set; }

    /// <summary>Whether a press does anything.</summary>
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

    /// <summary>What a press on the card does.</summary>
    public virtual void ActionAddSkill()
    {
        QuickPunchHighlightCard();
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.GambleOrUseSkillCard, CurrentSkillData);
    }

    /// <summary>Whether a press on the card leads anywhere. In the card menu, the player can also look at a card that is being upgraded.</summary>
    /// <param name="free">How many copies don't go into battle.</param>
    protected virtual bool CanPress(ActiveSkillData card, int free) =>
        card.SkillType != ActiveSkillType.None && free > 0
        && (!card.IsUpgrading || MainUIController.Instance is { CurrentGameScreen: GameScreen.SkillCardMenu });

    /// <param name="isInit">Whether to show the card at once, without an animation.</param>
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

    /// <param name="isSame">Whether it is the same card as before, so that a different number is news.</param>
    void Show(ActiveSkillData card, int free, bool isSame)
    {
        var shown = isSame && int.TryParse(Face.Amount.Text, out var before) ? before : free;
        Face.Show(card.SkillType, card.Title, card.Stars, free, card.GetCurrentHealthProgress());
        if (free != shown)
            FlashAmount(free < shown ? Less : More);
    }

    /// <summary>How many copies don't go into battle. If the card is being repaired, all count.</summary>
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
        // The panel that is open in a battle decides by itself which cards can be pressed.
        if (UIFeedbackController.Instance is { CurrentFeedbackScreen: not FeedbackScreen.QuickEquipSkillCard })
            SetPressable(card.Amount - (IsSelected(card) ? 1 : 0));
    }

    void ShowUpgrade()
    {
        upgradingGo.IsActiveSelf = ShowsTime && CurrentSkillData is { IsUpgrading: true };
        if (upgradingGo.IsActiveSelf)
            upgradeTimerText.Text = Helpers.GetTimeStringFromTimeSpan(CurrentSkillData!.GetUpgradeTimeLeft());
    }

    /// <summary>Repairs the card, and shows it.</summary>
    public void AddSkillHealth(float value)
    {
        if (CurrentSkillData is not { } card)
            return;
        card.AddSkillHealth(value);
        Face.SetHealth(card.GetCurrentHealthProgress());
    }

    public void SetStars(bool deactivateAll) => Face.SetStars(deactivateAll ? 0 : CurrentSkillData?.Stars ?? 0);

    /// <summary>Greys the card out, however many the player has.</summary>
    public void DisableCard()
    {
        IsPressable = false;
        Face.SetSpent(true);
    }

    /// <summary>Lights up the card's edge while it is the selected one.</summary>
    protected void SetSelected(bool isSelected)
    {
        Face.Glow.StopTweens();
        (Face.Glow.IsActiveSelf, Face.Glow.Alpha, Face.Glow.LocalScale) = (isSelected, 0.4f, Vector3.One);
        if (!isSelected)
            return;
        Face.Glow.FadeTo(1, 1).ThereAndBack(Tween.Forever);
        Face.Glow.ScaleTo(1.03f, 1).ThereAndBack(Tween.Forever);
    }

    /// <summary>Shows a new number, red if it has fallen and green if it has risen.</summary>
    protected void ChangeAmount(int amount)
    {
        var shown = int.TryParse(Face.Amount.Text, out var before) ? before : amount;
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

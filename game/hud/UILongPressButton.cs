namespace Skirmora.UI;

/// <summary>On a skill's button, a tap uses the skill, and a long press lets the player choose another card.</summary>
public sealed class UILongPressButton : Component, IFrame
{
    /// <summary>How many seconds a press must last to change the card. A click may last a third of that, so slow hands have 0.3 s.</summary>
    const float LongPressDelay = 0.9f;

    /// <summary>
    /// The ring that fills up during a long press is moved this far towards the middle of the screen, so that the finger doesn't hide it.
    /// </summary>
    const float IndicatorOffset = 40;

    readonly Image indicator = new("ring") { FillWay = FillWay.Clockwise, Fill = 0 };
    double timePressStarted;
    bool isPointerDown, longPressTriggered;

    public UISkillButton? SkillButton { get; init; }

    /// <summary>Set instead of <see cref="SkillButton"/> for a lasting skill, which is always active.</summary>
    public ActiveSkillType SkillType { get; init; }

    Button Button => (Button)Object;

    /// <summary>Whether cards can be changed, which isn't possible in a guided battle.</summary>
    static bool MayChoose => MatchRules.Now.IsWholeRound;

    protected override void Created()
    {
        Button.Children.Add(indicator);
        Button.OnPress += HandlePointerDown;
        Button.OnRelease += HandlePointerUp;
    }

    protected override void Activated()
    {
        var isRight = Button.Parent is Element parent && Button.PointAt(Spot.Middle).X > parent.PointAt(Spot.Middle).X;
        var side = isRight ? -1 : 1;
        (indicator.Place, indicator.LocalScale) = (new(side * IndicatorOffset, 0), new(-side, 1, 1));
    }

    protected override void Deactivated()
    {
        LiftPointer();
        longPressTriggered = false;
    }

    void HandlePointerDown() => (timePressStarted, isPointerDown, longPressTriggered) = (Time.Now, true, false);

    /// <summary>
    /// A tap uses the skill, even if the finger has slipped off the button. Holding the button opens the panel for choosing a card; letting go
    /// before it opens does nothing. Where cards can't be changed, a long press uses the skill as well.
    /// </summary>
    void HandlePointerUp()
    {
        var isTap = Time.Now - timePressStarted < LongPressDelay / 3 || isPointerDown && !MayChoose;
        LiftPointer();
        if (!longPressTriggered && isTap)
            SkillButton?.UseButton();
    }

    void LiftPointer() => (isPointerDown, indicator.Fill) = (false, 0);

    void IFrame.Frame()
    {
        if (!isPointerDown || longPressTriggered)
            return;
        var share = (float)(Time.Now - timePressStarted) / LongPressDelay;
        if (!Button.IsHeld)
            LiftPointer();
        else if (MayChoose && share <= 1)
            indicator.Fill = share;
        else if (MayChoose)
            ActionLongPress();
    }

    void ActionLongPress()
    {
        (longPressTriggered, indicator.Fill) = (true, 0);
        if (!UIQuickEquipActiveSkill.IsPossible)
            return;
        var slot = SkillCardController.Instance?.FindSlot(SkillButton?.GetActiveSkillType() ?? SkillType);
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.QuickEquipSkillCard, slot);
        AnalyticsController.Instance?.LogEvent("QuickEquipUsed");
    }
}

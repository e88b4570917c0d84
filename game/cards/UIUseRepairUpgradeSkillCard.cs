/*
 * Shows a card beside its upgraded version, and lets the player equip it, repair it, upgrade it or
 * pay to end a running upgrade. InitScreen checks and stores the card, so it must succeed before
 * Activated subscribes to the signals and draws the card through Init. The button handlers act on
 * the stored card and leave payment and rules to SkillCardController. Starting an upgrade redraws
 * the window in place, while using or repairing the card closes it. Paying to end the upgrade
 * closes it indirectly, through the OnUpgradeFinished signal.
 */
namespace Skirmora.UI;

/// <summary>The window in which the player can select a card for battle, repair it or upgrade it.</summary>
public sealed class UIUseRepairUpgradeSkillCard : UIFeedbackPanelBase
{
    /// <summary>
    /// The window has three columns, at -396, 0 and 396: the current card with the use button, the
    /// condition with the repair button, and the upgraded card with the upgrade or skip button.
    /// </summary>
    const float Column = 396, CardHeight = 66, TimeHeight = -172;

    /// <summary>The tutorial's dialog after the first upgrade has begun.</summary>
    const int DialogOfUpgrade = 303;

    readonly UIGambleSkillCard currentSkillCard = new() { ShowsTime = false, Element = { Place = new(-Column, CardHeight) } };
    readonly Caption currentSkillHealthText = new("", 34) { Stretch = Vector2.One, Size = new(-40, -8), Place = new(0, 1) };
    readonly CardFace targetSkillCard = new() { Place = new(Column, CardHeight) };
    readonly Image godray = new("shine") { Place = new(Column, CardHeight), Size = new(470, 470) };
    readonly CardGain gain = new() { Place = new(0, 50), Size = new(450, 300) };
    readonly Label duration = new() { Place = new(Column, TimeHeight), Size = new(370, 60), FontSize = 30, Color = Tone.Ink, Wraps = true };
    readonly UIUpgradeTimer upgradeTimer = new() { Element = { Place = new(Column, TimeHeight) } };
    readonly PriceButton repairButton = Button("Button.Repair", 0), upgradeButton = Button("Button.Upgrade", Column), skipButton = Button("Button.FinishNow", Column);
    readonly TextButton useButton = new("blue") { Anchor = Spot.Bottom, Place = new(-Column, Panel.Foot), Size = new(350, 116) };
    readonly RoundButton closeButton = new("red", "mark/close") { Anchor = Spot.TopRight, Pivot = Spot.Middle, Place = new(-30, -26) };
    readonly Panel window = new() { Size = new(1300, 770) };

    ActiveSkillData currentActiveSkillData = new();

    static PriceButton Button(string key, float place) => new(key) { Element = { Anchor = Spot.Bottom, Place = new(place, Panel.Foot), Size = new(350, 116) } };

    protected override Element ComposeWindow()
    {
        (useButton.OnClick, closeButton.OnClick) = (ActionOnUse, ActionClose);
        (repairButton.OnBuy, upgradeButton.OnBuy, skipButton.OnBuy) = (ActionOnRepair, ActionOnUpgrade, ActionOnSkip);
        currentSkillCard.InfoText.Size = new(380, 80);
        var health = new Image("panel/night") { Place = new(0, TimeHeight), Size = new(350, 60), Children = { currentSkillHealthText } };
        foreach (var part in (SceneObject[])
            [
                godray, targetSkillCard, gain, health, duration, currentSkillCard.Element, upgradeTimer.Element, useButton, repairButton.Element,
                upgradeButton.Element, skipButton.Element, closeButton,
            ])
            window.Children.Add(part);
        return window;
    }

    public override bool InitScreen(object? param, object? param2)
    {
        // Refusing the parameter leaves the previously stored card untouched.
        if (param is not ActiveSkillData { SkillType: not ActiveSkillType.None } card)
            return false;
        currentActiveSkillData = card;
        return true;
    }

    protected override void Activated()
    {
        base.Activated();
        Hear(UIFeedbackController.OnFeedbackScreenChanged, MakeRoom);
        Hear(SkillCardController.OnUpgradeFinished, HandleOnUpgradeFinished);
        // Linear easing keeps the speed constant, so that one turn runs into the next without a
        // visible pause.
        godray.TurnTo(360, 30).Eased(Ease.Linear).Repeat(Tween.Forever);
        Init(currentActiveSkillData);
    }

    /// <summary>
    /// Draws the given card but doesn't store it. The buttons act on currentActiveSkillData, so
    /// pass that same card.
    /// </summary>
    public void Init(ActiveSkillData activeSkillData)
    {
        // In the tutorial the close, use and repair buttons are all disabled or hidden, which
        // leaves the upgrade button and then the skip button as the way on.
        var (card, isInTutorial) = (activeSkillData, TutorialController.IsInTutorial);
        // The guide gets a function instead of an element, so that the answer can change from the
        // upgrade button to the skip button once the card is upgrading.
        if (isInTutorial)
            TutorialGuide.Ask(() => (card.IsUpgrading ? skipButton : upgradeButton).Element);
        closeButton.IsActiveSelf = !isInTutorial;
        window.Title.Text = card.Title;
        currentSkillCard.InitSkillCard(card, isInit: true);
        SetHealthText(card);
        ShowUpgrade(card);
        SetUseButton(card);
        var costs = card.GetRepairCosts();
        repairButton.SetPrice(costs.RewardType, costs.RewardValue);
        repairButton.IsUsable = !isInTutorial && card.Health < ActiveSkillData.MaxHealth;
    }

    void SetHealthText(ActiveSkillData card)
    {
        // The colour is picked from the rounded percentage, so it agrees with the number on
        // screen. A progress of 0.656 gives 66 and the third colour, while 0.654 gives 65 and the
        // second. The colour table needs at least three entries.
        var percent = (int)MathF.Round(100 * card.GetCurrentHealthProgress());
        currentSkillHealthText.Text = Texts.Get("CardPanel.Condition", percent);
        // Lighten the colour, because pure red is hard to read on the dark background.
        currentSkillHealthText.Color = Color.Lerp(Balancing.Instance.SkillHealthTextColor[percent < 33 ? 0 : percent < 66 ? 1 : 2], Color.White, 0.3f);
    }

    void ShowUpgrade(ActiveSkillData card)
    {
        // A card without a further upgrade stands in as its own target, so the right column is
        // still filled.
        var target = SkillCardController.Instance?.GetUpgradeOf(card) ?? card;
        targetSkillCard.Show(target.SkillType, target.Title, target.Stars, 1, 1);
        targetSkillCard.HideAmount();
        gain.Show(card, target);
        duration.Text = Texts.Get("CardPanel.Takes", Helpers.GetRichTextTimerFromTimeSpan(SkillCardController.UpgradeTimeOf(card), textSizeUnits: 28));
        // The duration and the timer share one place, and so do the upgrade and skip buttons.
        // These two lines must stay opposites, or the elements would overlap.
        duration.IsActiveSelf = upgradeButton.IsShown = !card.IsUpgrading;
        skipButton.IsShown = upgradeTimer.IsShown = card.IsUpgrading;
        upgradeButton.SetPrice(RewardType.Gold, card.UpgradePrice);
        skipButton.SetPrice(RewardType.Rubies, card.UpgradeSkipPrice);
        upgradeTimer.Init(card);
    }

    void SetUseButton(ActiveSkillData card)
    {
        var cards = SkillCardController.Instance!;
        // Also counts as equipped when no skills are equipped but the controller still returns
        // data for this card's type. The && binds tighter than the ||.
        var isEquipped = cards.IsSkillCardSelected(card) || !cards.HasEquipedSkills() && cards.GetCurrentActiveSkillData(card.SkillType) != null;
        useButton.Caption.Says("Button.GambleOrUseSkill." + (isEquipped ? "AlreadyEquipped" : cards.HasEquipedSkills() ? "NoEmptySlot" : "Use"));
        useButton.IsUsable = !TutorialController.IsInTutorial && !card.IsUpgrading && cards.CanAddSkill(card);
    }

    /// <summary>Closes the window when the card was upgraded, to show the new one flying to its place.</summary>
    void HandleOnUpgradeFinished(ActiveSkillData current, ActiveSkillData upgrade)
    {
        // The signal can concern another card, whose upgrade must not close this window.
        if (current == currentActiveSkillData)
            ActionClose();
    }

    void ActionOnUse()
    {
        SkillCardController.Instance?.AddSkillToSelection(currentActiveSkillData);
        SkillCardController.Instance?.Remember();
        ActionClose();
    }

    void ActionOnRepair()
    {
        // Read before the repair, which can change it, because the repair screen is given the
        // earlier health too. A refused repair leaves this window open.
        var before = currentActiveSkillData.Health;
        if (!SkillCardController.Repair(currentActiveSkillData))
            return;
        ActionClose();
        MainUIController.Instance?.OpenScreen(GameScreen.VideoSkillRepair, currentActiveSkillData, (before, false));
    }

    void ActionOnUpgrade()
    {
        if (!SkillCardController.BuyUpgrade(currentActiveSkillData))
            return;
        // Redraws so that a card that is now upgrading shows its timer and skip button. In the
        // tutorial this also renews the guide's request before the dialog appears.
        Init(currentActiveSkillData);
        if (TutorialController.IsInTutorial)
            CharacterDialog.Instance?.ShowTutorialDialog(DialogOfUpgrade, Enums.DialogSpeaker.SoldierNeutral, Enums.DialogButtons.TapContinue);
    }

    /// <summary>
    /// Neither redraws nor closes here, because HandleOnUpgradeFinished closes the window when the
    /// signal names this card.
    /// </summary>
    void ActionOnSkip() => SkillCardController.Instance?.BuyEndOfUpgrade(currentActiveSkillData);
}

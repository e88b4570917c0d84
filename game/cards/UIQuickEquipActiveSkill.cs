namespace Skirmora.UI;

/// <summary>
/// Lets the player choose another card for a slot during a battle. It is at the bottom of the screen, so that the army stays visible. It lists
/// the player's cards, usable ones first, and closes by itself when the army can't take a card any more.
/// </summary>
public sealed class UIQuickEquipActiveSkill : UIFeedbackPanelBase, IFrame
{
    const float CardScale = 0.5f, SecondsToCome = 0.15f;
    const int FewestColumns = 5, MostColumns = 9;

    readonly Grid cards = new() { Anchor = Spot.Bottom, Align = Spot.Bottom, Place = new(0, 34), Spacing = new(22, 26) };
    readonly Caption title = new("", 44) { Anchor = Spot.Top, Place = new(0, -12), Size = new(760, 54) };
    readonly RoundButton closeButton = new("red", "mark/close") { Anchor = Spot.TopRight, Pivot = Spot.Middle, Place = new(-12, -12), Size = new(84, 84) };
    readonly Image window = new("panel/night") { Anchor = Spot.Bottom, TakesPresses = true };
    int slot;

    /// <summary>Raised when the panel shows the sword card that the tutorial asks for.</summary>
    public static Signal<SceneObject> OnTutorialSwordSkillInitComplete { get; } = new();

    /// <summary>The first card. If any card is usable, this one is.</summary>
    public Element? FirstCard => cards.Children.Count > 0 ? (Element)cards.Children[0] : null;

    /// <summary>Whether the player's army can take a new card now.</summary>
    public static bool IsPossible =>
        !ContestRules.Now.LendsArrows
        && SwarmGroupController.Instance is { IsGoldenGoat: false } army && army.IsAlive();

    /// <summary>Transparent, so that the battle isn't darkened.</summary>
    protected override Color Veil => Color.Clear;

    protected override Element ComposeWindow()
    {
        closeButton.OnClick = ActionClose;
        // Create all entries in advance, so that the battle doesn't stall when the panel opens.
        foreach (var card in SkillCardController.Instance?.GetAllSkillDatas().Values ?? [])
        {
            var entry = new UIQuickEquipSkillCard { Scale = CardScale };
            cards.Children.Add(entry);
            entry.InitSkillCard(card, isInit: true);
        }
        foreach (var part in (Element[])[title, cards, closeButton])
            window.Children.Add(part);
        // Grows from the bottom of the screen, not from the middle. A press outside the window closes it.
        var stage = new TallStage(1.5f, window) { Anchor = Spot.Bottom, Stretch = Vector2.One, Children = { window } };
        var beside = new Button { Stretch = Vector2.One, Color = Color.Clear, OnClick = LeaveUnlessTutorial };
        return new() { Stretch = Vector2.One, Children = { beside, stage } };
    }

    void LeaveUnlessTutorial()
    {
        if (!TutorialController.IsInTutorial)
            ActionClose();
    }

    /// <param name="param">The number of the slot, from 0.</param>
    public override bool InitScreen(object? param, object? param2)
    {
        if (param is not (int and >= 0 and var number) || !IsPossible || SkillCardController.Instance is not { } controller)
            return false;
        slot = number;
        var owned = controller.GetAllSkillDatas().Values.Where(card => card.Amount > 0).ToArray();
        Array.Sort(owned, CompareUse);
        for (var i = 0; i < cards.Children.Count; i++)
            FillSkillEntry(cards.Children[i].Get<UIQuickEquipSkillCard>()!, i < owned.Length ? owned[i] : null);
        title.Says(Array.Exists(owned, UIQuickEquipSkillCard.IsUsable) ? "QuickEquip.Title" : "QuickEquip.None");
        cards.Columns = Screen.Height > Screen.Width ? FewestColumns : Math.Clamp(owned.Length, FewestColumns, MostColumns);
        var lines = (owned.Length + cards.Columns - 1) / cards.Columns;
        window.Size = new(60 + cards.Columns * (CardFace.CardSize.X * CardScale + 22), 100 + lines * (CardFace.CardSize.Y * CardScale + 26));
        return true;
    }

    /// <summary>Sorts usable cards first, and then by stars.</summary>
    static int CompareUse(ActiveSkillData one, ActiveSkillData other)
    {
        var use = UIQuickEquipSkillCard.IsUsable(other).CompareTo(UIQuickEquipSkillCard.IsUsable(one));
        return use != 0 ? use : one.Stars != other.Stars ? other.Stars - one.Stars : one.Id - other.Id;
    }

    static void FillSkillEntry(UIQuickEquipSkillCard entry, ActiveSkillData? card)
    {
        entry.IsShown = card != null;
        if (card == null)
            return;
        entry.InitSkillCard(card, isInit: true);
        if (TutorialController.IsInTutorial && card is { Stars: 2, SkillType: ActiveSkillType.Sword })
            OnTutorialSwordSkillInitComplete.Raise(entry.Element);
    }

    protected override void Activated()
    {
        base.Activated();
        closeButton.IsActiveSelf = !TutorialController.IsInTutorial;
        Hear(UIFeedbackController.OnFeedbackScreenChanged, GiveWay);
    }

    protected override void StartOpenAnimation()
    {
        GoWindow.LocalScale = Vector3.One;
        window.Place = new(0, -window.Size.Y);
        window.MoveTo(new Vector2(0, 18), SecondsToCome).Eased(Ease.OutQuad);
    }

    /// <summary>Closes the panel when another window opens, such as the question whether to leave the battle.</summary>
    void GiveWay(FeedbackScreen next)
    {
        if (next is not (FeedbackScreen.None or FeedbackScreen.QuickEquipSkillCard))
            IsShown = false;
    }

    void IFrame.Frame()
    {
        if (!IsPossible)
            ActionClose();
    }

    public void ActionQuickEquipSkill(ActiveSkillData activeSkillData)
    {
        SkillCardController.Instance?.ReplaceSkillFromSelection(slot, activeSkillData.Id);
        ActionClose();
    }
}

namespace Skirmora.UI;

/// <summary>
/// The page with all cards: a column for each skill, and a row for each number of stars. Beside them are the slots for the next battle.
/// </summary>
public sealed class UISkillCardMenu : Widget
{
    const float GridWidth = 800, DeskWidth = 560, SlotScale = 0.7f;

    /// <summary>The scale of the cards if there are no more than six columns.</summary>
    const float LargestEntry = 0.45f;

    const float LineHeight = 168;

    /// <summary>The height of the names above the columns.</summary>
    const float HeadHeight = 38;

    const float SecondsToFly = 0.7f, SecondsBeforeRepaired = 0.5f;

    sealed class Entry : UISkillCard
    {
        protected override Element Compose()
        {
            Face.WithoutTitle();
            return base.Compose();
        }

        protected override bool CanPress(ActiveSkillData card, int free) => card.SkillType != ActiveSkillType.None && free > 0;

        /// <summary>Shows one copy fewer than the player has, because the new copy is still flying to its place.</summary>
        public void AwaitCard(ActiveSkillData card)
        {
            var free = Math.Max(0, GetFreeAmount(card) - 1);
            Face.SetAmount(free);
            Face.SetSpent(free == 0);
            Face.SetStars(free == 0 ? 0 : card.Stars);
        }
    }

    /// <summary>A slot whose card can always be pressed, even if the player has no other copy of it.</summary>
    sealed class Slot : UISelectedSkillCard
    {
        protected override bool CanPress(ActiveSkillData card, int free) => card.SkillType != ActiveSkillType.None;
    }

    readonly Dictionary<int, Entry> displayedSkillCards = [];
    readonly Element cards = new() { Size = new(GridWidth, Parts.Height) };
    readonly Slot[] slots = [new() { Scale = SlotScale, MayRemove = true }, new() { Scale = SlotScale, MayRemove = true }];
    readonly Label hint = new() { Place = new(0, -66), Size = new(DeskWidth - 20, 124), FontSize = 32, Color = Tone.Ink, Wraps = true };
    readonly Element page = new("cards") { Stretch = Vector2.One };

    /// <summary>Raised when a card starts flying to its place.</summary>
    public static Signal OnSkillCardFlyingAnimationStarted { get; } = new();

    public static Signal OnSkillCardFlyingAnimationFinished { get; } = new();

    /// <summary>The element that contains all cards.</summary>
    public Element Cards => cards;

    /// <summary>One of the player's own cards, preferably one that isn't in a slot.</summary>
    public Element? FirstOwnCard => displayedSkillCards.Values
        .Where(static entry => entry.GetActiveSkillData() is { Amount: > 0 })
        .MaxBy(static entry => SkillCardController.Instance?.IsSkillCardSelected(entry.GetActiveSkillData()!) == false)?.Element;

    protected override Element Compose()
    {
        var play = new BattleButton { Anchor = Spot.Bottom, Size = new(DeskWidth, 116) };
        var equipment = new Grid
        {
            Anchor = Spot.Top,
            Place = new(0, -16),
            Size = new(DeskWidth, CardFace.CardSize.Y * SlotScale),
            Spacing = new(20, 0),
            Children = { slots[0], slots[1], new UIHeroSummonedSkillCard { Scale = SlotScale } },
        };
        page.Children.Add(new Parts(cards, new Element { Size = new(DeskWidth, Parts.Height), Children = { equipment, hint, play } }));
        return page;
    }

    protected override void Activated()
    {
        Hear(SkillCardController.OnSkillCardSelectionStateChanged, (_, _) => ShowSlots(isInit: false));
        Hear(SkillCardController.OnSkillCardAmountChanged, ShowHint);
        Hear(SkillCardController.OnUpgradeFinished, HandleOnUpgradeFinished);
        Hear(UIUpgradeScreen.OnSkillRepairFinish, card => Run(PlaySkillCardFlyAnimation(null, card, SecondsBeforeRepaired)));
        Hear(SaveController.OnSaveGameLoaded, Fill);
        Hear(Texts.OnLanguageChanged, Fill);
        Fill();
        AskForRepair();
    }

    protected override void Deactivated()
    {
        UpgradesInputBlocker.Instance?.SetActive(false);
        Clear();
    }

    void Clear()
    {
        displayedSkillCards.Clear();
        foreach (var old in cards.Children.ToArray())
            old.Destroy();
    }

    void Fill()
    {
        if (SkillCardController.Instance is not { } controller)
            return;
        Clear();
        var columns = controller.Skills.Index().ToDictionary(entry => entry.Item, entry => entry.Index);
        var width = GridWidth / columns.Count;
        var share = Math.Min(1, 6f / columns.Count);
        foreach (var (skill, column) in columns)
            cards.Children.Add(new InkCaption(Texts.Get($"Skill.{skill}"), 28 * share)
            {
                Anchor = Spot.TopLeft,
                Place = new(column * width, 0),
                Size = new(width - 8, HeadHeight),
            });
        foreach (var card in controller.GetAllSkillDatas().Values)
            if (columns.TryGetValue(card.SkillType, out var column) && card.Stars is >= 1 and <= SpritePool.MostStars)
                CreateSkillEntry(card, (column + 0.5f) * width, LargestEntry * share);
        ShowSlots(isInit: true);
    }

    void CreateSkillEntry(ActiveSkillData card, float x, float scale)
    {
        var entry = new Entry
        {
            Scale = scale,
            Element =
            {
                Anchor = Spot.TopLeft,
                Pivot = Spot.Middle,
                Place = new(x, -HeadHeight - (card.Stars - 0.5f) * LineHeight),
            },
        };
        cards.Children.Add(entry);
        entry.InitSkillCard(card, isInit: true);
        displayedSkillCards.Add(card.Id, entry);
    }

    void ShowSlots(bool isInit)
    {
        var selected = SkillCardController.Instance!.GetCurrentSelectedSkillCards();
        for (var i = 0; i < slots.Length; i++)
            if (isInit || slots[i].GetActiveSkillData() != selected[i])
                slots[i].InitSkillCard(selected[i], isInit);
        ShowHint();
    }

    /// <summary>Shows a hint about what the player can do next.</summary>
    void ShowHint()
    {
        var controller = SkillCardController.Instance!;
        var owned = controller.GetAllSkillDatas().Values.Where(card => card.Amount > 0).ToArray();
        hint.Text = Texts.Get(
            owned.Length == 0 ? "CardMenu.Hint.None"
            // In the tutorial the player should upgrade a card, which this hint explains.
            : TutorialController.IsInTutorial ? "CardMenu.Hint.Full"
            : owned.Any(controller.CanAddSkill) ? "CardMenu.Hint.Free"
            : controller.HasEquipedSkills() ? "CardMenu.Hint.Full"
            : "CardMenu.Hint.More");
    }

    static void AskForRepair()
    {
        if (!TutorialController.IsInTutorial && MainUIController.Instance is { CheckRepairAtSkillCardMenu: true }
            && SkillCardController.Instance?.CheckForRepairEquipdSkills(onlySelected: false) is { } worn)
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.AskForSkillRepair, worn, false);
    }

    void HandleOnUpgradeFinished(ActiveSkillData current, ActiveSkillData upgrade)
    {
        if (displayedSkillCards.TryGetValue(upgrade.Id, out var entry))
            entry.AwaitCard(upgrade);
        Run(PlaySkillCardFlyAnimation(current == upgrade ? null : current, upgrade, delay: 0));
    }

    /// <summary>
    /// Makes an upgraded card fly from its old place to its new one. The player already has the card, so this may be interrupted at any time.
    /// </summary>
    IEnumerator<Wait> PlaySkillCardFlyAnimation(ActiveSkillData? current, ActiveSkillData target, float delay)
    {
        UpgradesInputBlocker.Instance?.SetActive(true);
        yield return Wait.Seconds(delay);
        if (FindCard(target) is { } end)
        {
            // The cards fill the page, which makes them larger in a narrow window. This one flies over the page itself.
            var flyingSkillCard = new UIFlyingSkillCard { Scale = displayedSkillCards[target.Id].Scale * cards.Scale.X / page.Scale.X };
            page.Children.Add(flyingSkillCard);
            flyingSkillCard.InitSkillCard(target, isInit: true);
            var start = current != null && displayedSkillCards.TryGetValue(current.Id, out var old) ? old.Element : page;
            flyingSkillCard.PlayFlyingSkillCardAnimation(start.Position, end.Element.Position, SecondsToFly);
            OnSkillCardFlyingAnimationStarted.Raise();
            yield return Wait.Seconds(SecondsToFly);
            foreach (var view in (UISkillCard[])[displayedSkillCards[target.Id], .. slots.Where(slot => slot.GetActiveSkillData() == target)])
                view.InitSkillCard(target, isInit: true);
            end.PunchHighlightCard();
        }
        OnSkillCardFlyingAnimationFinished.Raise();
        UpgradesInputBlocker.Instance?.SetActive(false);
    }

    /// <summary>Finds the element that shows a card. If the only copy of the card is in a slot, returns that slot.</summary>
    UISkillCard? FindCard(ActiveSkillData card) =>
        card.Amount == 1 && Array.Find(slots, slot => slot.GetActiveSkillData() == card) is { } slot
            ? slot : displayedSkillCards.GetValueOrDefault(card.Id);
}

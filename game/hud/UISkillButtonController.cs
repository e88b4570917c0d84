using static Skirmora.ActiveSkills.ActiveSkillType;

namespace Skirmora.UI;

/// <summary>The slots for the player's skills at the lower edge of the screen: one for each card, and one for the hero.</summary>
public sealed class UISkillButtonController : Widget, IFrame
{
    const int HeroSlot = 2;

    static readonly Vector2 Corner = new(36, 40);

    readonly Element left = Slot(Spot.BottomLeft, Corner, 150), right = Slot(Spot.BottomRight, Corner * new Vector2(-1, 1), 150);
    readonly Element hero = Slot(Spot.BottomRight, new(-46, 222), 150);
    readonly Element heroSkillEmptyObject = Slot(Spot.BottomRight, new(-56, 216), 110);

    /// <summary>The card in each slot, even while the slot is hidden.</summary>
    readonly ActiveSkillData?[] shown = [null, null, null];

    /// <summary>The button in the slot of the first card: it uses the card, or chooses one.</summary>
    public Button? LeftButton => left.Children.OfType<Button>().FirstOrDefault();

    /// <summary>Whether the first slot offers cards even in a guided battle.</summary>
    public bool OffersFirstCard { get; set; }

    static Element Slot(Vector2 corner, Vector2 place, float side) => new Image("skill/empty")
    {
        Anchor = corner,
        Place = place,
        Size = new(side, side),
        IsActiveSelf = false,
        Components = { new BattleSign(SignRank.Panel) },
    };

    protected override Element Compose()
    {
        hero.LocalScale = new(0.87f);
        heroSkillEmptyObject.Children.Add(new Image(Signs.Heroes) { Size = new(64, 64), Alpha = 0.55f });
        return new("skills") { Stretch = Vector2.One, Children = { left, right, hero, heroSkillEmptyObject } };
    }

    protected override void Created() => HearWhenOn(SkillCardController.OnSkillCardBroken, HandleOnSkillCardBroken);

    protected override void Activated()
    {
        if (HeroSkillController.IsHeroLogicUnlocked() || heroSkillEmptyObject.Children.Count > 1)
            return;
        heroSkillEmptyObject.Children.Add(new Image("icon/lock") { Size = new(52, 52), Place = new(26, -26) });
        heroSkillEmptyObject.Children.Add(new Caption($"{Balancing.Instance.HeroUnlockLevel}", 40) { Place = new(-26, -30) });
    }

    void HandleOnSkillCardBroken(ActiveSkillData card)
    {
        var slot = Array.IndexOf(shown, card);
        if (slot >= 0)
            SlotAt(slot).Children.Add(new BrokenCard(card));
        GuiGame.Instance?.ShowPlayerFeedbackText(Texts.Get("FeedbackFight.CardBroken", card.Title));
    }

    Element SlotAt(int slot) => slot switch { 0 => left, 1 => right, _ => hero };

    /// <summary>Updated in every frame, so that the slots always match the state of the battle.</summary>
    void IFrame.Frame()
    {
        var army = SwarmGroupController.Instance;
        var contest = ContestRules.Now;
        var state = army?.GetCurrentSwarmState() ?? SwarmController.SwarmState.Normal;
        for (var slot = 0; slot < HeroSlot; slot++)
            Show(slot, army == null ? null : Choose(slot, army, contest, state));
        // The arrow festival hides the hero's slot, but not while his goat is still running, so that the player can make it explode.
        var isHerosTime = (!contest.LendsArrows || army?.GroupTerrorGoat != null) && MatchRules.Now.IsWholeRound;
        Show(HeroSlot, isHerosTime && army is { IsGoldenGoat: false } && state != SwarmController.SwarmState.RangeAttack ? army.HeroSkillData : null);
        heroSkillEmptyObject.IsActiveSelf = isHerosTime && state == SwarmController.SwarmState.Normal && army?.HeroSkill == null;
    }

    ActiveSkillData? Choose(int slot, SwarmGroupController army, ContestRules contest, SwarmController.SwarmState state)
    {
        if (SkillCardController.Instance is not { } cards || army.IsGoldenGoat || state is not
            (SwarmController.SwarmState.Normal or SwarmController.SwarmState.Split or SwarmController.SwarmState.RangeAttack))
            return null;
        var selected = cards.GetCurrentSelectedSkillCards();
        var card = contest.LendsArrows ? ChooseForFestival(slot, selected, army) : selected[slot];
        if (card is { Id: 0 } && !MatchRules.Now.IsWholeRound && !(OffersFirstCard && slot == 0))
            return null;
        // Aiming needs the whole screen, so only the button that cancels the shot is shown.
        return state == SwarmController.SwarmState.RangeAttack && card?.SkillType != ActiveSkillType.RangeAttack ? null : card;
    }

    /// <summary>In the arrow festival, everybody can shoot, and the only other skills allowed are split and speed.</summary>
    static ActiveSkillData? ChooseForFestival(int slot, IReadOnlyList<ActiveSkillData> selected, SwarmGroupController army)
    {
        var arrowSlot =
            selected[0].SkillType == ActiveSkillType.RangeAttack ? 0
            : selected[1].SkillType == ActiveSkillType.RangeAttack ? 1
            : selected[0].SkillType == Split ? 1
            : selected[1].SkillType == Split ? 0
            : selected[0].SkillType == Speed ? 1
            : 0;
        if (slot == arrowSlot)
            return army.GetActiveSkill(ActiveSkillType.RangeAttack)?.GetActiveSkillData();
        return selected[slot].SkillType is Split or Speed ? selected[slot] : null;
    }

    void Show(int slot, ActiveSkillData? card)
    {
        var place = SlotAt(slot);
        place.IsActiveSelf = card != null;
        if (card == null || card == shown[slot])
            return;
        shown[slot] = card;
        foreach (var old in place.Children.Where(child => child is not BrokenCard).ToArray())
            old.Destroy();
        if (card.Id == 0)
            place.Children.Add(new UIQuickEquipSkillButton(slot));
        else if (card.Kind.IsLasting)
            place.Children.Add(new LastingSkill(card));
        else
            place.Children.Add(new UISkillButton(card, slot switch { 0 => Key.W, 1 => Key.E, _ => Key.R }));
    }
}

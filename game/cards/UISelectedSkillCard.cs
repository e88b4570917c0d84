namespace Skirmora.UI;

/// <summary>One of the two slots for cards that go into battle, with its card.</summary>
public class UISelectedSkillCard : UISkillCard
{
    readonly RoundButton selectedSkillCardRemoveButton = new("red", "mark/cross")
    {
        Anchor = Spot.TopLeft,
        Pivot = Spot.Middle,
        // Inside its own card: between two cards it wouldn't be clear which one it removes.
        Place = new(36, -36),
        Size = new(76, 76),
        IsActiveSelf = false,
    };

    /// <summary>Whether the player can take the card out again.</summary>
    public bool MayRemove { get; init; }

    protected override Element Compose()
    {
        selectedSkillCardRemoveButton.OnClick = ActionRemoveSkill;
        Face.Children.Add(selectedSkillCardRemoveButton);
        return base.Compose();
    }

    public bool IsThisSlotInUse() => GetCurrentActiveSkillId() > 0;

    public override void InitSkillCard(ActiveSkillData skillData, bool isInit)
    {
        base.InitSkillCard(skillData, isInit);
        ShowWhole(skillData);
        selectedSkillCardRemoveButton.IsActiveSelf = MayRemove && IsThisSlotInUse();
        if (!isInit && IsThisSlotInUse())
            AppearCard();
    }

    /// <summary>The card that goes into battle is never greyed out, nor counted: there is always one.</summary>
    void ShowWhole(ActiveSkillData card)
    {
        Face.SetSpent(false);
        Face.SetStars(card.Stars);
        Face.HideAmount();
    }

    public void ActionRemoveSkill()
    {
        if (CurrentSkillData is not { } card || SkillCardController.Instance is not { } cards)
            return;
        cards.RemoveSkillFromSelection(card);
        cards.Remember();
    }

    protected override void HandleOnSkillCardSelectionStateChanged(ActiveSkillData skillData, bool selected)
    {
        if (skillData.Id != CurrentSkillData?.Id)
            return;
        base.HandleOnSkillCardSelectionStateChanged(skillData, selected);
        ShowWhole(skillData);
        selectedSkillCardRemoveButton.IsActiveSelf = MayRemove && selected;
    }

    protected override void HandleOnSkillCardAmountChanged(ActiveSkillData skillData)
    {
        // The slot holds one card, however many there are. The next one of its kind may be undamaged.
        if (Holds(skillData))
            Face.SetHealth(skillData.GetCurrentHealthProgress());
    }
}

namespace Skirmora.UI;

/// <summary>One of the two places for cards that go into battle, with the card in it.</summary>
public class UISelectedSkillCard : UISkillCard
{
    readonly RoundButton selectedSkillCardRemoveButton = new("red", "mark/cross")
    {
        Anchor = Spot.TopLeft,
        Pivot = Spot.Middle,
        // Within its own card: between two cards one wouldn't know which it takes out.
        Place = new(36, -36),
        Size = new(76, 76),
        IsActiveSelf = false,
    };

    /// <summary>Lets the player take the card out again.</summary>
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

    /// <summary>The card that goes into battle is never greyed out, nor counted: here lies one.</summary>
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
        // However many there are, the slot holds one. The next one of its kind may be whole.
        if (Holds(skillData))
            Face.SetHealth(skillData.GetCurrentHealthProgress());
    }
}

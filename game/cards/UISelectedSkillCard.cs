namespace Skirmora.UI;

/// <summary>One of the two slots for the cards that go into battle.</summary>
public class UISelectedSkillCard : UISkillCard
{
    readonly RoundButton selectedSkillCardRemoveButton = new("red", "mark/cross")
    {
        Anchor = Spot.TopLeft,
        Pivot = Spot.Middle,
        // The button is well inside the card, so that it is clear which card it removes.
        Place = new(36, -36),
        Size = new(76, 76),
        IsActiveSelf = false,
    };

    /// <summary>Whether the player can remove the card.</summary>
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

    /// <summary>Shows the card in colour and without a number, because a slot always holds exactly one copy.</summary>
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
        // A slot doesn't show the number of copies, but the next copy may be less worn out than the last.
        if (Holds(skillData))
            Face.SetHealth(skillData.GetCurrentHealthProgress());
    }
}

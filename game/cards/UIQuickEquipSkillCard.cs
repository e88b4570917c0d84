namespace Skirmora.UI;

/// <summary>A card that the player can put into a slot in the middle of a battle.</summary>
public sealed class UIQuickEquipSkillCard : UISkillCard
{
    protected override Element Compose()
    {
        Face.WithoutTitle();
        return base.Compose();
    }

    protected override void Activated()
    {
        // Unlike other cards, this one doesn't listen for changes, because it is only shown briefly, and set again each time.
    }

    protected override void Deactivated() => SetSelected(false);

    /// <summary>Whether the card can be put into a slot now. The army can't have the same skill twice.</summary>
    public static bool IsUsable(ActiveSkillData card) =>
        card is { Amount: > 0, IsUpgrading: false } && SkillCardController.Instance?.GetCurrentActiveSkillData(card.SkillType) == null;

    protected override bool CanPress(ActiveSkillData card, int free) => IsUsable(card);

    public override void InitSkillCard(ActiveSkillData skillData, bool isInit)
    {
        base.InitSkillCard(skillData, isInit);
        SetSelected(IsPressable);
        if (!IsPressable)
            DisableCard();
    }

    public override void ActionAddSkill()
    {
        if (CurrentSkillData is { } card)
            Element.GetInParents<UIQuickEquipActiveSkill>()?.ActionQuickEquipSkill(card);
    }
}

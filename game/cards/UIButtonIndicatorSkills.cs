namespace Skirmora.UI;

/// <summary>A badge that counts changes to the player's cards while the button is visible.</summary>
public sealed class UIButtonIndicatorSkills : UIButtonIndicator
{
    protected override void Activated()
    {
        Hear(SkillCardController.OnSkillCardAmountChanged, HandleOnSkillCardAmountChanged);
        SetIndicator(0, increase: false);
    }

    void HandleOnSkillCardAmountChanged(ActiveSkillData activeSkillData) => SetIndicator(Count + 1, increase: true);
}

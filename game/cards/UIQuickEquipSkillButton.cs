namespace Skirmora.UI;

/// <summary>The button in an empty slot during a battle. It opens the panel for choosing a card.</summary>
/// <param name="slot">The slot's number, from 0.</param>
public sealed class UIQuickEquipSkillButton(int slot) : Widget
{
    protected override Element Compose() => new Button("round/green")
    {
        Size = new(104, 104),
        OnClick = ActionOpenQuickEquipSkillCard,
        Children = { new Image("mark/plus") { Stretch = new(0.58f), Place = new(0, 4) } },
    };

    void ActionOpenQuickEquipSkillCard()
    {
        if (UIQuickEquipActiveSkill.IsPossible && SkillCardController.Instance is { } cards && !cards.HasEquipedSkills())
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.QuickEquipSkillCard, slot);
    }
}

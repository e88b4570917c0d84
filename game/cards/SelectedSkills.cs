namespace Skirmora.UI;

/// <summary>The two cards that go into the next battle. A press puts another skill in a card's place.</summary>
public sealed class SelectedSkills : Widget
{
    sealed class Slot(int index) : UISelectedSkillCard
    {
        protected override bool CanPress(ActiveSkillData card, int free) => card.Id != 0;

        public override void ActionAddSkill()
        {
            AudioLocator.GetAudio().PlaySound(SoundId.EquipSkill);
            FreeCards.Instance?.Change(index);
        }
    }

    public const float CardScale = 0.62f, Gap = 14;

    public static readonly float Width = 2 * CardScale * CardFace.CardSize.X + Gap;

    readonly Slot selectedSkill1 = new(0) { Scale = CardScale };
    readonly Slot selectedSkill2 = new(1) { Scale = CardScale };

    protected override Element Compose() =>
        new Grid { Align = Spot.BottomRight, Spacing = new(Gap, 0), Children = { selectedSkill1, selectedSkill2 } };

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, ShowCards);
        Hear(SkillCardController.OnSkillCardSelectionStateChanged, HandleOnSkillCardSelectionStateChanged);
        ShowCards();
    }

    void HandleOnSkillCardSelectionStateChanged(ActiveSkillData skillData, bool isAddedToSelectedSkillCards)
    {
        ShowCards();
        if (isAddedToSelectedSkillCards)
            (selectedSkill1.GetActiveSkillData() == skillData ? selectedSkill1 : selectedSkill2).QuickPunchHighlightCard();
    }

    void ShowCards()
    {
        if (SkillCardController.Instance?.GetCurrentSelectedSkillCards() is not { } cards)
            return;
        selectedSkill1.InitSkillCard(cards[0], isInit: true);
        selectedSkill2.InitSkillCard(cards[1], isInit: true);
    }
}

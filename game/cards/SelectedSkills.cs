namespace Skirmora.UI;

/// <summary>The two cards for the next battle. A press opens the menu with all cards.</summary>
public sealed class SelectedSkills : Widget
{
    sealed class Slot : UISelectedSkillCard
    {
        readonly Image plus = new("mark/plus") { Size = new(110), Color = Color.White.WithAlpha(0.5f) };

        protected override Element Compose()
        {
            Face.Children.Add(plus);
            return base.Compose();
        }

        public override void InitSkillCard(ActiveSkillData skillData, bool isInit)
        {
            base.InitSkillCard(skillData, isInit);
            plus.IsActiveSelf = !IsThisSlotInUse();
        }

        protected override bool CanPress(ActiveSkillData card, int free) => true;

        public override void ActionAddSkill() => MainUIController.Instance?.OpenScreen(GameScreen.SkillCardMenu);
    }

    public const float CardScale = 0.62f, Gap = 14;

    public static readonly float Width = 2 * CardScale * CardFace.CardSize.X + Gap;

    readonly Slot selectedSkill1 = new() { Scale = CardScale };
    readonly Slot selectedSkill2 = new() { Scale = CardScale };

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

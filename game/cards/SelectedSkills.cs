namespace Skirmora.UI;

/// <summary>The two cards that go into the next battle. A press puts another skill in a card's place.</summary>
public sealed class SelectedSkills : Widget
{
    static readonly Vector2 CardSize = new(150, 204);

    readonly Button selectedSkill1 = new() { Size = CardSize };
    readonly Button selectedSkill2 = new() { Size = CardSize };

    protected override Element Compose()
    {
        selectedSkill1.OnClick = () => FreeCards.Instance?.Change(0);
        selectedSkill2.OnClick = () => FreeCards.Instance?.Change(1);
        selectedSkill1.OnPress = selectedSkill2.OnPress = () => AudioLocator.GetAudio().PlaySound(SoundId.EquipSkill);
        return new Grid { Align = Spot.BottomRight, Spacing = new(14, 0), Children = { selectedSkill1, selectedSkill2 } };
    }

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
            (SkillCardController.Instance!.GetCurrentSelectedSkillCards()[0] == skillData ? selectedSkill1 : selectedSkill2).PunchScale(0.1f, 0.35f);
    }

    void ShowCards()
    {
        if (SkillCardController.Instance?.GetCurrentSelectedSkillCards() is not { } cards)
            return;
        InitSkillCard(selectedSkill1, cards[0]);
        InitSkillCard(selectedSkill2, cards[1]);
    }

    static void InitSkillCard(Button place, ActiveSkillData card)
    {
        foreach (var old in place.Children.ToArray())
            old.Destroy();
        place.Picture = Pictures.Find(card.Id == 0 ? "card/empty" : $"card/{SkillPictures.ColorOf(card.SkillType)}");
        if (card.Id == 0)
            return;
        place.Children.Add(new Image("card/disc") { Size = new(112, 112), Place = new(0, 28) });
        place.Children.Add(new Image(SkillPictures.SignOf(card.SkillType)) { Size = new(88, 88), Place = new(0, 28) });
        place.Children.Add(new Caption("", 28) { Place = new(0, -57), Size = new(136, 40) }.Says($"Skill.{card.SkillType}"));
        place.Children.Add(new CardHealth(card));
        place.Children.Add(UISkillButton.ComposeStars(card));
    }
}

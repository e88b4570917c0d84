namespace Skirmora.UI;

/// <summary>Shows the player's hero and cards in the bottom right corner. On a tall screen, they are larger and sit above the army.</summary>
sealed class CardCorner : MainScreenPart
{
    /// <summary>On a tall screen, how far above the bottom edge these cards are, so that they don't cover the army.</summary>
    public const float TallHeight = 990;

    const float TallSize = 1.7f;

    readonly SelectedSkills cards = new();

    /// <summary>The hero's card, to the left of the two others.</summary>
    readonly UIHeroSummonedSkillCard hero = new() { Scale = SelectedSkills.CardScale };

    public CardCorner()
    {
        cards.Element.Anchor = Spot.BottomRight;
        Children.Add(cards);
        hero.Element.Anchor = Spot.BottomRight;
        Children.Add(hero);
    }

    public override void Arrange()
    {
        cards.Element.Place = new(-26, IsTall ? TallHeight : 30);
        cards.Element.LocalScale = hero.Element.LocalScale = new(IsTall ? TallSize : 1);
        hero.Element.Place = cards.Element.Place - new Vector2(SelectedSkills.Width + SelectedSkills.Gap, 0) * cards.Element.LocalScale.X;
    }
}

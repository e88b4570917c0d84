namespace Skirmora.UI;

/// <summary>Holds the player's hero and cards in the lower right corner. On a tall screen they are larger, above the army along the lower edge.</summary>
sealed class CardCorner : MainScreenPart
{
    /// <summary>How high the main screen's army reaches on a tall screen.</summary>
    public const float TallHeight = 990;

    const float TallSize = 1.7f;

    readonly SelectedSkills cards = new();

    /// <summary>Shown to the left of the two cards.</summary>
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

namespace Skirmora.UI;

/// <summary>Holds the player's cards in the lower right corner, or on a tall screen larger, above what fills its lower edge.</summary>
sealed class CardCorner : Element
{
    const float TallHeight = 580, TallSize = 1.7f;

    readonly SelectedSkills cards = new();

    public CardCorner()
    {
        Stretch = Vector2.One;
        cards.Element.Anchor = Spot.BottomRight;
        Children.Add(cards);
    }

    public override void Arrange()
    {
        var isTall = Extent.Y > Extent.X;
        cards.Element.Place = new(-26, isTall ? TallHeight : 30);
        cards.Element.LocalScale = new(isTall ? TallSize : 1);
    }
}

namespace Skirmora.UI;

/// <summary>Holds the ways to other screens in the lower left corner, or on a tall screen larger, above the army that fills its lower edge.</summary>
sealed class WaysCorner : Element
{
    const float TallSize = 1.4f;

    readonly Element ways;

    public WaysCorner(Element ways)
    {
        (this.ways, Stretch) = (ways, Vector2.One);
        Children.Add(ways);
    }

    public override void Arrange()
    {
        var isTall = Extent.Y > Extent.X;
        Place = new(0, isTall ? CardCorner.TallHeight : 0);
        ways.LocalScale = new(isTall ? TallSize : 1);
    }
}

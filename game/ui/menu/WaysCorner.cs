namespace Skirmora.UI;

/// <summary>Holds the ways to other screens in the lower left corner, or on a tall screen larger, above the army that fills its lower edge.</summary>
sealed class WaysCorner : MainScreenPart
{
    const float TallSize = 1.4f;

    readonly Element ways;

    public WaysCorner(Element ways)
    {
        this.ways = ways;
        Children.Add(ways);
    }

    public override void Arrange()
    {
        Place = new(0, IsTall ? CardCorner.TallHeight : 0);
        ways.LocalScale = new(IsTall ? TallSize : 1);
    }
}

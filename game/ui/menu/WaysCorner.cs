namespace Skirmora.UI;

/// <summary>Holds the buttons for other screens in the lower left corner. On a tall screen they are larger and above the army.</summary>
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

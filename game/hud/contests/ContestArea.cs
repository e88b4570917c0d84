namespace Skirmora.UI;

/// <summary>
/// The middle of the screen below the player's points, where a contest is shown. On a narrow screen the area shrinks to fit beside the score table.
/// </summary>
sealed class ContestArea : Element
{
    /// <summary>The width of the score table on the left, in units. The same space stays free on the right.</summary>
    const float Table = 372;

    public ContestArea() : base("contests") => (Anchor, Place, Size) = (Spot.Top, new(0, -102), new(980, 140));

    public override void Arrange() => LocalScale = new(Math.Min(1, (((Element)Parent!).Extent.X - 2 * Table) / Size.X));
}

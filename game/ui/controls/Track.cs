namespace Skirmora.UI;

/// <summary>A thin track along the lower edge of a panel, to be filled by bars.</summary>
sealed class Track : Image
{
    public Track() =>
        (Anchor, Place, Stretch, Size, Color) = (Spot.Bottom, new(0, 11), Vector2.UnitX, new(-32, 7), Color.Black.WithAlpha(0.5f));
}

namespace Skirmora.UI;

/// <summary>The background of a thin progress bar along the lower edge of a panel.</summary>
sealed class Track : Image
{
    public Track() =>
        (Anchor, Place, Stretch, Size, Color) = (Spot.Bottom, new(0, 11), Vector2.UnitX, new(-32, 7), Color.Black.WithAlpha(0.5f));
}

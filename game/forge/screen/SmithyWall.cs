namespace Skirmora.UI;

/// <summary>The wall of the smithy, lit by the fire from below. It fills the background of the screen.</summary>
sealed class SmithyWall : Image
{
    static readonly Color Plaster = Color.Of(0x43323F), Fire = Color.Of(0xFF8A2A);

    /// <summary>The positions of the bricks, relative to the middle of the bottom edge.</summary>
    static readonly Vector2[] Bricks =
    [
        new(-900, 640), new(130, 760), new(640, 560), new(980, 800), new(-120, 520), new(-700, 900),
        new(-330, 970), new(420, 990), new(-1180, 350), new(1150, 420), new(-1400, 860), new(1420, 930), new(-880, 130), new(870, 120),
    ];

    public SmithyWall()
    {
        (Stretch, Color) = (Vector2.One, Plaster);
        foreach (var place in Bricks)
            Children.Add(new Image("cutscene/bricks") { Anchor = Spot.Bottom, Place = place });
        foreach (var corner in (Vector2[])[Spot.BottomLeft, Spot.BottomRight])
            Children.Add(new Image("smithy/light") { Anchor = corner, Pivot = Spot.Middle, Size = new(1700, 1700), Color = Fire.WithAlpha(0.7f) });
    }
}

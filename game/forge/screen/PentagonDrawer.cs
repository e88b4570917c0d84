namespace Skirmora.UI;

/// <summary>The background of a radar chart: nested polygons with an icon at each corner.</summary>
sealed class PentagonDrawer : Element
{
    const int Rings = 4;

    static readonly Color Light = Color.Of(0xFFF3D6), Dark = Color.Of(0xD9BD94), Edge = Color.Of(0x7A5634);

    readonly Image[] signs;

    /// <param name="icons">The icon of each axis, clockwise from the top.</param>
    public PentagonDrawer(float size, string[] icons)
    {
        const float signSize = 36;
        Size = new(size);
        Children.Add(Field(size + 8, Edge));
        for (var ring = Rings; ring > 0; ring--)
            Children.Add(Field(size * ring / Rings, ring % 2 == 0 ? Dark : Light));
        signs = [.. icons.Select((icon, i) => new Image(icon) { Size = new(signSize), Place = Polygon.WayTo(i, icons.Length) * (size / 2 + 12) })];
        foreach (var sign in signs)
            Children.Add(sign);

        Polygon Field(float width, Color color) => new(icons.Length) { Size = new(width), Color = color };
    }

    /// <summary>Makes the icons of all axes with positive growth pulsate, until the next call.</summary>
    public void Beckon(float[] growth)
    {
        for (var i = 0; i < signs.Length; i++)
        {
            signs[i].StopTweens();
            signs[i].LocalScale = Vector3.One;
            if (growth[i] > 0)
                signs[i].ScaleTo(1.4f, 0.45f).Eased(Ease.InOutSine).ThereAndBack(Tween.Forever);
        }
    }
}

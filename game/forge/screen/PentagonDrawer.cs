namespace Skirmora.UI;

/// <summary>The web of a chart: fields one inside the other, and a sign at each corner.</summary>
sealed class PentagonDrawer : Element
{
    const int Rings = 4;

    static readonly Color Light = Color.Of(0xFFF3D6), Dark = Color.Of(0xD9BD94), Edge = Color.Of(0x7A5634);

    /// <param name="signs">One for each axis, the first above the middle.</param>
    public PentagonDrawer(float size, string[] signs)
    {
        const float signSize = 36;
        Size = new(size);
        Children.Add(Field(size + 8, Edge));
        for (var ring = Rings; ring > 0; ring--)
            Children.Add(Field(size * ring / Rings, ring % 2 == 0 ? Dark : Light));
        for (var i = 0; i < signs.Length; i++)
            Children.Add(new Image(signs[i]) { Size = new(signSize), Place = Polygon.WayTo(i, signs.Length) * (size / 2 + 12) });

        Polygon Field(float width, Color color) => new(signs.Length) { Size = new(width), Color = color };
    }
}

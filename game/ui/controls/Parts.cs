namespace Skirmora.UI;

/// <summary>
/// The parts of a page, in rows. Chooses the rows in which the parts can be largest: side by side in a wide window, below each other in an upright one.
/// </summary>
sealed class Parts : Element
{
    /// <summary>The height of a part that fills a page in a wide window.</summary>
    public const float Height = 540;

    /// <summary>Up to this share, a difference in size matters less than having fewer rows.</summary>
    const float Alike = 0.05f;

    readonly Grid rows = new() { Spacing = new(18) };

    /// <summary>Whether a page is so high, as in an upright window, that it has room for two rows of what fills it in a wide one.</summary>
    public static bool IsTall(float height) => height > 1.5f * Height;

    public Parts(params ReadOnlySpan<Element> parts)
    {
        Stretch = Vector2.One;
        Children.Add(rows);
        foreach (var part in parts)
            rows.Children.Add(part);
    }

    /// <summary>Holds the parts, from the upper left.</summary>
    public Element Content => rows;

    /// <summary>The gaps between neighbours, horizontally and vertically.</summary>
    public Vector2 Spacing { set => rows.Spacing = value; }

    /// <summary>Where a row sits that is narrower than others.</summary>
    public Vector2 Align { set => rows.Align = value; }

    public override void Arrange()
    {
        var parts = rows.Children;
        foreach (var part in parts)
            (part as Shelf)?.FitInto(Extent.Y);
        var (widest, largest) = (0f, 0f);
        for (var first = 0; first < parts.Count; first++)
        {
            // Any run of neighbours may be the widest row.
            var width = -rows.Spacing.X;
            for (var last = first; last < parts.Count; last++)
                if (parts[last] is Element { IsActiveSelf: true } part)
                {
                    width += part.Extent.X + rows.Spacing.X;
                    if (GetScale(width) is var scale && scale > largest * (width > widest ? 1 - Alike : 1 + Alike))
                        (widest, largest) = (width, Math.Max(scale, largest));
                }
        }
        rows.LocalScale = new(GetScale(widest));
        rows.Size = rows.Needed;
    }

    /// <summary>The scale at which the parts fill the page if no row is wider than this.</summary>
    float GetScale(float width)
    {
        rows.Widest = width;
        var needed = rows.Needed;
        return Math.Min(Extent.X / needed.X, Extent.Y / needed.Y);
    }
}

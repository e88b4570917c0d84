namespace Skirmora.UI;

// Measures how much room a sign's visible content takes up.
public sealed partial class BattleSign
{
    /// <summary>The lowest alpha that counts as visible.</summary>
    const float Faint = 0.05f;

    static bool CanBeSeen(Element element)
    {
        for (SceneObject? item = element; item is Element { Alpha: var alpha }; item = item.Parent)
            if (alpha <= Faint)
                return false;
        return true;
    }

    /// <summary>The rectangle around the sign's visible content, in units from the sign's middle. Other signs inside this one don't count.</summary>
    Box Measure()
    {
        var box = Box.None;
        Include(Element, ref box);
        return box;
    }

    void Include(Element element, ref Box box)
    {
        element.Arrange();
        if (element is Label { Text: not "" } or Image { Color.A: > 0, Fill: > 0 })
            IncludeAlone(element, ref box);
        var (start, end) = element.InView;
        for (var i = start; i < end; i++)
            if (element.Children[i] is Element { IsActiveSelf: true, Alpha: > Faint } child && child.Get<BattleSign>() == null)
                Include(child, ref box);
    }

    void IncludeAlone(Element element, ref Box box)
    {
        var (corner, size) = (-element.Pivot * element.Extent, element.Extent);
        if (element is Label label)
            (corner.X, size.X) = (corner.X + label.Align.X * (size.X - label.Width), label.Width);
        for (var side = 0; side < 4; side++)
        {
            var spot = corner + size * new Vector2(side % 2, side / 2);
            var point = Element.ToLocal(element.ToWorld(new(spot.X, 0, spot.Y)));
            box = box.With(Flip(new(point.X, point.Z)));
        }
    }
}

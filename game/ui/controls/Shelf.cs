namespace Skirmora.UI;

/// <summary>A part of a page with equal tiles, in one row or, on a tall screen, in two. It scrolls if there are more.</summary>
/// <param name="seen">How many tiles can be seen at once.</param>
sealed class Shelf(int seen) : ScrollList
{
    /// <summary>The space beside the tiles for the scroll bar, or for the glow around a tile.</summary>
    const float Margin = 40;

    /// <param name="height">The height of the page.</param>
    public void FitInto(float height)
    {
        if (Content.Children.Count == 0)
            return;
        var rows = Parts.IsTall(height) ? 2 : 1;
        Columns = (seen + rows - 1) / rows;
        Size = new Vector2(Columns, rows) * (((Element)Content.Children[0]).Extent + Spacing) - Spacing + new Vector2(Margin, 0);
    }
}

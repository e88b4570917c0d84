using System.Numerics;

namespace Skirmora.Engine;

/// <summary>
/// Arranges its active children in rows, starting at the upper left; in a single row unless <see cref="Columns"/> or <see cref="Widest"/> is set.
/// </summary>
public class Grid : Element
{
    readonly record struct Row(int Start, int End, Vector2 Size);

    /// <summary>The most elements in a row; 1 makes a column.</summary>
    public int Columns { get; set; } = int.MaxValue;

    /// <summary>The maximum width of a row, unless a single element is wider.</summary>
    public float Widest { get; set; } = float.PositiveInfinity;

    /// <summary>The gaps between neighbours, horizontally and vertically.</summary>
    public Vector2 Spacing { get; set; }

    /// <summary>Where the rows sit within the grid's rectangle.</summary>
    public Vector2 Align { get; set; } = Spot.Middle;

    /// <summary>The width of the widest row, and the height of all rows together.</summary>
    public Vector2 Needed
    {
        get
        {
            var size = new Vector2(0, -Spacing.Y);
            for (var row = RowFrom(0); row.Start < row.End; row = RowFrom(row.End))
                size = new(Math.Max(size.X, row.Size.X), size.Y + row.Size.Y + Spacing.Y);
            return size;
        }
    }

    public override void Arrange()
    {
        var room = Extent;
        var top = room.Y * Align.Y + Needed.Y * (1 - Align.Y);
        for (var row = RowFrom(0); row.Start < row.End; row = RowFrom(row.End))
        {
            Arrange(row, new((room.X - row.Size.X) * Align.X, top - row.Size.Y / 2));
            top -= row.Size.Y + Spacing.Y;
        }
    }

    void Arrange(Row row, Vector2 start)
    {
        for (var i = row.Start; i < row.End; i++)
            if (Children[i] is Element { IsActive: true } child)
            {
                var size = child.Extent;
                child.Slot = start + new Vector2(size.X * child.Pivot.X, size.Y * (child.Pivot.Y - 0.5f)) - child.Anchor * Extent;
                start.X += size.X + Spacing.X;
            }
    }

    Row RowFrom(int start)
    {
        var size = new Vector2(-Spacing.X, 0);
        var (end, count) = (start, 0);
        for (; end < Children.Count && count < Columns; end++)
            if (Children[end] is Element { IsActive: true } child)
            {
                var width = size.X + Spacing.X + child.Extent.X;
                if (count > 0 && width > Widest)
                    break;
                size = new(width, Math.Max(size.Y, child.Extent.Y));
                count++;
            }
        return new(count > 0 ? start : end, end, size);
    }
}

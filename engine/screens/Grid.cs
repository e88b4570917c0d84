using System.Numerics;

namespace Skirmora.Engine;

/// <summary>Arranges its active children in rows, starting at the upper left; in a single row unless <see cref="Columns"/> is set.</summary>
public class Grid : Element
{
    readonly record struct Row(int Start, int End, Vector2 Size);

    /// <summary>The most elements in a row; 1 makes a column.</summary>
    public int Columns { get; set; } = int.MaxValue;

    /// <summary>The gaps between neighbours, horizontally and vertically.</summary>
    public Vector2 Spacing { get; set; }

    /// <summary>Where the rows sit within the grid's rectangle.</summary>
    public Vector2 Align { get; set; } = Spot.Middle;

    public override void Arrange()
    {
        var height = -Spacing.Y;
        for (var row = RowFrom(0); row.Start < row.End; row = RowFrom(row.End))
            height += row.Size.Y + Spacing.Y;

        var room = Extent;
        var top = room.Y * Align.Y + height * (1 - Align.Y);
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
                size = new(size.X + child.Extent.X + Spacing.X, Math.Max(size.Y, child.Extent.Y));
                count++;
            }
        return new(count > 0 ? start : end, end, size);
    }
}

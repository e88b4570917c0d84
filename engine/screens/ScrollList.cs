using System.Numerics;

namespace Skirmora.Engine;

/// <summary>
/// A list that scrolls by wheel and by dragging. All its rows have the size of the first one, hidden ones take up no space, and those out of view
/// are neither positioned nor drawn.
/// </summary>
public class ScrollList : Element
{
    /// <summary>How many units it scrolls for one notch of the wheel, and how long that takes.</summary>
    const float Notch = 120, SecondsToGlide = 0.15f;

    /// <summary>The width of the bar beside the rows, and its minimum height.</summary>
    const float BarWidth = 16, LeastBar = 48;

    /// <summary>Where more rows follow, the last visible ones fade out over this many units.</summary>
    const float Dusk = 32;

    readonly Rows rows;
    readonly Image bar;
    Tween? gliding;
    float goal;

    /// <param name="bar">The picture of the bar that shows how far the list is scrolled.</param>
    public ScrollList(string bar = "scroll/bar")
    {
        Clips = TakesPresses = true;
        Children.Add(rows = new(this) { Anchor = Spot.Left, Stretch = Vector2.One });
        Children.Add(this.bar = new(bar) { Anchor = Spot.TopRight });
    }

    /// <summary>Holds the rows: any kind of children, from the top down.</summary>
    public Element Content => rows;

    /// <summary>How many rows stand side by side.</summary>
    public int Columns { get; set; } = 1;

    /// <summary>The gaps between neighbours, horizontally and vertically.</summary>
    public Vector2 Spacing { get; set; }

    /// <summary>How far the list is scrolled, in units.</summary>
    public float Offset
    {
        get => Math.Clamp(field, 0, MostOffset);
        set;
    }

    /// <summary>Whether there are more rows than can be seen at once.</summary>
    internal bool Scrolls => MostOffset > 0;

    float MostOffset => Math.Max(0, rows.Height - Extent.Y);

    /// <summary>Scrolls no further than needed to bring a row into view.</summary>
    public void Show(int row)
    {
        rows.CountHidden();
        var (top, bottom) = rows.Span(row);
        gliding?.Stop();
        Offset = Math.Clamp(Offset, bottom - Extent.Y, Math.Max(top, bottom - Extent.Y));
    }

    /// <summary>Called when the wheel is turned away from the player by this many notches.</summary>
    internal void Roll(float notches)
    {
        var from = gliding is { IsOver: false } ? goal : Offset;
        gliding?.Stop();
        goal = Math.Clamp(from - notches * Notch, 0, MostOffset);
        gliding = this.Tween(() => Offset, goal, SecondsToGlide, float.Lerp, offset => Offset = offset).InRealTime();
    }

    /// <summary>Called when a finger has moved this many pixels down the screen.</summary>
    internal void Drag(float pixels)
    {
        gliding?.Stop();
        Offset -= pixels / (GetInParents<Canvas>()!.PixelsPerUnit * Scale.Z);
    }

    public override void Arrange()
    {
        rows.CountHidden();
        var share = Extent.Y / Math.Max(1, rows.Height);
        (bar.Alpha, rows.Size) = share < 1 ? (1, new(-BarWidth - 8, 0)) : (0, Vector2.Zero);
        if (share >= 1)
            return;
        var height = Math.Max(LeastBar, share * Extent.Y);
        bar.Size = new(BarWidth, height);
        bar.Place = new(0, -Offset / MostOffset * (Extent.Y - height));
    }

    /// <summary>Positions only the children that can be seen, because there may be thousands.</summary>
    sealed class Rows(ScrollList list) : Element
    {
        /// <summary>How many rows are hidden. Usually none, and then a row's place is known without counting.</summary>
        int hidden;

        Vector2 Cell => Children.Count > 0 ? ((Element)Children[0]).Extent + list.Spacing : Vector2.One;

        public float Height => MathF.Ceiling((float)(Children.Count - hidden) / list.Columns) * Cell.Y - list.Spacing.Y;

        public void CountHidden() => hidden = Children.Count - CountShown(Children.Count);

        /// <summary>How many of the first <paramref name="rows"/> rows aren't hidden.</summary>
        int CountShown(int rows)
        {
            var count = 0;
            for (var i = 0; i < rows; i++)
                count += Children[i].IsActiveSelf ? 1 : 0;
            return count;
        }

        int PlaceOf(int row) => hidden == 0 ? row : CountShown(row);

        int RowAt(int place)
        {
            if (hidden == 0)
                return Math.Min(place, Children.Count);
            var row = 0;
            for (; row < Children.Count; row++)
                if (Children[row].IsActiveSelf && place-- == 0)
                    break;
            return row;
        }

        /// <summary>Where a row begins and ends, measured from the top of the first one.</summary>
        public (float Top, float Bottom) Span(int row)
        {
            var top = PlaceOf(row) / list.Columns * Cell.Y;
            return (top, top + Cell.Y - list.Spacing.Y);
        }

        public override Vector2 Fade => Vector2.Clamp(new(list.Offset, list.MostOffset - list.Offset), Vector2.Zero, new(Dusk));

        public override (int Start, int End) InView
        {
            get
            {
                var height = Cell.Y;
                var first = (int)(list.Offset / height);
                var last = (int)MathF.Ceiling((list.Offset + Extent.Y) / height);
                return (RowAt(first * list.Columns), RowAt(last * list.Columns));
            }
        }

        public override void Arrange()
        {
            var (cell, extent) = (Cell, Extent);
            var left = (extent.X - (cell.X * list.Columns - list.Spacing.X)) / 2;
            var (start, end) = InView;
            var place = PlaceOf(start);
            for (var i = start; i < end; i++)
                if (Children[i] is Element { IsActiveSelf: true } row)
                {
                    var corner = new Vector2(left + place % list.Columns * cell.X, extent.Y + list.Offset - place / list.Columns * cell.Y);
                    var size = row.Extent;
                    row.Slot = corner + size * (row.Pivot - Spot.TopLeft) - row.Anchor * extent;
                    place++;
                }
        }
    }
}

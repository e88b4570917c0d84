using System.Numerics;

namespace Skirmora.Engine;

/// <summary>The open list of a drop-down, on top of everything else on its canvas. A press outside closes it.</summary>
sealed class ChoiceList : Element
{
    const float RowHeight = 64, Frame = 10;

    readonly ScrollList rows = new() { Stretch = Vector2.One, Size = new(-2 * Frame, -2 * Frame) };

    public ChoiceList(DropDown owner, string look)
    {
        Stretch = Vector2.One;
        Children.Add(new Button { Stretch = Vector2.One, Color = Color.Clear, OnPress = owner.Close });
        Children.Add(new Image(look + "/list") { TakesPresses = true, Children = { rows } });
        for (var i = 0; i < owner.Choices.Count; i++)
            rows.Content.Children.Add(BuildRow(owner, look, i));
        Hang((Image)Children[1], owner);
    }

    /// <summary>The row that Enter would choose.</summary>
    public int Marked { get; private set; }

    public void Mark(int row)
    {
        var all = rows.Content.Children;
        ((Button)all[Marked]).IsMarked = false;
        Marked = Math.Clamp(row, 0, all.Count - 1);
        ((Button)all[Marked]).IsMarked = true;
        rows.Show(Marked);
    }

    static Button BuildRow(DropDown owner, string look, int choice)
    {
        var text = new Label(owner.Choices[choice])
        {
            Stretch = Vector2.One,
            Size = new(-32, -12),
            Align = Spot.Left,
            Font = owner.Label.Font,
            FontSize = owner.Label.FontSize,
            Color = owner.Label.Color,
        };
        return new(look + "/row")
        {
            Stretch = Vector2.UnitX,
            Size = new(0, RowHeight),
            OnClick = () => owner.Choose(choice),
            Children = { text },
        };
    }

    /// <summary>Puts the list below its drop-down, or above it if there is more room.</summary>
    static void Hang(Image list, DropDown owner)
    {
        var canvas = owner.GetInParents<Canvas>()!;
        var (scale, edge) = (owner.Scale.X, canvas.Extent.Y / 2);
        var (below, above) = (owner.PointAt(Spot.BottomLeft), owner.PointAt(Spot.TopLeft));
        var height = owner.Choices.Count * RowHeight + 2 * Frame;
        var isBelow = height * scale <= below.Y + edge || below.Y + edge >= edge - above.Y;
        var room = (isBelow ? below.Y + edge : edge - above.Y) / scale;

        list.LocalScale = new(scale);
        list.Size = new(owner.Extent.X, Math.Min(height, room - Frame));
        (list.Pivot, list.Place) = isBelow ? (Spot.TopLeft, below) : (Spot.BottomLeft, above);
    }
}

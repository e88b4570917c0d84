using System.Numerics;

namespace Skirmora.Engine;

/// <summary>A rectangle on a canvas, attached to a point of its parent's rectangle. Its children are drawn on top of it, in their order.</summary>
/// <remarks>A canvas is oriented like the map: x goes right, z up the screen, and angles are clockwise.</remarks>
public class Element : SceneObject
{
    Vector2? pivot, size;

    public Element(string name = "") : base(name) { }

    /// <summary>The point of the parent's rectangle that the element is attached to, such as <see cref="Spot.TopLeft"/>.</summary>
    public Vector2 Anchor
    {
        get;
        set => Move(ref field, value);
    } = Spot.Middle;

    /// <summary>
    /// The point of the element that <see cref="Place"/> positions, and around which it rotates and scales. By default the same as the anchor.
    /// </summary>
    public Vector2 Pivot
    {
        get => pivot ?? Anchor;
        set => Move(ref pivot, value);
    }

    /// <summary>How far the pivot is from the anchor, to the right and up.</summary>
    public Vector2 Place
    {
        get => new(LocalPosition.X, LocalPosition.Z);
        set => LocalPosition = Lay(value);
    }

    /// <summary>Width and height in units of the canvas, on top of what <see cref="Stretch"/> gives.</summary>
    public Vector2 Size
    {
        get => size ?? NaturalSize * (Vector2.One - Stretch);
        set => Move(ref size, value);
    }

    /// <summary>The share of the parent's width and height that is added to the size: (1, 1) fills the parent.</summary>
    public Vector2 Stretch
    {
        get;
        set => Move(ref field, value);
    }

    /// <summary>The opacity of the element and everything in it, from 0 to 1. An invisible element can't be pressed.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>Whether presses end here and reach neither the elements underneath nor the battlefield.</summary>
    public bool TakesPresses { get; set; }

    /// <summary>Whether to hide whatever is outside the rectangle. It can't be pressed then, either.</summary>
    public bool Clips { get; set; }

    /// <summary>How many units the element's children take to fade out at the upper edge (X) and the lower edge (Y) of the visible area.</summary>
    public virtual Vector2 Fade => Vector2.Zero;

    /// <summary>The range of children that may be visible, excluding its end. Long lists narrow it down.</summary>
    public virtual (int Start, int End) InView => (0, Children.Count);

    /// <summary>The resulting width and height.</summary>
    public virtual Vector2 Extent => Stretch == Vector2.Zero ? Size : Size + Stretch * ParentExtent;

    /// <summary>The size that the element has if none is set.</summary>
    private protected virtual Vector2 NaturalSize => Vector2.Zero;

    /// <summary>How far this element's children are shifted, for example while a button is held down.</summary>
    private protected virtual Vector2 Give => Vector2.Zero;

    /// <summary>Where a grid puts the element, relative to its anchor.</summary>
    internal Vector2 Slot
    {
        get;
        set => Move(ref field, value);
    }

    Vector2 ParentExtent => Parent is Element parent ? parent.Extent : Vector2.Zero;

    private protected override Placement Base => Parent is Element parent
        ? parent.World.Place(new(Lay((Anchor - parent.Pivot) * parent.Extent + parent.Give + Slot), 0, Vector3.One))
        : Placement.Origin;

    /// <summary>Arranges the children; called before they are drawn or searched.</summary>
    public virtual void Arrange() { }

    /// <summary>Converts a point of the rectangle, given as shares of its width and height, to a point of the canvas.</summary>
    public Vector2 PointAt(Vector2 spot)
    {
        var point = ToWorld(Lay((spot - Pivot) * Extent));
        return new(point.X, point.Z);
    }

    /// <summary>The value of <see cref="Place"/> that would give the element this <see cref="SceneObject.Position"/>.</summary>
    public Vector2 PlaceFor(Vector3 position)
    {
        var local = Base.ToLocal(position);
        return new(local.X, local.Z);
    }

    /// <summary>Whether a point of the canvas is in the rectangle, or at most this many units outside it.</summary>
    public bool Contains(Vector2 point, float margin = 0)
    {
        var local = ToLocal(Lay(point));
        var (x, y) = (local.X + Pivot.X * Extent.X, local.Z + Pivot.Y * Extent.Y);
        return x >= -margin && y >= -margin && x <= Extent.X + margin && y <= Extent.Y + margin;
    }

    /// <summary>The topmost element from here down that takes a press at that point of the canvas.</summary>
    internal Element? FindPressed(Vector2 point)
    {
        if (Alpha <= 0 || Clips && !Contains(point))
            return null;
        Arrange();
        var (start, end) = InView;
        for (var i = end - 1; i >= start; i--)
            if (Children[i] is Element { IsActive: true } child && child.FindPressed(point) is { } found)
                return found;
        return TakesPresses && Contains(point) ? this : null;
    }

    private protected static Vector3 Lay(Vector2 point) => new(point.X, 0, point.Y);
}

using System.Numerics;

namespace Skirmora.Engine;

/// <summary>The part of the view that a picture fills: a corner and the two sides that meet there.</summary>
/// <param name="Corner">The picture's upper left corner, in units to the right and up from the middle of the view.</param>
/// <param name="Across">The vector from there along the upper side.</param>
/// <param name="Down">The vector from there along the left side.</param>
public readonly record struct ViewArea(Vector2 Corner, Vector2 Across, Vector2 Down)
{
    /// <summary>An upright rectangle of this size around a point.</summary>
    public static ViewArea Around(Vector2 middle, Vector2 size) =>
        new(middle + new Vector2(-size.X, size.Y) / 2, new(size.X, 0), new(0, -size.Y));

    /// <summary>The area of a picture whose pivot is at a point of the view.</summary>
    /// <param name="turn">In degrees, clockwise on the screen; for a picture that lies on the ground, clockwise as seen from above.</param>
    public static ViewArea Of(Picture picture, Vector2 point, Vector2 scale, float turn, bool lies = false, bool isMirrored = false)
    {
        var (right, down) = (Vector2.UnitX, -Vector2.UnitY);
        if (turn != 0)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
            (right, down) = (new(cos, -sin), new(-sin, -cos));
        }
        if (isMirrored)
            right = -right;
        if (lies)
        {
            right.Y *= Camera.GroundRise;
            down.Y *= Camera.GroundRise;
        }
        right *= scale.X / picture.PixelsPerUnit;
        down *= scale.Y / picture.PixelsPerUnit;
        return new(point - right * picture.Pivot.X - down * picture.Pivot.Y, right * picture.Source.Width, down * picture.Source.Height);
    }

    /// <summary>Whether any of it is within a view that reaches this far from its middle.</summary>
    internal bool Touches(Vector2 reach)
    {
        var middle = Vector2.Abs(Corner + (Across + Down) / 2);
        var half = (Vector2.Abs(Across) + Vector2.Abs(Down)) / 2;
        return middle.X <= reach.X + half.X && middle.Y <= reach.Y + half.Y;
    }
}

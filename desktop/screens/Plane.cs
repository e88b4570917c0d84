using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>How an element is placed on the screen: the pixel of its upper left corner, and the vectors of one unit to the right and down.</summary>
readonly record struct Plane(Vector2 Corner, Vector2 Right, Vector2 Down)
{
    public static Plane Of(Element element, Canvas canvas)
    {
        var place = element.Position;
        var scale = element.Scale * canvas.PixelsPerUnit;
        var (sin, cos) = element.Angle == 0 ? (0, 1) : MathF.SinCos(float.DegreesToRadians(element.Angle));
        var plane = new Plane(canvas.ToPixel(new(place.X, place.Z)), new Vector2(cos, sin) * scale.X, new Vector2(-sin, cos) * scale.Z);
        return plane with { Corner = plane.At(new Vector2(-element.Pivot.X, element.Pivot.Y - 1) * element.Extent) };
    }

    /// <summary>The pixel this many units to the right and down from the corner.</summary>
    public Vector2 At(Vector2 units) => Corner + Right * units.X + Down * units.Y;

    /// <summary>The same, with its corner moved to a whole pixel, so that letters are sharp.</summary>
    public Plane OnPixel() => this with { Corner = Round(Corner) };

    /// <summary>The same, with all edges moved to whole pixels, so that lines are equally thick on all sides.</summary>
    public Plane BetweenPixels(Vector2 extent)
    {
        var corner = Round(Corner);
        var size = (Round(At(extent)) - corner) / Vector2.Max(extent, Vector2.One);
        return new(corner, new(size.X, 0), new(0, size.Y));
    }

    /// <summary>The whole pixels that a rectangle of this size covers.</summary>
    public Microsoft.Xna.Framework.Rectangle Bounds(Vector2 extent)
    {
        var (a, b, c, d) = (At(Vector2.Zero), At(extent), At(new(extent.X, 0)), At(new(0, extent.Y)));
        var from = Round(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)));
        var to = Round(Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        return new((int)from.X, (int)from.Y, (int)(to.X - from.X), (int)(to.Y - from.Y));
    }

    /// <summary>Draws a part of a texture, or just a colour, into a rectangle. Both are given by their upper left and lower right corners.</summary>
    public void Draw(Batch batch, Texture2D? texture, Vector2 from, Vector2 to, Vector2 sourceFrom, Vector2 sourceTo, Tint tint)
    {
        var quad = batch.Next(texture);
        quad[0] = new(At(from), 0, sourceFrom, tint, default);
        quad[1] = new(At(new(to.X, from.Y)), 0, new(sourceTo.X, sourceFrom.Y), tint, default);
        quad[2] = new(At(to), 0, sourceTo, tint, default);
        quad[3] = new(At(new(from.X, to.Y)), 0, new(sourceFrom.X, sourceTo.Y), tint, default);
    }

    static Vector2 Round(Vector2 pixel) => new(MathF.Round(pixel.X), MathF.Round(pixel.Y));
}

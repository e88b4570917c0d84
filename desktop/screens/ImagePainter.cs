namespace Skirmora.Desktop;

/// <summary>Draws pictures on canvases: whole, stretched between their corners, or partly filled.</summary>
/// <remarks>Positions in a picture are fractions of its width and height, measured from the upper left corner.</remarks>
sealed class ImagePainter(Batch batch, Textures textures)
{
    /// <summary>Above this magnification, pictures of double size are used: even when shrunk, they are sharper.</summary>
    const float SharpFrom = 0.6f;

    /// <summary>The width of a sector's soft edge, in pixels.</summary>
    const float SoftEdge = 1.5f;

    // The image that is being drawn.
    Plane plane;
    TexturePart? part;
    Tint tint;

    /// <summary>Set for elements that nobody can see yet: they don't wait for sheets, or the cover above them would freeze.</summary>
    public bool IsHidden { get; set; }

    public void Paint(Image image, Canvas canvas, float alpha)
    {
        if (image.Fill <= 0 || IsHidden && image.Look is { } hidden && !textures.IsReady(hidden))
            return;
        plane = Plane.Of(image, canvas);
        // Aligns the image's edges to whole pixels, but not a figure's: its size doesn't depend on the element's.
        if (plane.Right == new Vector2(canvas.PixelsPerUnit, 0) && canvas.InWorld == null && !image.IsFigure)
            plane = plane.BetweenPixels(image.Extent);
        tint = image.Color.WithAlpha(image.Color.A * alpha / 255);

        if (image.Look is not { } picture)
        {
            part = null;
            PaintFilled(image, Vector2.Zero, image.Extent);
            return;
        }
        var natural = new Vector2(picture.Source.Width, picture.Source.Height);
        var scale = picture.Borders != null || image.IsFigure ? 1 : Math.Min(image.Extent.X / natural.X, image.Extent.Y / natural.Y);
        part = plane.Right.Length() * scale > SharpFrom ? textures.FindSharpPart(picture) : textures.FindPart(picture);
        if (picture.Borders is { } borders)
            PaintStretched(image, natural, borders);
        else if (image.IsFigure)
            PaintFilled(image, image.Extent * new Vector2(image.Pivot.X, 1 - image.Pivot.Y) - picture.Pivot, natural);
        else
            PaintFilled(image, (image.Extent - natural * scale) / 2, natural * scale);
    }

    void PaintFilled(Image image, Vector2 place, Vector2 size)
    {
        if (image.Fill < 1 && image.FillWay is FillWay.Clockwise or FillWay.Counterclockwise)
            PaintSector(image, place, size);
        else
        {
            var (from, to) = Filled(image);
            plane.Draw(batch, part?.Texture, place + from * size, place + to * size, InTexture(from), InTexture(to), tint);
        }
    }

    /// <summary>The corners of the part that is filled.</summary>
    static (Vector2 From, Vector2 To) Filled(Image image)
    {
        var fill = Math.Min(1, image.Fill);
        return image.FillWay switch
        {
            FillWay.ToRight => (Vector2.Zero, new(fill, 1)),
            FillWay.ToLeft => (new(1 - fill, 0), Vector2.One),
            FillWay.Up => (new(0, 1 - fill), Vector2.One),
            FillWay.Down => (Vector2.Zero, new(1, fill)),
            _ => (Vector2.Zero, Vector2.One),
        };
    }

    /// <summary>Draws a sector as triangles that meet in the middle, with a new one starting at each corner of the picture.</summary>
    void PaintSector(Image image, Vector2 place, Vector2 size)
    {
        var side = image.FillWay == FillWay.Clockwise ? 1 : -1;
        for (var corner = 0; TurnsTo(corner) < image.Fill; corner++)
        {
            var quad = batch.Next(part?.Texture);
            quad[0] = At(Spot.Middle, place, size);
            quad[1] = At(OnEdge(TurnsTo(corner), side), place, size);
            quad[2] = quad[3] = At(OnEdge(Math.Min(TurnsTo(corner + 1), image.Fill), side), place, size);
        }
        Soften(OnEdge(0, side), -side, place, size);
        Soften(OnEdge(image.Fill, side), side, place, size);
    }

    /// <summary>Fades a straight edge of a sector over a pixel, or it would look jagged.</summary>
    /// <param name="side">1 if this is the clockwise end of the sector.</param>
    void Soften(Vector2 end, int side, Vector2 place, Vector2 size)
    {
        var (middle, rim) = (At(Spot.Middle, place, size), At(end, place, size));
        var way = Vector2.Normalize(rim.Place - middle.Place) * (side * SoftEdge);
        var aside = new Vector2(-way.Y, way.X);
        var quad = batch.Next(part?.Texture);
        (quad[0], quad[1]) = (middle, rim);
        (quad[2], quad[3]) = (rim with { Place = rim.Place + aside, Tint = default }, middle with { Place = middle.Place + aside, Tint = default });
    }

    /// <summary>
    /// How far clockwise from the top a corner is, in turns: 1/8, 3/8, 5/8 and 7/8 for corners 1 to 4. Corner 0 gives 0, and corner 5 gives 1.
    /// </summary>
    static float TurnsTo(int corner) => Math.Clamp((2 * corner - 1) / 8f, 0, 1);

    Corner At(Vector2 spot, Vector2 place, Vector2 size) => new(plane.At(place + spot * size), 0, InTexture(spot), tint, default);

    /// <summary>The point where a line from the middle meets the picture's edge. The line's angle is in full turns from the top.</summary>
    static Vector2 OnEdge(float turns, int side)
    {
        var (x, up) = MathF.SinCos(turns * MathF.Tau);
        return Spot.Middle + new Vector2(x * side, -up) * (0.5f / Math.Max(MathF.Abs(x), MathF.Abs(up)));
    }

    /// <summary>
    /// Draws a picture in nine parts, so that its corners keep their size. If it is partly filled, it is shortened instead of cut off, which keeps
    /// its ends round.
    /// </summary>
    void PaintStretched(Image image, Vector2 natural, Borders borders)
    {
        var (from, to) = Filled(image);
        (from, to) = (from * image.Extent, to * image.Extent);
        var (start, end) = (new Vector2(borders.Left, borders.Top), new Vector2(borders.Right, borders.Bottom));
        var room = (to - from) / (start + end);
        var squeeze = Math.Min(1, Math.Min(room.X, room.Y));
        if (image.Fill < 1)
        {
            // If it is too short for both ends, it gets thinner as well, and stays centred.
            var (across, thickness) = image.FillWay is FillWay.Up or FillWay.Down ? (Vector2.UnitX, room.X) : (Vector2.UnitY, room.Y);
            var lost = (1 - squeeze / Math.Min(1, thickness)) / 2 * image.Extent * across;
            (from, to) = (from + lost, to - lost);
        }

        ReadOnlySpan<Vector2> places = [from, from + start * squeeze, to - end * squeeze, to];
        ReadOnlySpan<Vector2> spots = [Vector2.Zero, start / natural, Vector2.One - end / natural, Vector2.One];
        // If the middle is longer than its room, only a part of it is drawn: shrinking it would spoil its outline.
        var middle = Vector2.Min(spots[2], spots[1] + Vector2.Max(Vector2.Zero, places[2] - places[1]) / natural);
        for (var y = 0; y < 3; y++)
            for (var x = 0; x < 3; x++)
                plane.Draw(batch, part?.Texture, new(places[x].X, places[y].Y), new(places[x + 1].X, places[y + 1].Y),
                    InTexture(new(spots[x].X, spots[y].Y)), InTexture(new(x == 1 ? middle.X : spots[x + 1].X, y == 1 ? middle.Y : spots[y + 1].Y)), tint);
    }

    /// <summary>Clamped, because there are other pictures beyond this part of the texture.</summary>
    Vector2 InTexture(Vector2 spot) => part == null
        ? Corner.NoTexture
        : part.From + (part.To - part.From) * Vector2.Clamp((spot - part.Start) / part.Extent, Vector2.Zero, Vector2.One);
}

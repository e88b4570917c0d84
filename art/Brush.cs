using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Draws shapes in the common style: a dark outline, a flat colour, one darker shade on the lower right.</summary>
/// <param name="outline">Width of the outline; about 4 to 5 % of the object's height, 0 for mere decorations of the ground.</param>
sealed class Brush(SKCanvas canvas, float outline) : IDisposable
{
    readonly SKPaint line = new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeJoin = SKStrokeJoin.Round,
        StrokeCap = SKStrokeCap.Round
    };

    readonly SKPaint fill = new() { IsAntialias = true };

    public SKCanvas Canvas => canvas;

    /// <summary>An outlined shape, lit from the upper left; the shade is as wide as the outline unless a width is given.</summary>
    public void Shape(SKPath path, SKColor colour, float? shade = null)
    {
        if (outline > 0)
            Line(path, Palette.Outline, outline * 2);
        Fill(path, colour.Shaded());
        var width = shade ?? outline;
        Inside(path, () =>
        {
            canvas.Translate(-width * .8f, -width);
            Fill(path, colour);
        });
    }

    /// <summary>An outlined shape from the data of an SVG path.</summary>
    public void Shape(string path, SKColor colour, float? shade = null)
    {
        using var parsed = SKPath.ParseSvgPathData(path);
        Shape(parsed, colour, shade);
    }

    /// <summary>A detail without an outline.</summary>
    public void Fill(SKPath path, SKColor colour)
    {
        fill.Color = colour;
        canvas.DrawPath(path, fill);
    }

    public void Fill(string path, SKColor colour)
    {
        using var parsed = SKPath.ParseSvgPathData(path);
        Fill(parsed, colour);
    }

    /// <summary>Draws something that is clipped to a shape.</summary>
    public void Inside(SKPath path, Action draw)
    {
        canvas.Save();
        canvas.ClipPath(path, antialias: true);
        draw();
        canvas.Restore();
    }

    public void Oval(SKPoint centre, float radiusX, float radiusY, SKColor colour)
    {
        fill.Color = colour;
        canvas.DrawOval(centre.X, centre.Y, radiusX, radiusY, fill);
    }

    public void Line(SKPath path, SKColor colour, float width)
    {
        (line.Color, line.StrokeWidth) = (colour, width);
        canvas.DrawPath(path, line);
    }

    public void Line(string path, SKColor colour, float width)
    {
        using var parsed = SKPath.ParseSvgPathData(path);
        Line(parsed, colour, width);
    }

    /// <summary>An outlined pole, rope or any other line.</summary>
    public void Pole(string path, SKColor colour, float width)
    {
        if (outline > 0)
            Line(path, Palette.Outline, width + 2 * outline);
        Line(path, colour, width);
    }

    /// <summary>The soft shadow under everything that stands on the ground.</summary>
    public void Shadow(SKPoint centre, float radiusX, float radiusY) => Oval(centre, radiusX, radiusY, Palette.Shadow);

    public void Dispose()
    {
        line.Dispose();
        fill.Dispose();
    }
}

/*
 * Holds one drawing from its delegate to its pixels and its numbers in the JSON. Render comes
 * first and sets pixels and pivot; then the atlas reads the size and sets Place; Numbers needs all
 * of these. Rendering changes nothing in other frames, which lets the atlas render many in
 * parallel.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>One picture of a sheet. Bounds and borders are in pixels of the plain size, place and pixels in those of the sheet.</summary>
sealed record Frame(string Name, SKRectI Bounds, Action<SKCanvas> Draw, bool Trim, SKRectI? Borders = null) : IDisposable
{
    SKPointI pivot;

    public SKBitmap Pixels { get; private set; } = new();
    public SKPointI Place { get; set; }
    public int Width => Pixels.Width;
    public int Height => Pixels.Height;

    public void Render(int scale)
    {
        var full = new SKBitmap(Bounds.Width * scale, Bounds.Height * scale, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(full))
        {
            canvas.Scale(scale);
            canvas.Translate(-Bounds.Left, -Bounds.Top);
            Draw(canvas);
        }
        // Where the drawing's (0, 0) lies in the picture: bounds from -50 at scale 2 give 100.
        // Trimming 30 pixels off the left makes it 70.
        pivot = new(-Bounds.Left * scale, -Bounds.Top * scale);
        Pixels = Trim ? Trimmed(full) : full;
    }

    /// <summary>The frame's entry in the JSON: place, size, pivot and borders. A mirrored frame has a negative width.</summary>
    public int[] Numbers(int scale, bool mirrored)
    {
        // Mirroring counts the pivot from the other edge: 70 in a width of 100 becomes 30.
        int[] numbers = [Place.X, Place.Y, mirrored ? -Width : Width, Height, mirrored ? Width - pivot.X : pivot.X, pivot.Y];
        return Borders is { } b ? [.. numbers, b.Left * scale, b.Top * scale, b.Right * scale, b.Bottom * scale] : numbers;
    }

    public void Dispose() => Pixels.Dispose();

    SKBitmap Trimmed(SKBitmap full)
    {
        var used = UsedPart(full);
        // Comes before the test of the edges, since an empty rectangle has its left at 0 and would
        // be reported as cut off.
        if (used.IsEmpty)
            throw new InvalidOperationException($"The frame '{Name}' is empty.");
        if (used.Left == 0 || used.Top == 0 || used.Right == full.Width || used.Bottom == full.Height)
            throw new InvalidOperationException($"The frame '{Name}' touches its bounds and may be cut off.");
        using (full)
        {
            using var part = new SKBitmap();
            // The subset shares the memory of the full bitmap, so it is copied before that is
            // disposed.
            full.ExtractSubset(part, used);
            pivot -= new SKPointI(used.Left, used.Top);
            return part.Copy();
        }
    }

    static SKRectI UsedPart(SKBitmap bitmap)
    {
        var pixels = bitmap.GetPixelSpan();
        // Left and top start too large and right and bottom at 0, so the first visible pixel sets
        // all four. Right and bottom lie one past the last pixel, and a right of 0 means that none
        // was found.
        int left = bitmap.Width, top = bitmap.Height, right = 0, bottom = 0;
        for (var y = 0; y < bitmap.Height; y++)
            for (var x = 0; x < bitmap.Width; x++)
                if (pixels[y * bitmap.RowBytes + x * 4 + 3] != 0)
                {
                    (left, right) = (Math.Min(left, x), Math.Max(right, x + 1));
                    (top, bottom) = (Math.Min(top, y), y + 1);
                }
        return right == 0 ? SKRectI.Empty : new(left, top, right, bottom);
    }
}

using FontStashSharp.Interfaces;
using FontStashSharp.Rasterizers.StbTrueTypeSharp;

namespace Skirmora.Desktop;

/// <summary>A font file, scaled so that at the same size the letters of all fonts have the same height and baseline.</summary>
sealed class EvenFont : IFontSource
{
    /// <summary>The height of capital letters, as a share of the size.</summary>
    public const float Capitals = 0.7f;

    /// <summary>The distance between lines, as a share of the size.</summary>
    public const float LineHeight = 1.25f;

    readonly IFontSource source;
    readonly float factor;
    readonly int? space;

    EvenFont(IFontSource source)
    {
        const float size = 1000;
        (this.source, space) = (source, source.GetGlyphId(' '));
        source.GetGlyphMetrics(source.GetGlyphId('H') ?? 0, size, out _, out _, out var top, out _, out var bottom);
        factor = Capitals * size / Math.Max(1, bottom - top);
    }

    /// <summary>The height of capital letters in whole pixels.</summary>
    public static int CapitalHeight(float size) => (int)MathF.Round(size * Capitals);

    /// <summary>Makes each line begin at the top of its capitals.</summary>
    public void GetMetricsForSize(float size, out int ascent, out int descent, out int lineHeight) =>
        (ascent, descent, lineHeight) = (CapitalHeight(size), 0, (int)MathF.Round(size * LineHeight));

    /// <summary>A space at which no line breaks, as in "2h 05m", looks like any other.</summary>
    public int? GetGlyphId(int codepoint) => codepoint == '\u00a0' ? space : source.GetGlyphId(codepoint);

    /// <summary>In the smallest letters, a space would be one pixel wide, and outlined words would run together.</summary>
    public void GetGlyphMetrics(int glyph, float size, out int advance, out int x0, out int y0, out int x1, out int y1)
    {
        source.GetGlyphMetrics(glyph, size * factor, out advance, out x0, out y0, out x1, out y1);
        if (glyph == space)
            advance = Math.Max(2, advance);
    }

    public void RasterizeGlyphBitmap(int glyph, float size, byte[] buffer, int start, int width, int height, int stride) =>
        source.RasterizeGlyphBitmap(glyph, size * factor, buffer, start, width, height, stride);

    public int GetGlyphKernAdvance(int glyph, int next, float size) => source.GetGlyphKernAdvance(glyph, next, size * factor);

    public void Dispose() => source.Dispose();

    public sealed class Loader : IFontLoader
    {
        readonly StbTrueTypeSharpLoader loader = new(new());

        public IFontSource Load(byte[] data) => new EvenFont(loader.Load(data));
    }
}

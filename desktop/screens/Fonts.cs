using System.Runtime.InteropServices;
using FontStashSharp;

namespace Skirmora.Desktop;

/// <summary>The fonts of the game at all sizes. Each has a fallback for letters that it lacks, mostly in names.</summary>
sealed class Fonts
{
    const string Fallback = "noto-sans-bold";

    /// <summary>How many sheets of letters a font may fill. While a window is being resized, letters are needed at more and more sizes.</summary>
    const int MostSheets = 4;

    readonly Dictionary<int, LetterOutline> outlines = [];
    readonly FontSystem text, title;
    LetterOutline? drawn;

    public Fonts()
    {
        text = Load("baloo-2-bold");
        title = Load("lilita-one");
    }

    /// <summary>Clears the sheets of letters if there are too many. Texts that are already typeset keep their letters.</summary>
    public void Tidy()
    {
        foreach (var fonts in (ReadOnlySpan<FontSystem>)[text, title])
            if (fonts.Atlases.Count > MostSheets)
                fonts.Reset();
    }

    /// <summary>A font at a size in pixels.</summary>
    public DynamicSpriteFont Find(Font font, int size)
    {
        // DrawLetter uses this outline. That's safe, because the library draws any new letters before the next call to Find.
        if (!outlines.TryGetValue(size, out drawn))
            outlines.Add(size, drawn = new(size));
        return (font == Font.Title ? title : text).GetFont(size);
    }

    /// <summary>The margin in pixels around each outlined letter.</summary>
    public int OutlineRoom(int size) => outlines[size].Room;

    FontSystem Load(string name)
    {
        var fonts = new FontSystem(new()
        {
            FontLoader = new EvenFont.Loader(),
            GlyphRenderer = DrawLetter,
            TextureWidth = 2048,
            TextureHeight = 2048,
        });
        foreach (var file in (ReadOnlySpan<string>)[name, Fallback])
            if (Content.Find($"fonts/{file}.ttf") is { } path)
                fonts.AddFont(File.ReadAllBytes(path));
        return fonts;
    }

    void DrawLetter(byte[] letter, byte[] pixels, GlyphRenderOptions options)
    {
        if (options.Effect == FontSystemEffect.Stroked)
            drawn!.Draw(letter, MemoryMarshal.Cast<byte, Tint>(pixels.AsSpan()), options.Size.X, options.Size.Y);
        else
            GlyphRenderers.Default(letter, pixels, options);
    }
}

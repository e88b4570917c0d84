namespace Skirmora.Desktop;

/// <summary>The outline of letters: their shape, grown evenly in all directions and shifted down a little.</summary>
sealed class LetterOutline
{
    readonly byte[] brush;
    readonly int side;

    /// <param name="fontSize">In pixels.</param>
    public LetterOutline(float fontSize)
    {
        var width = 0.5f + fontSize * 0.07f;
        var drop = fontSize * 0.04f;
        Room = (int)MathF.Ceiling(width + drop);
        side = 2 * Room + 1;
        brush = new byte[side * side];
        for (var y = 0; y < side; y++)
            for (var x = 0; x < side; x++)
            {
                var away = new Vector2(x - Room, y - Room - drop).Length();
                brush[y * side + x] = (byte)(255 * Math.Clamp(width + 0.5f - away, 0, 1));
            }
    }

    /// <summary>How many pixels the outline needs on each side of a letter.</summary>
    public int Room { get; }

    /// <summary>Draws the outline of a letter. The letter is given as the coverage of each pixel, margin included.</summary>
    public void Draw(byte[] letter, Span<Tint> pixels, int width, int height)
    {
        pixels[..(width * height)].Clear();
        for (var y = Room; y < height - Room; y++)
            for (var x = Room; x < width - Room; x++)
            {
                var at = y * width + x;
                if (IsInside(letter, at, width))
                    pixels[at] = Tint.White;
                else if (letter[at] > 0)
                    Stamp(letter[at], pixels[(at - Room * width - Room)..], width);
            }
    }

    /// <summary>Whether the letter completely covers this pixel and the four next to it, so that no outline has to start from here.</summary>
    static bool IsInside(byte[] letter, int at, int width) =>
        (letter[at] & letter[at - 1] & letter[at + 1] & letter[at - width] & letter[at + width]) == 255;

    void Stamp(byte cover, Span<Tint> pixels, int width)
    {
        for (var y = 0; y < side; y++)
            for (var x = 0; x < side; x++)
            {
                var value = (byte)(brush[y * side + x] * cover / 255);
                ref var pixel = ref pixels[y * width + x];
                if (value > pixel.A)
                    pixel = new(value, value, value, value);
            }
    }
}

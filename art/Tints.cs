/*
 * Keeps named colours, the sets of them that come in several variants, and the mixing of two
 * colours.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The colours that buttons, cards, badges and the like come in.</summary>
static class Tints
{
    public static readonly SKColor Wood = new(0xA8, 0x6E, 0x40), Parchment = new(0xF8, 0xE8, 0xC4), Night = new(0x22, 0x3D, 0x55),
        Green = new(0x72, 0xC0, 0x3C), Blue = new(0x3E, 0xA3, 0xDB), Red = new(0xDE, 0x45, 0x3A), Yellow = new(0xF7, 0xB6, 0x2C),
        Purple = new(0x9A, 0x5A, 0xCC), Orange = new(0xF0, 0x8F, 0x2C), Grey = new(0x9A, 0xA3, 0xAD);

    /// <summary>
    /// Has to stay below the single colours: static fields are set in the order of the text, and
    /// further up these would still be empty.
    /// </summary>
    public static readonly (string Name, SKColor Colour)[] Buttons =
        [("green", Green), ("blue", Blue), ("red", Red), ("yellow", Yellow), ("grey", Grey)];

    /// <summary>
    /// The green is a deeper one than Green.
    /// </summary>
    public static readonly (string Name, SKColor Colour)[] Cards =
        [("blue", Blue), ("green", new(0x5D, 0xB5, 0x4A)), ("orange", Orange), ("red", Red), ("purple", Purple)];

    public static readonly (string Name, SKColor Colour)[] Marks =
        [("red", Red), ("blue", Blue), ("green", Green), ("yellow", Yellow), ("purple", Purple)];

    /// <summary>
    /// A share of 0 keeps the colour and 1 gives the other, but the alpha stays that of the first.
    /// </summary>
    public static SKColor Mixed(this SKColor colour, SKColor other, float share) => new(
        Between(colour.Red, other.Red, share),
        Between(colour.Green, other.Green, share),
        Between(colour.Blue, other.Blue, share),
        colour.Alpha);

    /// <summary>
    /// Cuts off the fraction: from 34 to 255 at .12 is 60.52 and becomes 60. The share should lie
    /// between 0 and 1 to stay within a byte.
    /// </summary>
    static byte Between(byte from, byte to, float share) => (byte)(from + (to - from) * share);
}

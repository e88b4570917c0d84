using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The metals that frames are made of, from plain to precious.</summary>
static class Metals
{
    public static readonly SKColor Bronze = new(0xC8, 0x7A, 0x42), Silver = new(0xC3, 0xCF, 0xDB), Gold = new(0xF7, 0xC2, 0x36),
        Crystal = new(0x7F, 0xE2, 0xF2);

    /// <summary>The frames of cards with one, two and three stars.</summary>
    public static readonly SKColor[] OfStars = [Bronze, Silver, Gold];
}

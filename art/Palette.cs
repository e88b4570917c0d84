using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The colours that several pictures share.</summary>
static class Palette
{
    public static readonly SKColor Outline = new(0x2A, 0x1C, 0x20), Shadow = new(20, 30, 10, 80), White = new(0xFB, 0xF1, 0xDC),
        Skin = new(0xF3, 0xC0, 0x95), Beard = new(0xD6, 0x98, 0x52), Steel = new(0xB9, 0xC4, 0xCF), Gold = new(0xF2, 0xC0, 0x3C),
        Horn = new(0xF6, 0xEB, 0xCF), Wood = new(0x8E, 0x5A, 0x32), Oak = new(0xB0, 0x76, 0x42), Leather = new(0x6B, 0x42, 0x2B),
        Stone = new(0x9A, 0xA4, 0xAE), Grass = new(0x7C, 0xB5, 0x4B), Cloth = new(0xD8, 0x3F, 0x36), Trousers = new(0x5B, 0x4A, 0x55),
        Trail = new(0xFF, 0xFF, 0xFF, 200);

    /// <summary>
    /// The armies' colours by name, in the order of the game's colour slots, each with one for its borders: deep beside a light colour, light
    /// beside a dark one, so that no army fades into the ground.
    /// </summary>
    public static readonly (string Name, SKColor Colour, SKColor Border)[] Armies =
    [
        ("blue", new(170, 200, 240), new(36, 92, 214)), ("brown", new(90, 50, 5), new(214, 162, 104)),
        ("orange", new(255, 121, 0), new(160, 44, 0)), ("purple", new(124, 92, 255), new(58, 26, 160)),
        ("yellow", new(248, 190, 22), new(196, 92, 0)), ("green", new(40, 120, 60), new(206, 250, 180)),
        ("cyan", new(54, 216, 198), new(0, 98, 120)), ("pink", new(210, 30, 110), new(255, 186, 216)),
        ("gray", new(152, 150, 164), new(62, 62, 80)), ("red", new(185, 58, 50), new(255, 206, 170)),
    ];

    /// <summary>The same colour in the shade that every object has on its lower right.</summary>
    public static SKColor Shaded(this SKColor colour) => colour.Times(.74f);

    public static SKColor Times(this SKColor colour, float factor) =>
        new(Scaled(colour.Red, factor), Scaled(colour.Green, factor), Scaled(colour.Blue, factor), colour.Alpha);

    public static bool IsDark(this SKColor colour) => colour.Red + colour.Green + colour.Blue < 200;

    static byte Scaled(byte part, float factor) => (byte)Math.Min(255, part * factor);
}

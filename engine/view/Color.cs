namespace Skirmora.Engine;

/// <summary>A colour with an opacity (A), which isn't multiplied into the other three components.</summary>
public readonly record struct Color(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Color White = new(255, 255, 255);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(255, 255, 255, 0);

    /// <summary>A colour written as 0xRRGGBB.</summary>
    public static Color Of(uint rgb) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb);

    /// <summary>The same colour with another alpha, from 0 to 1.</summary>
    public Color WithAlpha(float alpha) => this with { A = ToByte(alpha * 255) };

    /// <summary>Blends two colours: 0 gives the first, 1 the second.</summary>
    public static Color Lerp(Color from, Color to, float share) =>
        new(Mix(from.R, to.R, share), Mix(from.G, to.G, share), Mix(from.B, to.B, share), Mix(from.A, to.A, share));

    /// <summary>Multiplies each component, as if light passed through both colours.</summary>
    public static Color operator *(Color one, Color other) =>
        new(Product(one.R, other.R), Product(one.G, other.G), Product(one.B, other.B), Product(one.A, other.A));

    static byte Product(byte one, byte other) => (byte)((one * other + 127) / 255);
    static byte Mix(byte from, byte to, float share) => ToByte(from + (to - from) * share);
    static byte ToByte(float value) => (byte)Math.Clamp(MathF.Round(value), 0, 255);
}

namespace Skirmora.Desktop;

/// <summary>A colour whose channels are already multiplied by its alpha, as the graphics card needs it.</summary>
readonly record struct Tint(byte R, byte G, byte B, byte A)
{
    public static readonly Tint White = new(255, 255, 255, 255);

    public static implicit operator Tint(Color color) => color.A == 255
        ? new(color.R, color.G, color.B, 255)
        : new(Times(color.R, color.A), Times(color.G, color.A), Times(color.B, color.A), color.A);

    /// <summary>The same light, but added to whatever is behind it instead of covering it: for fire and sparks.</summary>
    public Tint AsGlow() => this with { A = 0 };

    static byte Times(byte part, byte alpha) => (byte)((part * alpha + 127) / 255);
}

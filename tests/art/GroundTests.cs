using SkiaSharp;

namespace Skirmora.Art.Tests;

public class GroundTests
{
    public static TheoryData<string> Grounds => [.. Island.All.Select(island => island.Name)];

    /// <summary>No colour that covers much of the field may be close to an army's.</summary>
    [Theory]
    [MemberData(nameof(Grounds))]
    public void ArmiesStandOutFromTheGround(string name)
    {
        using var picture = SKBitmap.Decode(Path.Combine(Folders.Sprites, name + ".png"));
        using var small = picture.Resize(new SKSizeI(300, 300), SKSamplingOptions.Default);
        var field = from x in Enumerable.Range(60, 180) from y in Enumerable.Range(60, 180) select small.GetPixel(x, y);
        var colours = field.CountBy(colour => colour).Where(colour => colour.Value > 600).Select(colour => colour.Key).ToArray();

        Assert.NotEmpty(colours);
        Assert.Empty(
            from ground in colours
            from army in Palette.Armies
            where Difference(ground, army.Colour) < 22
            select $"{army.Name} on {ground}: {Difference(ground, army.Colour)}");
    }

    /// <summary>How different two colours look: 2 is barely noticeable, and black and white are 100 apart.</summary>
    static double Difference(SKColor one, SKColor other)
    {
        var ((l, a, b), (l2, a2, b2)) = (Lab(one), Lab(other));
        return Math.Sqrt((l - l2) * (l - l2) + (a - a2) * (a - a2) + (b - b2) * (b - b2));
    }

    /// <summary>Lightness, green to red and blue to yellow.</summary>
    static (double L, double A, double B) Lab(SKColor colour)
    {
        static double Light(byte part) => part > 10 ? Math.Pow((part / 255.0 + 0.055) / 1.055, 2.4) : part / 255.0 / 12.92;
        static double Sense(double light) => light > 0.008856 ? Math.Cbrt(light) : 7.787 * light + 16 / 116.0;
        var (red, green, blue) = (Light(colour.Red), Light(colour.Green), Light(colour.Blue));
        var x = Sense((0.4124 * red + 0.3576 * green + 0.1805 * blue) / 0.95047);
        var y = Sense(0.2126 * red + 0.7152 * green + 0.0722 * blue);
        var z = Sense((0.0193 * red + 0.1192 * green + 0.9505 * blue) / 1.08883);
        return (116 * y - 16, 500 * (x - y), 200 * (y - z));
    }
}

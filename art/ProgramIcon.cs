using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The icon that Windows shows for the program's file: a hero's portrait at several sizes.</summary>
static class ProgramIcon
{
    /// <summary>The space that the portrait takes up, including horns and axe.</summary>
    static readonly SKRect Area = SKRect.Create(-86, -95, 190, 190);

    static readonly int[] Sizes = [16, 32, 48, 256];

    public static void Write(string file)
    {
        var pictures = Sizes.Select(Draw).ToArray();
        using var to = new BinaryWriter(File.Create(file));
        const short reserved = 0, icon = 1, planes = 1, bitsOfAPixel = 32;
        to.Write(reserved);
        to.Write(icon);
        to.Write((short)Sizes.Length);
        var place = 6 + 16 * Sizes.Length;
        foreach (var (size, picture) in Sizes.Zip(pictures))
        {
            // 256 doesn't fit into a byte and is written as 0.
            to.Write([(byte)size, (byte)size, 0, 0]);
            to.Write(planes);
            to.Write(bitsOfAPixel);
            to.Write(picture.Length);
            to.Write(place);
            place += picture.Length;
        }
        foreach (var picture in pictures)
            to.Write(picture);
    }

    static byte[] Draw(int size)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        surface.Canvas.Scale(size / Area.Width);
        surface.Canvas.Translate(-Area.Left, -Area.Top);
        Portraits.Draw(surface.Canvas, Hero.All[0]);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}

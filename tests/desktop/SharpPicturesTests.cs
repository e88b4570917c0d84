using System.Numerics;
using Skirmora.Engine;

namespace Skirmora.Desktop.Tests;

[Collection("Display")]
public class SharpPicturesTests(OneDisplay shared)
{
    [Theory]
    [InlineData("portraits")]
    [InlineData("hero-fights@2x")]
    public void ASheetIsReadAsAnyOtherPicture(string name)
    {
        var file = Content.Find($"sprites/{name}.png")!;
        Assert.Equal(Bitmap.Read(file).Levels[0], Bitmap.ReadSheet(file).Levels[0]);
    }

    [Theory]
    [InlineData("portrait/nurgrim")]
    [InlineData("hero/nurgrim/run/right/5")]
    [InlineData("film/meadow")]
    public void ALargePictureIsThatOfItsSheet(string name) => shared.Do(display => AssertSharp(display.Painter.Textures, Pictures.Find(name)));

    /// <summary>Without transparent pixels around it, a picture would have a thin line of its neighbour's colours along its edge.</summary>
    [Fact]
    public void APictureFromTheEdgeOfItsSheetHasRoomAroundIt() => shared.Do(display =>
    {
        var (textures, bell) = (display.Painter.Textures, Pictures.Find("icon/bell"));
        Assert.Equal(0, bell.Double!.Source.Top);
        AssertSharp(textures, bell);
        var part = textures.FindSharpPart(bell);
        var (left, top) = ((int)MathF.Round(part.From.X * part.Texture.Width), (int)MathF.Round(part.From.Y * part.Texture.Height));
        var above = new Tint[bell.Double.Source.Width];
        part.Texture.GetData(0, new(left, top - 1, above.Length, 1), above, 0, above.Length);
        Assert.All(above, static pixel => Assert.Equal(default, pixel));
    });

    /// <summary>When many pictures of a sheet are shown, they all move into one texture, and must still look the same.</summary>
    [Fact]
    public void EveryPictureOfACrowdIsThatOfItsSheet() => shared.Do(display =>
    {
        var textures = display.Painter.Textures;
        var all = Pictures.Names.Select(Pictures.Find).Where(static picture => picture.Sheet == "sprites/companions").ToArray();
        foreach (var picture in all)
        {
            textures.FindSharpPart(picture);
            textures.TakeUp();
        }
        textures.WaitForAll();
        Assert.Single(all.Select(picture => textures.FindSharpPart(picture).Texture).Distinct());
        foreach (var picture in all.Where((_, i) => i % 240 == 0))
            AssertSharp(textures, picture);
    });

    [Fact]
    public void APageLeavesTheGraphicsMemoryWhenNothingOfItIsSeen() => shared.Do(display =>
    {
        var (textures, picture) = (display.Painter.Textures, Pictures.Find("portrait/nurgrim"));
        AssertSharp(textures, picture);
        var page = textures.FindSharpPart(picture).Texture;
        for (var i = 0; i < 3; i++, Wait(textures))
            textures.FindSharpPart(picture);
        Assert.False(page.IsDisposed);
        Wait(textures);
        Assert.True(page.IsDisposed);
        AssertSharp(textures, picture);
    });

    /// <summary>Waits long enough for unused pictures to be dropped.</summary>
    static void Wait(Textures textures)
    {
        Time.Real += 11;
        textures.FreeUnused();
    }

    static void AssertSharp(Textures textures, Picture picture)
    {
        textures.FindSharpPart(picture);
        textures.WaitForAll();
        var (part, twin) = (textures.FindSharpPart(picture), picture.Double!);
        var size = new Vector2(part.Texture.Width, part.Texture.Height);
        var from = Vector2.Min(part.From, part.To) * size;
        var pixels = new Tint[twin.Source.Width * twin.Source.Height];
        part.Texture.GetData(0, new((int)MathF.Round(from.X), (int)MathF.Round(from.Y), twin.Source.Width, twin.Source.Height), pixels, 0, pixels.Length);
        Assert.Equal(Textures.Read(twin.Sheet).Cut(twin.Source), pixels);
    }
}

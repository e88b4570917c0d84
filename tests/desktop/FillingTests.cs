using Skirmora.Engine;

namespace Skirmora.Desktop.Tests;

[Collection("Display")]
public class FillingTests(OneDisplay shared)
{
    [Theory]
    [InlineData(1)]
    [InlineData(30_000)]
    [InlineData(int.MaxValue)]
    public void ASheetIsWholeHoweverLittleIsTakenUpAtOnce(int bytes) => shared.Do(display =>
    {
        var sheet = Bitmap.Read(Content.Find("sprites/hero-fights.png")!);
        var filling = new Filling(display.GraphicsDevice, sheet);
        while (!filling.IsDone)
            filling.Add(bytes);
        display.GraphicsDevice.Textures[0] = null;
        for (var level = 0; level < sheet.Levels.Count; level++)
        {
            var pixels = new byte[sheet.Levels[level].Length];
            filling.Texture.GetData(level, null, pixels, 0, pixels.Length);
            Assert.True(pixels.AsSpan().SequenceEqual(sheet.Levels[level]), $"level {level}");
        }
        filling.Texture.Dispose();
    });
}

using Skirmora.Engine;

namespace Skirmora.Desktop.Tests;

public class TexturesTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(0.5)]
    public void ADamagedSheetIsReplaced(double share)
    {
        var whole = File.ReadAllBytes(Content.Find("sprites/portraits.png")!);
        var file = Path.GetTempFileName();
        File.WriteAllBytes(file, whole[..(int)(whole.Length * share)]);
        Assert.Same(Bitmap.Missing, Textures.Read(file));
        File.Delete(file);
    }

    /// <summary>Any player can send a picture, and a broken one must not make the game wait forever.</summary>
    /// <param name="parts">The rest of the PNG file, after the header with the size.</param>
    [Theory]
    // A chunk with a negative length, which makes the decoder jump back to the start of the chunk.
    [InlineData("FFFFFFF4" + "74455874" + "0000000000000000")]
    // Pixel data without any bytes.
    [InlineData("00000000" + "49444154" + "00000000" + "00000000" + "49454E44" + "AE426082")]
    public async Task AMaliciousPictureIsReplaced(string parts)
    {
        var file = Path.GetTempFileName();
        File.WriteAllBytes(file, Convert.FromHexString("89504E470D0A1A0A" + "0000000D49484452" + "0000000800000008" + "0800000000" + "00000000" + parts));
        Assert.NotNull(PictureFile.Read(file));
        var read = Task.Run(() => Textures.Read(file));
        Assert.Same(Bitmap.Missing, await read.WaitAsync(Patience.Limit, TestContext.Current.CancellationToken));
        File.Delete(file);
    }

    [Fact]
    public async Task ThePictureOfAPlayerWhoHasGoneIsForgotten()
    {
        var (textures, file) = (new Textures(), Content.Find("sprites/portraits.png")!);
        var read = textures.Begin(file);
        await read.WaitAsync(Patience.Limit, TestContext.Current.CancellationToken);
        Assert.Same(read, textures.Begin(file));
        Time.Real += 11;
        textures.FreeUnused();
        Assert.NotSame(read, textures.Begin(file));
    }
}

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
}

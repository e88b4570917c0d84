using Skirmora.Engine;

namespace Skirmora.Desktop.Tests;

[Collection("Display")]
public class PiecesAtRestTests(OneDisplay shared)
{
    [Theory]
    [InlineData("Menu pieces")]
    [InlineData("Menu pieces: Purses")]
    [InlineData("Menu pieces: Cards")]
    [InlineData("Menu pieces: Players")]
    [InlineData("Menu pieces: Notices")]
    public void AnOpenMenuMakesNoGarbage(string page) => shared.Do(display =>
    {
        App.Restart();
        Screen.Resize(1280, 720);
        Registry.Fill();
        Gallery.Show(page);
        while (Time.Now < 2)
            App.Frame();
        Paint(display, 2);
        display.Painter.Textures.WaitForAll();
        Paint(display, 4);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Paint(display, 20);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    });

    static void Paint(Display display, int times)
    {
        for (var i = 0; i < times; i++)
        {
            App.Frame();
            display.Painter.Paint();
        }
    }
}

namespace Skirmora.Desktop.Tests;

public class WindowTests
{
    [Fact]
    public void ClicksKeysAndNewSizesReachTheGame()
    {
        Assert.SkipWhen(VirtualScreen.Obstacle != null, VirtualScreen.Obstacle ?? "");
        using var screen = new VirtualScreen(1280, 720, "--show", "Forge panel", "--size", "1280x720");

        var first = screen.TakePicture();
        Assert.Equal((1280, 720), (first.Width, first.Height));

        screen.Do("search", "--name", "^Skirmora$", "windowsize", "--sync", "960", "540", "mousemove", "480", "473");
        var released = screen.TakePicture();
        Assert.Equal((960, 540), (released.Width, released.Height));

        // The green button in the middle below goes down under the mouse, and nothing else moves.
        screen.Do("mousedown", "1", "sleep", "0.2");
        var pressed = screen.TakePicture();
        Assert.NotEqual(released.Row(470), pressed.Row(470));
        Assert.Equal(released.Row(200), pressed.Row(200));

        screen.Do("mouseup", "1", "sleep", "0.5");
        Assert.Equal(released.Row(470), screen.TakePicture().Row(470));
    }
}

static class BitmapRows
{
    /// <summary>The middle third of a row of pixels: beside it, soldiers move.</summary>
    public static Tint[] Row(this Bitmap bitmap, int y) =>
        bitmap.Levels[0].AsSpan(y * bitmap.Width + bitmap.Width / 3, bitmap.Width / 3).ToArray();
}

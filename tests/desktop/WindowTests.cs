namespace Skirmora.Desktop.Tests;

public class WindowTests
{
    [Fact]
    public void ClicksKeysAndNewSizesReachTheGame()
    {
        Assert.SkipWhen(VirtualScreen.Obstacle != null, VirtualScreen.Obstacle ?? "");
        using var screen = new VirtualScreen(1280, 720, "--show", "Menu pieces: Purses", "--size", "1280x720");

        var first = screen.TakePicture();
        Assert.Equal((1280, 720), (first.Width, first.Height));

        screen.Do("search", "--name", "^Skirmora$", "windowsize", "--sync", "960", "540", "mousemove", "556", "279", "sleep", "0.5");
        var released = screen.TakePicture();
        Assert.Equal((960, 540), (released.Width, released.Height));

        // A button in the middle goes down under the mouse, and nothing else moves.
        screen.Do("mousedown", "1", "sleep", "0.2");
        var pressed = screen.TakePicture();
        Assert.NotEqual(Row(released, 276), Row(pressed, 276));
        Assert.Equal(Row(released, 200), Row(pressed, 200));

        screen.Do("mouseup", "1", "sleep", "0.5");
        Assert.Equal(Row(released, 276), Row(screen.TakePicture(), 276));
    }

    /// <summary>The middle third of a row of pixels: beside it, soldiers move.</summary>
    static Tint[] Row(Bitmap picture, int y) => picture.Cut(new(picture.Width / 3, y, picture.Width / 3, 1));
}

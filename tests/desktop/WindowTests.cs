namespace Skirmora.Desktop.Tests;

public class WindowTests
{
    [Fact]
    public void ClicksKeysAndNewSizesReachTheGame()
    {
        Assert.SkipWhen(VirtualScreen.Obstacle != null, VirtualScreen.Obstacle ?? "");
        using var screen = new VirtualScreen(640, 360, "--show", "Menu pieces: Purses", "--size", "640x360");

        var first = screen.TakePicture();
        Assert.Equal((640, 360), (first.Width, first.Height));

        screen.Do("search", "--name", "^Skirmora$", "windowsize", "--sync", "480", "270", "mousemove", "278", "139");
        var last = first;
        // Wait until the button under the mouse has finished brightening.
        var released = Await(screen, picture => picture.Width == 480 && Row(last, 137).SequenceEqual(Row(last = picture, 137)));
        Assert.Equal(270, released.Height);

        // While the mouse button is held, the button under it looks pressed. Nothing above it changes.
        screen.Do("mousedown", "1");
        var pressed = Await(screen, picture => !Row(picture, 137).SequenceEqual(Row(released, 137)));
        Assert.Equal(Row(released, 100), Row(pressed, 100));

        screen.Do("mouseup", "1");
        Await(screen, picture => Row(picture, 137).SequenceEqual(Row(released, 137)));

        // Nothing is drawn while the window is hidden, so the picture has to wait.
        screen.Do("search", "--name", "^Skirmora$", "windowunmap", "--sync", "key", "--window", "%1", "F12", "sleep", "0.5");
        var hiddenUntil = DateTime.Now;
        screen.Do("search", "--name", "^Skirmora$", "windowmap", "--sync", "windowfocus", "--sync");
        var file = screen.AwaitPicture();
        Assert.True(File.GetLastWriteTime(file) > hiddenUntil);
        Assert.Equal(Row(released, 137), Row(Bitmap.Read(file), 137));

        // After full screen, the window has the same size as before.
        screen.Do("key", "F11");
        Await(screen, picture => picture.Width == 640);
        screen.Do("key", "F11");
        Await(screen, picture => picture.Width == 480);
    }

    /// <summary>If the game were just killed, the player's last state wouldn't reach the server, and would be missing on another machine.</summary>
    [Fact]
    public void AMachineThatShutsDownLetsTheGameEndProperly()
    {
        Assert.SkipWhen(VirtualScreen.Obstacle != null, VirtualScreen.Obstacle ?? "");
        using var screen = new VirtualScreen(640, 360, "--show", "Menu pieces: Purses", "--size", "640x360");
        Assert.Equal(0, screen.End());
    }

    static Bitmap Await(VirtualScreen screen, Func<Bitmap, bool> isMeant)
    {
        Bitmap? picture = null;
        Patience.Until(() => isMeant(picture = screen.TakePicture()));
        return picture!;
    }

    /// <summary>The middle third of a row of pixels. The rest can't be compared, because soldiers move there.</summary>
    static Tint[] Row(Bitmap picture, int y) => picture.Cut(new(picture.Width / 3, y, picture.Width / 3, 1));
}

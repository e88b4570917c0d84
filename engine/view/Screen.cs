namespace Skirmora.Engine;

/// <summary>The size of the picture that the player sees, in pixels. It is set by the window, or by a test if there is no window.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;
    public static float Aspect => (float)Width / Height;

    /// <summary>The most frames that the window shows per second; 0 for as many as the display can.</summary>
    public static int FrameLimit { get; set; }

    /// <summary>Set this to save the next frame as a picture. It is called once, with the path of the file, or with null if saving failed.</summary>
    public static Action<string?>? PictureWanted { get; set; }

    /// <summary>Raised after the size has changed.</summary>
    public static Signal OnResized { get; } = new();

    public static void Resize(int width, int height)
    {
        if (width <= 0 || height <= 0 || (width, height) == (Width, Height))
            return;
        (Width, Height) = (width, height);
        OnResized.Raise();
    }
}

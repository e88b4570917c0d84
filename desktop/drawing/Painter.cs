using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>Draws the whole picture that the player sees: the world, and the canvases above it.</summary>
sealed class Painter
{
    readonly GraphicsDevice device;
    readonly Batch batch;
    readonly WorldPainter world;
    readonly ScreenPainter screens;
    readonly Blur blur;

    public Painter(GraphicsDevice device, Textures textures)
    {
        this.device = device;
        batch = new(device);
        Textures = textures;
        Textures.Device = device;
        world = new(batch, Textures);
        screens = new(device, batch, Textures, world);
        blur = new(device, batch);
        Label.Measure = screens.Measure;
    }

    public Textures Textures { get; }

    /// <summary>Draws into the window, or into the target that is set.</summary>
    public void Paint()
    {
        Textures.FreeUnused();
        Textures.TakeUp();
        if (Camera.Main is { Blur: > 0 } camera && !Visuals.AreCovered)
            blur.Paint(PaintWorld, camera.Blur);
        else
            PaintWorld();
        screens.Paint();
        // Textures behind the cover are read after those of the cover itself.
        if (Visuals.AreCovered)
            Textures.PrepareSeen();
    }

    /// <summary>Called instead of painting while nobody sees the window: prepares what it will show, so that it can appear at once.</summary>
    public void KeepReady()
    {
        Textures.TakeUp();
        Textures.PrepareSeen();
    }

    void PaintWorld()
    {
        var camera = Camera.Main;
        Tint background = camera?.Background ?? Color.Black;
        device.Clear(new(background.R, background.G, background.B));
        if (camera != null && !Visuals.AreCovered)
            world.Paint(camera);
    }

    /// <summary>Saves a PNG of what the player would see now. False if it has only one colour.</summary>
    public bool Save(string file)
    {
        using var target = new RenderTarget2D(device, Screen.Width, Screen.Height);
        device.SetRenderTarget(target);
        // The first pass starts reading the sheets of double size that are still missing.
        Paint();
        Textures.WaitForAll();
        Paint();
        device.SetRenderTarget(null);

        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder)
            Directory.CreateDirectory(folder);
        using (var stream = File.Create(file))
            target.SaveAsPng(stream, target.Width, target.Height);

        var pixels = new Tint[target.Width * target.Height];
        target.GetData(pixels);
        return pixels.AsSpan().ContainsAnyExcept(pixels[0]);
    }
}

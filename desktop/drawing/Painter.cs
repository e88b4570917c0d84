using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>Draws the whole picture that the player sees: the world, and the canvases above it.</summary>
sealed class Painter(GraphicsDevice device)
{
    static readonly Tint Sea = new(0x2C, 0x9A, 0xC6, 255);

    readonly Batch batch = new(device);

    public Textures Textures { get; } = new(device);

    /// <summary>Draws the canvases: called once a picture, when the world is drawn, with the batch ready. Places are pixels of the screen.</summary>
    public Action<Batch> DrawCanvases { get; set; } = _ => { };

    /// <summary>Draws into the window, or into the target that is set.</summary>
    public void Paint()
    {
        batch.Begin(Screen.Width, Screen.Height);
        batch.Fill(Vector2.Zero, new(Screen.Width, Screen.Height), Sea);
        DrawCanvases(batch);
        batch.Flush();
    }

    /// <summary>Saves what the player would see now as a PNG. False when all of it has one colour.</summary>
    public bool Save(string file)
    {
        using var target = new RenderTarget2D(device, Screen.Width, Screen.Height);
        device.SetRenderTarget(target);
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

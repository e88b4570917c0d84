using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>Draws the whole picture that the player sees: the world, and the canvases above it.</summary>
sealed class Painter(GraphicsDevice device)
{
    readonly Batch batch = new(device);

    /// <summary>Draws the canvases. Called once a picture, above the world, with the batch ready; places are pixels of the screen.</summary>
    public Action<Batch> DrawCanvases { get; set; } = _ => { };

    /// <summary>Draws into the window, or into the target that is set.</summary>
    public void Paint()
    {
        device.Clear(new(0x2C, 0x5E, 0x7E));
        batch.Begin(Screen.Width, Screen.Height);
        DrawCanvases(batch);
        batch.Flush();
    }

    /// <summary>Saves what the player would see now as a PNG.</summary>
    public void Save(string file)
    {
        using var target = new RenderTarget2D(device, Screen.Width, Screen.Height);
        device.SetRenderTarget(target);
        Paint();
        device.SetRenderTarget(null);
        using var stream = File.Create(file);
        target.SaveAsPng(stream, target.Width, target.Height);
    }
}

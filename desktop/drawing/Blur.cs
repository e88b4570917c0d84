using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>Shows a picture out of focus by halving it again and again, and enlarging it in the same steps.</summary>
sealed class Blur(GraphicsDevice device, Batch batch)
{
    /// <summary>How many times the picture is halved: the more, the softer.</summary>
    const int Halvings = 3;

    readonly RenderTarget2D?[] sizes = new RenderTarget2D?[Halvings + 1];

    /// <param name="share">How blurred it is, from 0 to 1.</param>
    public void Paint(Action paint, float share)
    {
        var screen = device.GetRenderTargets();
        for (var i = 0; i <= Halvings; i++)
            Fit(ref sizes[i], Math.Max(1, Screen.Width >> i), Math.Max(1, Screen.Height >> i));
        device.SetRenderTarget(sizes[0]);
        paint();
        for (var i = 1; i <= Halvings; i++)
            Copy(sizes[i - 1]!, sizes[i]!);
        for (var i = Halvings; i > 1; i--)
            Copy(sizes[i]!, sizes[i - 1]!);

        device.SetRenderTargets(screen);
        batch.Begin(Screen.Width, Screen.Height);
        Draw(sizes[0]!, Screen.Width, Screen.Height, 1);
        Draw(sizes[1]!, Screen.Width, Screen.Height, share);
        batch.Flush();
    }

    void Fit(ref RenderTarget2D? target, int width, int height)
    {
        if (target?.Width == width && target.Height == height)
            return;
        target?.Dispose();
        target = new(device, width, height);
    }

    void Copy(RenderTarget2D from, RenderTarget2D to)
    {
        device.SetRenderTarget(to);
        batch.Begin(to.Width, to.Height);
        Draw(from, to.Width, to.Height, 1);
        batch.Flush();
    }

    void Draw(RenderTarget2D picture, int width, int height, float alpha) =>
        new Plane(Vector2.Zero, Vector2.UnitX, Vector2.UnitY)
            .Draw(batch, picture, Vector2.Zero, new(width, height), Vector2.Zero, Vector2.One, Color.White.WithAlpha(alpha));
}

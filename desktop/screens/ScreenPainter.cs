using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>Draws the canvases with all that lies on them.</summary>
sealed class ScreenPainter(GraphicsDevice device, Batch batch, Textures textures)
{
    readonly ImagePainter images = new(batch, textures);
    readonly LabelPainter labels = new(device, batch);

    public void Paint()
    {
        batch.Begin(Screen.Width, Screen.Height);
        for (var i = 0; i < Canvas.Shown.Count; i++)
            if (Canvas.Shown[i] is { PixelsPerUnit: > 0 } canvas)
                Paint(canvas, canvas, 1);
        batch.Flush();
    }

    void Paint(Element element, Canvas canvas, float alpha)
    {
        alpha *= element.Alpha;
        if (alpha <= 0)
            return;
        if (element is Image image)
            images.Paint(image, canvas, alpha);
        else if (element is Label label)
            labels.Paint(label, canvas, alpha);

        element.Arrange();
        foreach (var child in element.Children)
            if (child is Element { IsActive: true } next)
                Paint(next, canvas, alpha);
    }
}

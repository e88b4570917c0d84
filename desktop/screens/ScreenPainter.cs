using Microsoft.Xna.Framework.Graphics;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Skirmora.Desktop;

/// <summary>Draws the canvases with everything on them.</summary>
sealed class ScreenPainter(GraphicsDevice device, Batch batch, Textures textures, WorldPainter world)
{
    readonly ImagePainter images = new(batch, textures);
    readonly PolygonPainter polygons = new(batch);
    readonly LabelPainter labels = new(device, batch);

    /// <summary>How wide a text would be in a label, in units.</summary>
    public float Measure(Label label, string text) => labels.Measure(label, text);

    public void Paint()
    {
        batch.Begin(Screen.Width, Screen.Height);
        var cover = FindCover();
        for (var i = 0; i < Canvas.Shown.Count; i++)
            if (Canvas.Shown[i] is { PixelsPerUnit: > 0 } canvas)
            {
                images.IsHidden = i < cover;
                Paint(canvas, canvas, 1);
            }
        batch.Flush();
    }

    /// <summary>The topmost canvas that hides those below it, or -1.</summary>
    static int FindCover()
    {
        var cover = Canvas.Shown.Count - 1;
        while (cover >= 0 && !Canvas.Shown[cover].HidesOthers)
            cover--;
        return cover;
    }

    void Paint(Element element, Canvas canvas, float alpha)
    {
        alpha *= element.Alpha;
        if (alpha <= 0)
            return;
        PaintAlone(element, canvas, alpha);
        var (outer, fade) = (batch.Window, batch.Fade);
        if (element.Clips)
            batch.Window = Rectangle.Intersect(outer, Plane.Of(element, canvas).Bounds(element.Extent));
        if (element.Fade != Vector2.Zero)
            batch.Fade = element.Fade * canvas.PixelsPerUnit * element.Scale.Z;
        var (start, end) = element.InView;
        for (var i = start; i < end; i++)
            if (element.Children[i] is Element { IsActive: true } next)
                Paint(next, canvas, alpha);
        (batch.Window, batch.Fade) = (outer, fade);
    }

    void Paint(WorldView view, Canvas canvas)
    {
        if (Camera.Main is not { } camera || Visuals.AreCovered)
            return;
        var (outer, pixels) = (batch.Window, Plane.Of(view, canvas).Bounds(view.Extent));
        batch.Window = Rectangle.Intersect(outer, pixels);
        batch.Flush();
        world.Paint(view, camera, pixels);
        batch.Begin(Screen.Width, Screen.Height);
        batch.Window = outer;
    }

    /// <summary>Draws an element. If that fails, only this element is missing.</summary>
    void PaintAlone(Element element, Canvas canvas, float alpha)
    {
        try
        {
            if (element is Image image)
                images.Paint(image, canvas, alpha);
            else if (element is Label label)
                labels.Paint(label, canvas, alpha);
            else if (element is Polygon polygon)
                polygons.Paint(polygon, canvas, alpha);
            else if (element is WorldView view)
                Paint(view, canvas);
            element.Arrange();
        }
        catch (Exception fault)
        {
            Faults.Report($"{element.GetType().Name} '{element.Name}'", fault);
        }
    }
}

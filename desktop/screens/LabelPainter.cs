using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>Draws labels. A text is set anew only when something about it has changed.</summary>
sealed class LabelPainter(GraphicsDevice device, Batch batch)
{
    readonly Typesetter typesetter = new(device);

    public void Paint(Label label, Canvas canvas, float alpha)
    {
        if (label.Text == "")
            return;
        var scale = SettingScale(canvas);
        var order = new SetText.Order(label.Text, label.IsPlain, label.Font, label.FontSize * scale, scale,
            label.Extent * scale, label.Align, label.Wraps, label.Fits, label.Outline.A > 0);
        if (label.Setting is not SetText text || text.Made != order)
            label.Setting = text = typesetter.Set(order);

        var plane = Plane.Of(label, canvas);
        if (plane.Right == new Vector2(scale, 0))
            plane = plane.OnPixel();
        plane = plane with { Right = plane.Right / scale, Down = plane.Down / scale };

        var outline = Fade(label.Outline, alpha);
        foreach (var letter in text.Letters)
            plane.Draw(batch, letter.Texture, letter.Place, letter.End, letter.From, letter.To,
                letter.IsOutline ? outline : Fade(letter.Color ?? label.Color, alpha));
    }

    static Tint Fade(Color color, float alpha) => color.WithAlpha(color.A * alpha / 255);

    /// <summary>How wide a text would be in a label, in units.</summary>
    public float Measure(Label label, string text)
    {
        if (label.GetInParents<Canvas>() is not { PixelsPerUnit: > 0 } canvas)
            return 0;
        var scale = SettingScale(canvas);
        return typesetter.Measure(text, label.Font, label.FontSize * scale) / scale;
    }

    /// <summary>Pixels for one unit with which letters are made. In the world, where the camera zooms, they come in steps.</summary>
    static float SettingScale(Canvas canvas)
    {
        const float stepsPerDoubling = 4;
        var scale = canvas.PixelsPerUnit;
        return canvas.InWorld == null ? scale : MathF.Pow(2, MathF.Ceiling(MathF.Log2(scale) * stepsPerDoubling) / stepsPerDoubling);
    }
}

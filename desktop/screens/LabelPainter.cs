using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>Draws labels. A text is only typeset again if something about it has changed.</summary>
sealed class LabelPainter(GraphicsDevice device, Batch batch)
{
    /// <summary>How far a glint reaches to each side, as a share of the label's width.</summary>
    const float GlintReach = 0.16f;

    static readonly Color GlintColor = Color.Of(0xFFD84A);

    readonly Typesetter typesetter = new(device);

    public void Paint(Label label, Canvas canvas, float alpha)
    {
        if (label.Text == "")
            return;
        var scale = SettingScale(label, canvas);
        var order = new SetText.Order(label.Text, label.IsPlain, label.Font, label.FontSize * scale, scale,
            label.Extent * scale, label.Align, label.Wraps, label.Fits, label.Outline.A > 0);
        if (label.Setting is not SetText text || text.Made != order)
            label.Setting = text = typesetter.Set(order);
        text.Shown = canvas.PixelsPerUnit * label.Scale.X;
        text.Window = (text.Window.Set == 0 ? canvas.PixelsPerUnit : text.Window.Set, canvas.PixelsPerUnit);

        var plane = Plane.Of(label, canvas);
        if (plane.Right == new Vector2(scale, 0))
            plane = plane.OnPixel();
        plane = plane with { Right = plane.Right / scale, Down = plane.Down / scale };

        var outline = Fade(label.Outline, alpha);
        var count = (int)(text.Letters.Count * label.Typed);
        for (var i = 0; i < count; i++)
        {
            var letter = text.Letters[i];
            var tint = letter.IsOutline ? outline : Fade(Lit(label, letter, order.Room.X), alpha);
            if (label.Curve is { } curve)
                PaintOn(curve, plane, letter, order.Room, scale, tint);
            else
                plane.Draw(batch, letter.Texture, letter.Place, letter.End, letter.From, letter.To, tint);
        }
    }

    static Color Lit(Label label, in SetText.Letter letter, float width)
    {
        var color = letter.Color ?? label.Color;
        if (label.Glint < -GlintReach || width <= 0)
            return color;
        var distance = MathF.Abs((letter.Place.X + letter.End.X) / (2 * width) - label.Glint);
        return distance >= GlintReach ? color : Color.Lerp(GlintColor, color, distance / GlintReach);
    }

    /// <summary>Draws a letter at its place along the curve, turned in the curve's direction.</summary>
    void PaintOn(Bezier curve, Plane plane, in SetText.Letter letter, Vector2 room, float scale, Tint tint)
    {
        var foot = new Vector2((letter.Place.X + letter.End.X) / 2, room.Y / 2);
        var share = Math.Clamp(foot.X / room.X, 0, 1);
        var (point, way) = (curve.At(share) * scale, curve.Direction(share));
        var turned = new Plane(plane.At(room / 2 + new Vector2(point.X, -point.Y)),
            plane.Right * way.X - plane.Down * way.Y, plane.Down * way.X + plane.Right * way.Y);
        turned.Draw(batch, letter.Texture, letter.Place - foot, letter.End - foot, letter.From, letter.To, tint);
    }

    static Tint Fade(Color color, float alpha) => color.WithAlpha(color.A * alpha / 255);

    /// <summary>How wide a text would be in a label, in units.</summary>
    public float Measure(Label label, string text)
    {
        if (label.GetInParents<Canvas>() is not { PixelsPerUnit: > 0 } canvas)
            return 0;
        var scale = SettingScale(label, canvas);
        return typesetter.Measure(text, label.Font, label.FontSize * scale) / scale;
    }

    /// <summary>
    /// The pixels per unit for which a text is typeset: those at which it rests. A label that is growing or shrinking stretches its letters, and a zoom
    /// in the world counts in steps, so that texts aren't typeset again in every frame. Labels that never rest, such as the battle button's, are typeset
    /// again once the window has kept another size for a frame.
    /// </summary>
    static float SettingScale(Label label, Canvas canvas)
    {
        const float stepsPerDoubling = 4;
        if (canvas.InWorld != null)
            return MathF.Pow(2, MathF.Ceiling(MathF.Log2(canvas.PixelsPerUnit) * stepsPerDoubling) / stepsPerDoubling);
        var scale = canvas.PixelsPerUnit * label.Scale.X;
        return label.Setting is not SetText text || text.Window.Last == canvas.PixelsPerUnit && text.Window.Set != canvas.PixelsPerUnit
            ? Math.Max(scale, canvas.PixelsPerUnit)
            : scale > 0 && scale == text.Shown ? scale
            : text.Made.PixelsPerUnit;
    }
}

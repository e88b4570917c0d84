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
        var rest = FindRest(label, canvas);
        var scale = rest.Window * rest.Label;
        var order = new SetText.Order(label.Text, label.IsPlain, label.Font, label.FontSize * scale, scale,
            label.Extent * scale, label.Align, label.Wraps, label.Fits, label.Outline.A > 0);
        if (label.Setting is not SetText text || text.Made != order)
            label.Setting = text = typesetter.Set(order);
        (text.Rest, text.Shown) = (rest, (canvas.PixelsPerUnit, label.Scale.X));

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
        var rest = FindRest(label, canvas);
        var scale = rest.Window * rest.Label;
        return typesetter.Measure(text, label.Font, label.FontSize * scale) / scale;
    }

    /// <summary>
    /// The scales for which a text is typeset. The window's and the label's each count once they have stayed the same for a frame. Until then, the letters
    /// are stretched, so that texts aren't typeset again in every frame. For the same reason, a zoom in the world counts in steps.
    /// </summary>
    static (float Window, float Label) FindRest(Label label, Canvas canvas)
    {
        const float stepsPerDoubling = 4;
        if (canvas.InWorld != null)
            return (MathF.Pow(2, MathF.Ceiling(MathF.Log2(canvas.PixelsPerUnit) * stepsPerDoubling) / stepsPerDoubling), 1);
        var (window, own) = (canvas.PixelsPerUnit, label.Scale.X);
        if (label.Setting is not SetText text)
            return (window, Math.Max(own, 1));
        return (window == text.Shown.Window ? window : text.Rest.Window, own == text.Shown.Label && own > 0 ? own : text.Rest.Label);
    }
}

using System.Numerics;

namespace Skirmora.Engine;

/// <summary>Shows a picture from the sprite sheets. A standing one faces the camera; a lying one turns with its object.</summary>
public sealed class Sprite : Visual
{
    public Sprite() { }

    public Sprite(string picture) => Picture = Pictures.Find(picture);

    /// <summary>The picture that is shown, if any.</summary>
    public Picture? Picture { get; set; }

    /// <summary>Tints the picture; white leaves it unchanged. The alpha is the picture's opacity.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Its opacity, from 0 to 1.</summary>
    public float Alpha
    {
        get => Color.A / 255f;
        set => Color = Color.WithAlpha(value);
    }

    /// <summary>Whether left and right are swapped.</summary>
    public bool IsMirrored { get; set; }

    /// <summary>In degrees, clockwise on the screen, around the picture's pivot.</summary>
    public float Roll { get; set; }

    /// <summary>Factors for width and height, on top of the object's scale.</summary>
    public Vector2 Stretch { get; set; } = Vector2.One;

    /// <summary>A colour to lay over the picture, for hits and warnings. Its alpha is the strength of the effect.</summary>
    public Color Flash { get; set; } = Color.Clear;

    /// <summary>The share of the picture that has crumbled away, from 0 to 1.</summary>
    public float Dissolved { get; set; }

    private protected override ViewArea Measure(Vector2 point)
    {
        if (Picture is not { } picture)
            return new(point, default, default);
        var scale = Object.Scale;
        return ViewArea.Of(picture, point, Stretch * new Vector2(scale.X, Lies ? scale.Z : scale.Y),
            Lies ? Roll + Object.Angle : Roll, Lies, IsMirrored);
    }
}

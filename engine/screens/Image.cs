using System.Numerics;

namespace Skirmora.Engine;

/// <summary>A picture on a canvas, or a plain rectangle of colour if it has none.</summary>
/// <remarks>A picture with borders stretches over the whole rectangle; any other keeps its shape and is centred.</remarks>
public class Image : Element
{
    public Image() { }

    public Image(string picture) => Picture = Pictures.Find(picture);

    public Picture? Picture
    {
        get;
        set => Move(ref field, value);
    }

    /// <summary>Draws the picture at its natural size, with its pivot on the element's pivot, so that the frames of an animation line up.</summary>
    public bool IsFigure { get; init; }

    /// <summary>The picture that is drawn now.</summary>
    public virtual Picture? Look => Picture;

    /// <summary>Tints the picture; white leaves it unchanged.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>The share of the picture that is visible: 0 or less for nothing, 1 or more for all of it.</summary>
    public float Fill { get; set; } = 1;
    public FillWay FillWay { get; set; }

    private protected override Vector2 NaturalSize =>
        Picture is { } picture ? new(picture.Source.Width, picture.Source.Height) : Vector2.Zero;
}

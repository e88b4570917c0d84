using System.Numerics;

namespace Skirmora.Engine;

/// <summary>Looks down on the ground at a fixed pitch, without perspective: from (x, 21, z − 20) it centres on (x, 0, z).</summary>
public sealed class Camera : Component
{
    // 20, 21 and 29 are the sides of a right triangle, so these are the exact sine and cosine of the pitch.
    /// <summary>How high one unit of depth on the ground appears. A circle on the ground appears as an ellipse, flattened by this factor.</summary>
    public const float GroundRise = 21f / 29;

    /// <summary>How high one unit of height in the world appears.</summary>
    public const float HeightRise = 20f / 29;

    /// <summary>The shape of a usual window, as width to height.</summary>
    const float UsualAspect = 1.6f;

    /// <summary>The camera that the player sees through.</summary>
    public static Camera? Main { get => field.OrNone(); private set; }

    /// <summary>Half the height of the view in a usual or a wider window, in units.</summary>
    public float Size { get; set; } = 30;

    /// <summary>Half the width and half the height of the view, in units.</summary>
    public Vector2 Reach => ReachOf(Size);

    /// <summary>
    /// The reach of a camera of this size. A narrow window shows as much ground as a usual one, because otherwise the player would see too late what comes
    /// from the sides.
    /// </summary>
    public static Vector2 ReachOf(float size) => size * MathF.Sqrt(Math.Max(1, UsualAspect / Screen.Aspect)) * new Vector2(Screen.Aspect, 1);

    /// <summary>The colour that shows where there is nothing else.</summary>
    public Color Background { get; set; } = Color.Of(0x2E9BC7);

    /// <summary>How far the world is out of focus, from 0 to 1. Canvases stay sharp.</summary>
    public float Blur { get; set; }

    /// <summary>The point on the ground in the middle of the view.</summary>
    public Vector3 Center
    {
        get
        {
            var place = Object.Position;
            return new(place.X, 0, place.Z + place.Y * (HeightRise / GroundRise));
        }
    }

    /// <summary>Screen pixels per unit.</summary>
    public float PixelsPerUnit => Screen.Height / (2 * Reach.Y);

    protected internal override void Activated() => Main = this;

    /// <summary>Where a point of the world appears, in pixels from the upper left corner.</summary>
    public Vector2 ToScreen(Vector3 point)
    {
        var view = ToView(point - Center);
        return new(Screen.Width / 2f + view.X * PixelsPerUnit, Screen.Height / 2f - view.Y * PixelsPerUnit);
    }

    /// <summary>Converts an offset in the world to an offset in the view, to the right and up.</summary>
    public static Vector2 ToView(Vector3 away) => new(away.X, away.Z * GroundRise + away.Y * HeightRise);

    /// <summary>How far a pixel is to the right and up from the middle of the view, in units.</summary>
    internal Vector2 ToView(Vector2 pixel) =>
        new((pixel.X - Screen.Width / 2f) / PixelsPerUnit, (Screen.Height / 2f - pixel.Y) / PixelsPerUnit);

    /// <summary>The point on the ground that appears at that pixel.</summary>
    public Vector3 ToGround(Vector2 pixel)
    {
        var view = ToView(pixel);
        return Center + new Vector3(view.X, 0, view.Y / GroundRise);
    }

    /// <summary>Whether something with this radius around a point would be in view.</summary>
    public bool Sees(Vector3 point, float radius = 0)
    {
        var (away, reach) = (Vector2.Abs(ToView(point - Center)), Reach + new Vector2(radius));
        return away.X <= reach.X && away.Y <= reach.Y;
    }
}

using System.Numerics;

namespace Skirmora.Engine;

/// <summary>Starts the tweens of elements on a canvas.</summary>
public static class ScreenTweens
{
    public static Tween MoveTo(this Element element, Vector2 place, float seconds) =>
        element.Tween(element, static element => element.Place, place, seconds, Vector2.Lerp, static (element, value) => element.Place = value);

    /// <summary>Moves an element along a smooth curve through all these places, starting at the first.</summary>
    public static Tween MoveAlong(this Element element, Vector2[] places, float seconds) =>
        element.Tween(0, places.Length - 1, seconds, way => element.Place = Between(places, way));

    /// <summary>Moves an element in an arc to another position.</summary>
    /// <param name="bow">How far it swings out to the right, as a share of the distance; to the left if negative.</param>
    public static Tween MoveInBow(this Element element, Vector3 position, float seconds, float bow)
    {
        var (start, end) = (element.Place, element.PlaceFor(position));
        var way = end - start;
        var aside = new Vector2(way.Y, -way.X) * bow;
        return element.MoveAlong([start, start + 0.3f * way + aside, start + 0.65f * way + aside, end], seconds);
    }

    /// <summary>The point on the curve at an index of <paramref name="places"/>. A fraction gives a point between two of them.</summary>
    static Vector2 Between(Vector2[] places, float way)
    {
        var index = Math.Clamp((int)way, 0, places.Length - 2);
        Vector2 At(int place) => places[Math.Clamp(place, 0, places.Length - 1)];
        var (before, from, to, after) = (At(index - 1), At(index), At(index + 1), At(index + 2));
        var t = way - index;
        return from + t / 2 * (to - before + t * (2 * before - 5 * from + 4 * to - after + t * (3 * (from - to) + after - before)));
    }

    /// <summary>Fades an element with everything in it; 0 is invisible.</summary>
    public static Tween FadeTo(this Element element, float alpha, float seconds) =>
        element.Tween(element, static element => element.Alpha, alpha, seconds, float.Lerp, static (element, value) => element.Alpha = value);

    public static Tween TintTo(this Image image, Color color, float seconds) =>
        image.Tween(image, static image => image.Color, color, seconds, Color.Lerp, static (image, value) => image.Color = value);

    public static Tween TintTo(this Label label, Color color, float seconds) =>
        label.Tween(label, static label => label.Color, color, seconds, Color.Lerp, static (label, value) => label.Color = value);

    public static Tween FillTo(this Image image, float share, float seconds) =>
        image.Tween(image, static image => image.Fill, share, seconds, float.Lerp, static (image, value) => image.Fill = value);

    /// <summary>Shows one picture after another.</summary>
    public static Tween Play(this Image image, Picture[] frames, float framesPerSecond) =>
        image.Play(frames, framesPerSecond, picture => image.Picture = picture);
}

namespace Skirmora.Engine;

/// <summary>Starts the tweens of visuals in the world. They belong to the visual's object.</summary>
public static class SpriteTweens
{
    /// <summary>Fades the alpha to a value from 0 to 1.</summary>
    public static Tween FadeTo(this Sprite sprite, float alpha, float seconds) =>
        sprite.Object.Tween(sprite, static sprite => sprite.Alpha, alpha, seconds, float.Lerp, static (sprite, value) => sprite.Alpha = value);

    public static Tween TintTo(this Ring ring, Color color, float seconds) =>
        ring.Object.Tween(ring, static ring => ring.Color, color, seconds, Color.Lerp, static (ring, value) => ring.Color = value);

    /// <summary>Rocks a sprite around its foot by up to this many degrees, like a tree in the wind.</summary>
    /// <inheritdoc cref="ObjectTweens.Shake{TOf}(SceneObject, TOf, Func{TOf, float}, float, float, Action{TOf, float}, int, float, bool)"/>
    public static Tween Shake(
        this Sprite sprite, float strength, float seconds, int vibrato = 10, float randomness = 90, bool fades = true) =>
        sprite.Object.Shake(sprite, static sprite => sprite.Roll, strength, seconds, static (sprite, value) => sprite.Roll = value, vibrato, randomness, fades);
}

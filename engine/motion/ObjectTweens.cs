using System.Numerics;

namespace Skirmora.Engine;

/// <summary>Starts the tweens of an object: <c>card.ScaleTo(1.2f, 0.25f).Eased(Ease.OutBack)</c>. Places are as seen from its parent.</summary>
public static class ObjectTweens
{
    public static Tween MoveTo(this SceneObject item, Vector3 place, float seconds) =>
        item.Tween(() => item.LocalPosition, place, seconds, Vector3.Lerp, value => item.LocalPosition = value);

    public static Tween ScaleTo(this SceneObject item, Vector3 scale, float seconds) =>
        item.Tween(() => item.LocalScale, scale, seconds, Vector3.Lerp, value => item.LocalScale = value);

    public static Tween ScaleTo(this SceneObject item, float scale, float seconds) => item.ScaleTo(new Vector3(scale), seconds);

    /// <summary>Turns without looking for the shorter way: to 720 degrees it turns twice.</summary>
    public static Tween TurnTo(this SceneObject item, float angle, float seconds) =>
        item.Tween(() => item.LocalAngle, angle, seconds, float.Lerp, value => item.LocalAngle = value);

    /// <summary>Leads a value to another one, each step through the setter.</summary>
    public static Tween Tween(this SceneObject owner, float from, float to, float seconds, Action<float> set) =>
        owner.Tween(() => from, to, seconds, float.Lerp, set);

    /// <summary>Leads a value of any kind from what it is when the tween starts to another one.</summary>
    /// <param name="mix">The value that lies at that share of the way.</param>
    public static Tween Tween<T>(
        this SceneObject owner, Func<T> from, T to, float seconds, Func<T, T, float, T> mix, Action<T> set) =>
        Tweens.Start(new ValueTween<T>(owner, seconds, from, to, mix, set));

    /// <summary>Shows pictures one after the other.</summary>
    public static Tween Play(this SceneObject owner, Picture[] frames, float framesPerSecond, Action<Picture> show) =>
        owner.Tween(0, frames.Length, frames.Length / framesPerSecond, place => show(frames[Math.Min((int)place, frames.Length - 1)]))
            .Eased(Ease.Linear);

    /// <summary>Swells by so much, swings about its scale and comes to rest there.</summary>
    /// <param name="vibrato">Swings a second.</param>
    /// <param name="elasticity">How far it shrinks between, from 0 to 1.</param>
    public static Tween PunchScale(this SceneObject item, Vector3 by, float seconds, int vibrato = 10, float elasticity = 1)
    {
        var swing = Swing.Punch(seconds, vibrato, elasticity);
        return item.Tween(() => item.LocalScale, by, seconds, (start, strength, share) => start + strength * swing.At(share),
            value => item.LocalScale = value).Eased(Ease.Linear);
    }

    /// <inheritdoc cref="PunchScale(SceneObject, Vector3, float, int, float)"/>
    public static Tween PunchScale(this SceneObject item, float by, float seconds, int vibrato = 10, float elasticity = 1) =>
        item.PunchScale(new Vector3(by), seconds, vibrato, elasticity);

    /// <summary>Turns to and fro by up to so many degrees.</summary>
    /// <inheritdoc cref="Shake(SceneObject, Func{float}, float, float, Action{float}, int, float, bool)"/>
    public static Tween ShakeAngle(
        this SceneObject item, float strength, float seconds, int vibrato = 10, float randomness = 90, bool fades = true) =>
        item.Shake(() => item.LocalAngle, strength, seconds, value => item.LocalAngle = value, vibrato, randomness, fades);

    /// <summary>Shakes a number about what it is when the tween starts; there it ends, too.</summary>
    /// <param name="vibrato">Swings a second.</param>
    /// <param name="randomness">Degrees: 0 shakes evenly, 90 to any strength, 180 to any side.</param>
    /// <param name="fades">Whether it dies away or keeps its strength.</param>
    public static Tween Shake(this SceneObject owner, Func<float> from, float strength, float seconds, Action<float> set,
        int vibrato = 10, float randomness = 90, bool fades = true)
    {
        var swing = Swing.Shake(seconds, vibrato, randomness, fades);
        return owner.Tween(from, strength, seconds, (start, by, share) => start + by * swing.At(share), set).Eased(Ease.Linear);
    }

    /// <summary>Hands a vector to the setter that trembles around zero, on each axis on its own, and ends there.</summary>
    /// <inheritdoc cref="Shake(SceneObject, Func{float}, float, float, Action{float}, int, float, bool)"/>
    public static Tween Shake(this SceneObject owner, Vector3 strength, float seconds, Action<Vector3> set,
        int vibrato = 10, float randomness = 90, bool fades = true)
    {
        var x = Swing.Shake(seconds, vibrato, randomness, fades);
        var y = Swing.Shake(seconds, vibrato, randomness, fades);
        var z = Swing.Shake(seconds, vibrato, randomness, fades);
        return owner.Tween(0, 1, seconds, share => set(strength * new Vector3(x.At(share), y.At(share), z.At(share)))).Eased(Ease.Linear);
    }

    /// <summary>An empty sequence, to be filled in the same expression.</summary>
    public static Sequence Sequence(this SceneObject owner) => Tweens.Start(new Sequence(owner));
}

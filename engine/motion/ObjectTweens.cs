using System.Numerics;

namespace Skirmora.Engine;

/// <summary>Starts the tweens of an object: <c>card.ScaleTo(1.2f, 0.25f).Eased(Ease.OutBack)</c>. Positions are relative to its parent.</summary>
public static class ObjectTweens
{
    public static Tween MoveTo(this SceneObject item, Vector3 place, float seconds) =>
        item.Tween(item, static item => item.LocalPosition, place, seconds, Vector3.Lerp, static (item, value) => item.LocalPosition = value);

    public static Tween ScaleTo(this SceneObject item, Vector3 scale, float seconds) =>
        item.Tween(item, static item => item.LocalScale, scale, seconds, Vector3.Lerp, static (item, value) => item.LocalScale = value);

    public static Tween ScaleTo(this SceneObject item, float scale, float seconds) => item.ScaleTo(new Vector3(scale), seconds);

    /// <summary>Turns without taking the shorter way: turning to 720 degrees means two full turns.</summary>
    public static Tween TurnTo(this SceneObject item, float angle, float seconds) =>
        item.Tween(item, static item => item.LocalAngle, angle, seconds, float.Lerp, static (item, value) => item.LocalAngle = value);

    /// <summary>Animates a value from one number to another, calling the setter at each step.</summary>
    public static Tween Tween(this SceneObject owner, float from, float to, float seconds, Action<float> set) =>
        owner.Tween(set, from, to, seconds, static (set, value) => set(value));

    /// <summary>Changes a value of <paramref name="of"/>. With a static setter, this makes no garbage.</summary>
    public static Tween Tween<TOf>(this SceneObject owner, TOf of, float from, float to, float seconds, Action<TOf, float> set) =>
        new(Tweens.Start(ValueMotion<TOf, float>.Lend(owner, seconds, of, null, from, to, float.Lerp, set)));

    /// <summary>Changes a value of any type, starting from what it is when the tween begins.</summary>
    /// <param name="mix">Interpolates between two values.</param>
    public static Tween Tween<T>(
        this SceneObject owner, Func<T> from, T to, float seconds, Func<T, T, float, T> mix, Action<T> set) =>
        owner.Tween((from, set), static of => of.from(), to, seconds, mix, static (of, value) => of.set(value));

    /// <inheritdoc cref="Tween{T}(SceneObject, Func{T}, T, float, Func{T, T, float, T}, Action{T})"/>
    public static Tween Tween<TOf, T>(
        this SceneObject owner, TOf of, Func<TOf, T> from, T to, float seconds, Func<T, T, float, T> mix, Action<TOf, T> set) =>
        new(Tweens.Start(ValueMotion<TOf, T>.Lend(owner, seconds, of, from, to, to, mix, set)));

    /// <summary>Shows one picture after another.</summary>
    public static Tween Play(this SceneObject owner, Picture[] frames, float framesPerSecond, Action<Picture> show) =>
        owner.Tween(0, frames.Length, frames.Length / framesPerSecond, place => show(frames[Math.Min((int)place, frames.Length - 1)]))
            .Eased(Ease.Linear);

    /// <summary>Swells by this much, swings around its normal scale and comes to rest there.</summary>
    /// <param name="vibrato">Swings per second.</param>
    /// <param name="elasticity">How far it shrinks in between, from 0 to 1.</param>
    public static Tween PunchScale(this SceneObject item, Vector3 by, float seconds, int vibrato = 10, float elasticity = 1) =>
        item.Tween(item, static item => item.LocalScale, by, seconds, static (start, by, share) => start + by * share,
            static (item, value) => item.LocalScale = value).Along(Swing.Punch(seconds, vibrato, elasticity));

    /// <inheritdoc cref="PunchScale(SceneObject, Vector3, float, int, float)"/>
    public static Tween PunchScale(this SceneObject item, float by, float seconds, int vibrato = 10, float elasticity = 1) =>
        item.PunchScale(new Vector3(by), seconds, vibrato, elasticity);

    /// <summary>Turns back and forth by up to this many degrees.</summary>
    /// <inheritdoc cref="Shake{TOf}(SceneObject, TOf, Func{TOf, float}, float, float, Action{TOf, float}, int, float, bool)"/>
    public static Tween ShakeAngle(
        this SceneObject item, float strength, float seconds, int vibrato = 10, float randomness = 90, bool fades = true) =>
        item.Shake(item, static item => item.LocalAngle, strength, seconds, static (item, value) => item.LocalAngle = value, vibrato, randomness, fades);

    /// <summary>Shakes a number around its value at the start of the tween, and ends at that value.</summary>
    /// <param name="vibrato">Swings per second.</param>
    /// <param name="randomness">In degrees: at 0 it shakes evenly, at 90 with random strength, at 180 in random directions.</param>
    /// <param name="fades">Whether the shaking dies away instead of keeping its strength.</param>
    public static Tween Shake<TOf>(this SceneObject owner, TOf of, Func<TOf, float> from, float strength, float seconds, Action<TOf, float> set,
        int vibrato = 10, float randomness = 90, bool fades = true) =>
        owner.Tween(of, from, strength, seconds, static (start, by, share) => start + by * share, set)
            .Along(Swing.Shake(seconds, vibrato, randomness, fades));

    /// <summary>Passes to the setter a vector that trembles around zero, independently on each axis, and ends at zero.</summary>
    /// <inheritdoc cref="Shake{TOf}(SceneObject, TOf, Func{TOf, float}, float, float, Action{TOf, float}, int, float, bool)"/>
    public static Tween Shake(this SceneObject owner, Vector3 strength, float seconds, Action<Vector3> set,
        int vibrato = 10, float randomness = 90, bool fades = true)
    {
        Swing NewSwing() => Swing.Shake(seconds, vibrato, randomness, fades);
        var axes = (Set: set, Strength: strength, X: NewSwing(), Y: NewSwing(), Z: NewSwing());
        return owner.Tween(axes, 0, 1, seconds,
            static (axes, share) => axes.Set(axes.Strength * new Vector3(axes.X.At(share), axes.Y.At(share), axes.Z.At(share)))).Eased(Ease.Linear);
    }

    /// <summary>Creates an empty sequence. Add its parts immediately, because it starts in this frame.</summary>
    public static Sequence Sequence(this SceneObject owner) => new(Tweens.Start(SequenceMotion.Lend(owner)));
}

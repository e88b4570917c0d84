/*
 * Moves a value between two ends with reused instances: Lend fills one from Spare, Begin may
 * replace the start, Show sets the mix, and Return empties it.
 */
namespace Skirmora.Engine;

/// <summary>Changes a value, calling its setter at each step.</summary>
sealed class ValueMotion<TOf, T> : Motion
{
    TOf of = default!;
    Func<TOf, T>? read;
    Func<T, T, float, T> mix = null!;
    Action<TOf, T> set = null!;
    T start = default!;
    T end = default!;

    /// <param name="read">Reads the start value; null to use <paramref name="start"/>.</param>
    public static ValueMotion<TOf, T> Lend(
        SceneObject owner, float seconds, TOf of, Func<TOf, T>? read, T start, T end, Func<T, T, float, T> mix, Action<TOf, T> set)
    {
        var motion = Spare<ValueMotion<TOf, T>>.Take();
        motion.For(owner, seconds);
        (motion.of, motion.read, motion.start, motion.end, motion.mix, motion.set) = (of, read, start, end, mix, set);
        return motion;
    }

    /// <summary>
    /// Clears the fields before Add, or a spare instance would keep the target and its delegates
    /// alive.
    /// </summary>
    protected override void Return()
    {
        (of, read, start, end, mix, set) = (default!, null, default!, default!, null!, null!);
        Spare<ValueMotion<TOf, T>>.Add(this);
    }

    protected override void Begin()
    {
        // A reader overrides the start given to Lend, as late as this call.
        if (read != null)
            start = read(of);
    }

    protected override void Show(float share) => set(of, mix(start, end, share));
}

namespace Skirmora.Engine;

/// <summary>Leads a value to another one and hands each step on the way to a setter.</summary>
sealed class ValueTween<T>(SceneObject owner, float seconds, Func<T> from, T to, Func<T, T, float, T> mix, Action<T> set)
    : Tween(owner, seconds)
{
    T start = default!;

    private protected override void Begin() => start = from();

    private protected override void Show(float share) => set(mix(start, to, share));
}

namespace Skirmora.Engine;

/// <summary>Motions of one kind that no tween is using, so that new tweens can reuse them.</summary>
static class Spare<T> where T : Motion, new()
{
    static readonly Stack<T> Free = new();

    public static T Take() => Free.TryPop(out var spare) ? spare : new T();

    public static void Add(T spare) => Free.Push(spare);
}

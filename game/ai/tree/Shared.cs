namespace Skirmora;

/// <summary>A value that tasks of a tree pass to each other.</summary>
public sealed class Shared<T>(T value)
{
    public T Value { get; set; } = value;

    /// <summary>Allows a plain value where a task expects a shared one.</summary>
    public static implicit operator Shared<T>(T value) => new(value);
}

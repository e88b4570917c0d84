namespace Skirmora;

/// <summary>A variable through which the tasks of a tree pass values to each other.</summary>
public sealed class Shared<T>(T value)
{
    public T Value { get; set; } = value;

    /// <summary>Allows a plain value where a task expects a variable.</summary>
    public static implicit operator Shared<T>(T value) => new(value);
}

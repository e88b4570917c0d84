namespace Skirmora.Engine;

/// <summary>A range for random numbers. A single number converts to a range that contains only that number.</summary>
public readonly record struct Between(float From, float To)
{
    public static implicit operator Between(float value) => new(value, value);

    /// <summary>A random number from the range, for looks and sounds.</summary>
    public float Draw() => Dice.Effects.Float(From, To);
}

namespace Skirmora.Engine;

/// <summary>A number that is drawn anew each time, from one to the other; a plain number is always the same.</summary>
public readonly record struct Between(float From, float To)
{
    public static implicit operator Between(float value) => new(value, value);

    /// <summary>Draws a number for a look or a sound.</summary>
    public float Draw() => Dice.Effects.Float(From, To);
}

namespace Skirmora.Engine;

/// <summary>A range from which a number is drawn each time; a plain number is always the same.</summary>
public readonly record struct Between(float From, float To)
{
    public static implicit operator Between(float value) => new(value, value);

    /// <summary>Draws a number, for something seen or heard.</summary>
    public float Draw() => Dice.Effects.Float(From, To);
}

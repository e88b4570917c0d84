namespace Skirmora;

/// <summary>A potion of the catalogue.</summary>
/// <remarks>To come.</remarks>
public sealed class Buff
{
    public int Id { get; init; }

    /// <summary>The key of its name among the texts.</summary>
    public string Title { get; init; } = "";

    public BuffEffect.BuffEffectType EffectType { get; init; }

    public Picture? Icon { get; init; }
}

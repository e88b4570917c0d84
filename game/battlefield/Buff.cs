namespace Skirmora;

/// <summary>A potion of the catalogue.</summary>
/// <remarks>To come.</remarks>
public sealed class Buff
{
    public int Id { get; init; }
    public Picture? Icon { get; init; }
}

namespace Skirmora.UI;

/// <summary>A stretch in which one face at a time finds its place.</summary>
public sealed class Area(int idx, int from, int below)
{
    public int Idx => idx;
    public bool AlreadyInUse { get; set; }

    public int Draw() => Dice.Effects.Int(from, below);
}

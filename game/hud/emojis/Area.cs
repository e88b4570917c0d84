namespace Skirmora.UI;

/// <summary>A row or column of the screen that can contain one emoji at a time.</summary>
public sealed class Area(int idx, int from, int below)
{
    [Unused] public int Idx => idx;
    public bool AlreadyInUse { get; set; }

    public int Draw() => Dice.Effects.Int(from, below);
}

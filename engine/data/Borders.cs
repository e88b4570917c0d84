namespace Skirmora.Engine;

/// <summary>How many pixels at each side of a stretchable picture belong to its corners, which keep their size.</summary>
public readonly record struct Borders(int Left, int Top, int Right, int Bottom);

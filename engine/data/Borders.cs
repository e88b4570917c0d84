namespace Skirmora.Engine;

/// <summary>How far the corners of a stretchable picture reach in from each side.</summary>
public readonly record struct Borders(int Left, int Top, int Right, int Bottom);

namespace Skirmora;

/// <summary>A version of the game, and its place among all that there were.</summary>
public sealed record TrackedBundleVersionInfo(string Version, int Index);

namespace Skirmora;

/// <summary>A version of the game, and its index among all versions so far.</summary>
public sealed record TrackedBundleVersionInfo(string Version, int Index);

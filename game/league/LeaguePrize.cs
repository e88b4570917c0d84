namespace Skirmora;

/// <summary>A prize for a range of ranks, which begins after that of the previous prize.</summary>
/// <param name="To">The last rank that gets the prize.</param>
public readonly record struct LeaguePrize(int To, int Gold);

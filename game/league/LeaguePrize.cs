namespace Skirmora;

/// <summary>The gold for a range of ranks. The range begins after the last rank of the previous prize.</summary>
/// <param name="To">The last rank that gets the prize.</param>
public readonly record struct LeaguePrize(int To, int Gold);

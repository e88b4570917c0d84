namespace Skirmora;

/// <summary>The gold for everybody up to this rank.</summary>
/// <param name="To">The last rank that gets it.</param>
public readonly record struct LeaguePrize(int To, int Gold);

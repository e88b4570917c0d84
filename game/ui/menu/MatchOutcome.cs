namespace Skirmora.UI;

/// <summary>How a match went for the player, and what it has brought.</summary>
/// <param name="Title">The key of the title among the texts.</param>
/// <param name="Winner">The winner's name; empty when nobody has won.</param>
/// <param name="Chests">How many wait to be opened.</param>
/// <param name="Place">In the score table, from 1; none if it isn't known.</param>
sealed record MatchOutcome(string Title, string Winner, int? Place, int Points, int Gold, int Xp, int WinnersPoints = 0, int Chests = 0);

namespace Skirmora;

/// <summary>A player in the ranking of a team.</summary>
/// <param name="PlayerId">The player's id on the server, the same as in the list of friends.</param>
public sealed record LeaguePlayer(string PlayerId, string PlayerName, int Score, int Rank, int Level, int PrestigeLevel);

namespace Skirmora;

/// <summary>One of the best players in the player's team, or the player themselves.</summary>
/// <param name="PlayerId">The same id by which friends are known.</param>
public sealed record LeaguePlayer(string PlayerId, string PlayerName, int Score, int Rank, int Level, int PrestigeLevel);

namespace Skirmora;

/// <summary>One of the best players of the player's team, or the player.</summary>
/// <param name="PlayerId">By which friends are known, too.</param>
public sealed record LeaguePlayer(string PlayerId, string PlayerName, int Score, int Rank, int Level, int PrestigeLevel);

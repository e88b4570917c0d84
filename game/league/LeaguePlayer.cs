namespace Skirmora;

/// <summary>One of the best players of the player's team, or the player.</summary>
public sealed record LeaguePlayer(string PlayerName, int Score, int Rank, int Level, int PrestigeLevel);

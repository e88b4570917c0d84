namespace Skirmora;

/// <summary>The row of a player or a bot in the score table of a match. All numbers count from the start of the round.</summary>
/// <param name="Kills">Enemy armies destroyed.</param>
/// <param name="Deaths">Own armies lost.</param>
/// <param name="Status">0 while the player is playing.</param>
/// <param name="SwarmGroupID">The id of the army.</param>
public readonly record struct PlayerScore(uint Score, uint Kills, uint Deaths, byte Status, int SwarmGroupID, bool IsBot)
{
    /// <summary>How many points the master's table has added to this peer's own count.</summary>
    public int Correction { get; init; }

    /// <summary>The totals, converted for sending.</summary>
    public (int Score, int Kills, int Deaths) Totals =>
        (Helpers.ConvertUintToInt(Score), Helpers.ConvertUintToInt(Kills), Helpers.ConvertUintToInt(Deaths));

    /// <summary>The same row with received totals.</summary>
    public PlayerScore With(int score, int kills, int deaths) => this with
    {
        Score = Helpers.ConvertIntToUint(score),
        Kills = Helpers.ConvertIntToUint(kills),
        Deaths = Helpers.ConvertIntToUint(deaths),
    };
}

namespace Skirmora;

// For developers: a season that only exists on this machine.
public sealed partial class LeagueController
{
    /// <summary>Whether a test season is active. If so, the server's season is ignored until the program ends.</summary>
    static bool isTested;

    /// <summary>
    /// Switches to a phase of the league. After the joining phase, the player belongs to the team that they applied for, or else to the first one.
    /// </summary>
    public static void TestLeagueState(Phase phase)
    {
        // The times of the season, in days from now.
        (int Joins, int Plays, int Ends)? times = phase switch
        {
            Phase.NotActive => null,
            Phase.Joining or Phase.Prewarm => (0, 4, 10),
            Phase.Playing => (-5, 0, 10),
            Phase.Ended => (-10, -5, 0),
            _ => throw new ArgumentOutOfRangeException(nameof(phase)),
        };
        if (times is not var (joins, plays, ends))
            return;
        isTested = false;
        ParseSeason(new()
        {
            ["season"] = Math.Max(1, own.SeasonId),
            ["single"] = Tuning.IsSinglePlayerLeagueActive,
            ["joins"] = InDays(joins),
            ["plays"] = InDays(plays),
            ["ends"] = InDays(ends),
            ["closes"] = InDays(ends + 2),
            ["wait"] = 5,
        });
        isTested = true;
        own.JoinedTeamId = phase == Phase.Joining ? LeagueRecord.NoTeam
            : own.JoinRequestedTeamId != LeagueRecord.NoTeam ? own.JoinRequestedTeamId
            : Tuning.LeagueTeams[0].TeamId;
        OnLeagueTeamsUpdated.Raise();

        static long InDays(int days) => new DateTimeOffset(Now).AddDays(days).ToUnixTimeSeconds();
    }
}

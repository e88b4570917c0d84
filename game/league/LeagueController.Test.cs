namespace Skirmora;

// For developers: a season of this machine alone.
public sealed partial class LeagueController
{
    /// <summary>Until the game ends, it doesn't matter what a server says of the season.</summary>
    static bool isTested;

    /// <summary>Goes to a phase of the league, from the second one on as a member of the team that was applied for, or of the first one.</summary>
    public static void TestLeagueState(Phase phase)
    {
        // In days from now.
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

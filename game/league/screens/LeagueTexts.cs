namespace Skirmora.UI;

/// <summary>What the screens of the league say.</summary>
static class LeagueTexts
{
    public static bool IsForSinglePlayers => Balancing.Instance.IsSinglePlayerLeagueActive;

    /// <summary>The key of a text that differs between teams and single players.</summary>
    public static string Key(string name) => (IsForSinglePlayers ? "SinglePlayerLeague." : "League.") + name;

    public static string TimeLeft(TimeSpan time) => Helpers.GetTimeStringFromTimeSpan(time);

    /// <summary>How long the season is joined or played yet.</summary>
    public static string TimeLeft() => LeagueController.GetCurrentLeagueState() switch
    {
        Phase.Joining or Phase.Prewarm => Texts.Get("League.StartsIn", TimeLeft(LeagueController.GetTimeLeftInLeaguePhase())),
        Phase.Playing => Texts.Get("League.EndsIn", TimeLeft(LeagueController.GetTimeLeftInLeaguePhase())),
        _ => Texts.Get("League.IsOver"),
    };

    public static string Number(int score) => score.ToString("#,0", GameController.CultureInfo);

    /// <summary>What counts for a team, or in a league.</summary>
    public static string ConditionOf(LeagueTeam team) =>
        IsForSinglePlayers ? Texts.Get($"League.Condition.{team.LeagueType}") : Texts.Get("League.AnyPoints");

    public static string IconOf(LeagueTeam team) => !IsForSinglePlayers ? "star/full" : team.LeagueType switch
    {
        SinglePlayerLeagueType.MissionGoldenGoat => "contest/GoldenGoat",
        SinglePlayerLeagueType.MissionGoldRush => "contest/GoldRush",
        SinglePlayerLeagueType.MissionKillerKing => "contest/KillerKing",
        SinglePlayerLeagueType.MissionCampRace => "contest/CampRace",
        SinglePlayerLeagueType.MissionLastManStanding => "contest/LastManStanding",
        SinglePlayerLeagueType.KillWithDragon => "icon/dragon",
        SinglePlayerLeagueType.KillWithBomb => "icon/bomb",
        SinglePlayerLeagueType.KillWithTerrorGoat => "icon/goat",
        SinglePlayerLeagueType.KillWithRangeAttack => "icon/arrow-cluster",
        _ => "icon/crossed-swords",
    };

    public static string BannerOf(LeagueTeam team) => $"league/{team.TeamId}";
}

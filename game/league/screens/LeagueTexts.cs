namespace Skirmora.UI;

/// <summary>The texts on the league's screens.</summary>
static class LeagueTexts
{
    const int UnitSize = 28;

    public static bool IsForSinglePlayers => Balancing.Instance.IsSinglePlayerLeagueActive;

    /// <summary>The key of a text that differs between teams and single players.</summary>
    public static string Key(string name) => (IsForSinglePlayers ? "SinglePlayerLeague." : "League.") + name;

    /// <summary>The two largest parts, such as "2d 07h", because players plan days ahead.</summary>
    public static string TimeLeft(TimeSpan time) => Helpers.GetRichTextTimerFromTimeSpan(time, UnitSize);

    /// <summary>How much longer the season can be joined or played.</summary>
    public static string TimeLeft() => LeagueController.GetCurrentLeagueState() switch
    {
        Phase.Joining => Texts.Get("League.JoinsFor", TimeLeft(LeagueController.GetTimeLeftInLeaguePhase())),
        Phase.Prewarm => Texts.Get("League.StartsIn", TimeLeft(LeagueController.GetTimeLeftInLeaguePhase())),
        Phase.Playing => Texts.Get("League.EndsIn", TimeLeft(LeagueController.GetTimeLeftInLeaguePhase())),
        _ => Texts.Get("League.IsOver"),
    };

    /// <summary>The deed that a league for single players counts.</summary>
    public static string ConditionOf(LeagueTeam league) => Texts.Get($"League.Condition.{league.LeagueType}");

    /// <summary>The sign for whatever counts: points, or the league's deed.</summary>
    public static Picture IconOf(LeagueTeam team) =>
        (IsForSinglePlayers ? SpritePool.Instance.GetSinglePlayerLeagueIconSprite(team.LeagueType) : null) ?? Pictures.Find("star/full");
}

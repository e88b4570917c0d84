namespace Skirmora.UI;

/// <summary>Texts for the league's screens.</summary>
static class LeagueTexts
{
    const int UnitSize = 28;

    public static bool IsForSinglePlayers => Balancing.Instance.IsSinglePlayerLeagueActive;

    /// <summary>The key of a text that has one version for teams and one for single players.</summary>
    public static string Key(string name) => (IsForSinglePlayers ? "SinglePlayerLeague." : "League.") + name;

    /// <summary>Formats a time with its two largest units, such as "2d 07h".</summary>
    public static string TimeLeft(TimeSpan time) => Helpers.GetRichTextTimerFromTimeSpan(time, UnitSize);

    /// <summary>The text with the time left in the current phase.</summary>
    public static string TimeLeft() => LeagueController.GetCurrentLeagueState() switch
    {
        Phase.Joining => Texts.Get("League.JoinsFor", TimeLeft(LeagueController.GetTimeLeftInLeaguePhase())),
        Phase.Prewarm => Texts.Get("League.StartsIn", TimeLeft(LeagueController.GetTimeLeftInLeaguePhase())),
        Phase.Playing => Texts.Get("League.EndsIn", TimeLeft(LeagueController.GetTimeLeftInLeaguePhase())),
        _ => Texts.Get("League.IsOver"),
    };

    /// <summary>For players who have missed the beginning of the season.</summary>
    public static string NextTime() => Texts.Get("League.NextTime", TimeLeft(LeagueController.TimeToNextSeason));

    /// <summary>The text about what earns points in a single-player league.</summary>
    public static string ConditionOf(LeagueTeam league) => Texts.Get($"League.Condition.{league.LeagueType}");

    /// <summary>The icon for what the league counts.</summary>
    public static Picture IconOf(LeagueTeam team) =>
        (IsForSinglePlayers ? SpritePool.Instance.GetSinglePlayerLeagueIconSprite(team.LeagueType) : null) ?? Pictures.Find("star/full");
}

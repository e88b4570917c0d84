namespace Skirmora.UI.Feedback;

/// <summary>The first thing that a player sees of the league, and later of its other mode.</summary>
public sealed class UIWelcomeModuleLeagueIntroduction : LeagueExplanation
{
    public override bool InitScreen(object? param, object? param2)
    {
        Open(Introduction);
        return true;
    }

    public override void ActionClose()
    {
        base.ActionClose();
        LeagueController.IsPlayerIntroducedToLeague = true;
        MainUIController.Instance?.OpenLeague();
    }
}

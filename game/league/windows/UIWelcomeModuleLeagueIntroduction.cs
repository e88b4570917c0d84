namespace Skirmora.UI.Feedback;

/// <summary>Explains the league to players who are new to it. Team seasons and single-player seasons are each explained once.</summary>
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

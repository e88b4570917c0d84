namespace Skirmora.UI.Feedback;

/// <summary>Introduces players to the league, and later to its other mode.</summary>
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

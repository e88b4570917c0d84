namespace Skirmora.UI.Feedback;

/// <summary>Tells the player that the season is over, and opens the results.</summary>
public sealed class UIWelcomeModuleLeagueResultsKnown : LeagueExplanation
{
    public override bool InitScreen(object? param, object? param2)
    {
        Open("Result");
        return true;
    }

    public override void ActionClose()
    {
        base.ActionClose();
        LeagueController.IsPlayerNotifiedAboutLeagueResult = true;
        SaveController.Instance?.Save();
        MainUIController.OpenLeagueResults();
    }
}

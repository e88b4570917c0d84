namespace Skirmora.UI.Feedback;

/// <summary>Explains each phase of a season once.</summary>
public sealed class UILeagueWelcome : LeagueExplanation
{
    /// <summary>Explains a phase, unless the player has already seen the explanation.</summary>
    public static void Explain(Phase phase)
    {
        if (LeagueController.GetWelcomeModuleSeenState(phase))
            return;
        LeagueController.SetWelcomeModulSeenState(phase, isSeen: true);
        SaveController.Instance?.Save();
        UIFeedbackController.Instance?.Find<UILeagueWelcome>().Open($"{phase}");
    }
}

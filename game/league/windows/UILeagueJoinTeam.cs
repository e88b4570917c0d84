namespace Skirmora.UI.Feedback;

/// <summary>Asks the player whether to join the team now.</summary>
public sealed class UILeagueJoinTeam : UIFeedbackPanelBase
{
    readonly Image banner = new() { Size = new(190, 202) };
    readonly Question window;

    public UILeagueJoinTeam() => window = new("Panel.LeagueJoinTeam", banner);

    protected override Element ComposeWindow()
    {
        window.Offer("red", "Button.Later", ActionClose);
        window.Offer("green", "Button.Join", ActionJoin);
        return window;
    }

    public override bool InitScreen(object? param, object? param2)
    {
        if (param is not LeagueTeam team)
            return false;
        banner.Shows(team);
        window.Title.Says("Panel.LeagueJoinTeam", team.TeamName.ToUpperInvariant());
        window.Text.Says(LeagueTexts.IsForSinglePlayers ? "Panel.SPLeagueJoinTeam.Text" : "Panel.LeagueJoinTeam.Text", LeagueTexts.ConditionOf(team));
        return true;
    }

    void ActionJoin()
    {
        ActionClose();
        ServerCommunicationController.Instance?.UpdateLeagueTeam();
    }
}

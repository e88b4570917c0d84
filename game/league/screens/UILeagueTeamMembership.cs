namespace Skirmora.UI;

/// <summary>Shows the team for which a player is fighting during the season.</summary>
sealed class UILeagueTeamMembership : Image
{
    readonly Image banner = new() { Anchor = Spot.Left, Pivot = Spot.Middle, Place = new(34, 2), Size = new(76, 81) };
    readonly Caption name = new("", 34) { Place = new(26, 2), Size = new(190, 44), IsPlain = true };

    public UILeagueTeamMembership() : base("panel/night")
    {
        Size = new(270, 60);
        Children.Add(banner);
        Children.Add(name);
    }

    /// <param name="player">The player, whose room properties include the team.</param>
    public void Init(RoomPlayer player)
    {
        var team = LeagueController.IsLeagueInPlayingState() ? Balancing.Instance.GetLeagueTeamById(player.Properties.Get("Team", -1)) : null;
        IsActiveSelf = team != null;
        if (team == null)
            return;
        banner.Shows(team);
        name.Text = team.TeamName.ToUpperInvariant();
    }
}

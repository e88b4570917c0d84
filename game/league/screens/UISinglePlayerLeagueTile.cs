namespace Skirmora.UI;

/// <summary>The player's league in a season for single players: what it counts, and how the player stands in it.</summary>
sealed class UISinglePlayerLeagueTile : Image
{
    public UISinglePlayerLeagueTile(LeagueTeam league) : base("panel/slot")
    {
        Size = new(690, 412);
        Children.Add(new Image(LeagueTexts.BannerOf(league)) { Anchor = Spot.Left, Place = new(30, 30), Size = new(230, 246) });
        Children.Add(new Caption(league.TeamName.ToUpperInvariant(), 44) { Anchor = Spot.BottomLeft, Place = new(20, 26), Size = new(250, 54) });
        Children.Add(new Image(LeagueTexts.IconOf(league)) { Place = new(-8, 118), Size = new(74, 74) });
        Children.Add(new Label(LeagueTexts.ConditionOf(league)) { Place = new(184, 118), Size = new(290, 80), Align = Spot.Left, FontSize = 34, Color = Tone.Ink, Wraps = true });
        Children.Add(new Caption(LeagueTexts.Number(LeagueController.TeamPlayerScore), 96) { Place = new(136, 14), Size = new(380, 110) });
        if (LeagueController.TeamPlayerRank > 0)
            Children.Add(new Caption(Texts.Get("League.Button.Playing", LeagueController.TeamPlayerRank), 54) { Place = new(136, -104), Size = new(380, 70), Color = Tone.Gold });
    }
}

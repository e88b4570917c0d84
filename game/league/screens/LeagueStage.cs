namespace Skirmora.UI;

/// <summary>Contains a page of the league, and scales it down to fit into a narrow window.</summary>
sealed class LeagueStage : Element
{
    public LeagueStage(LeaguePage page)
    {
        Stretch = Vector2.One;
        Children.Add(page);
    }

    /// <summary>Creates the screen around a page.</summary>
    public static ScreenFrame Frame(LeaguePage page) => new("League.Title", new LeagueStage(page)) { Corner = new UILeagueLinks() };

    public override void Arrange() => LocalScale = new(Math.Min(1, Extent.X / LeaguePage.Width));
}

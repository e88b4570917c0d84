namespace Skirmora.UI;

/// <summary>Holds a page of the league, and shrinks it to fit into a narrow window.</summary>
sealed class LeagueStage : Element
{
    public LeagueStage(LeaguePage page)
    {
        Stretch = Vector2.One;
        Children.Add(page);
    }

    /// <summary>The whole screen around a page.</summary>
    public static ScreenFrame Frame(LeaguePage page) => new("League.Title", new LeagueStage(page)) { Corner = new UILeagueLinks() };

    public override void Arrange() => LocalScale = new(Math.Min(1, Extent.X / LeaguePage.Width));
}

namespace Skirmora.UI;

/// <summary>Holds a page of the league, and makes it as small as a narrow window needs.</summary>
sealed class LeagueStage : Element
{
    public LeagueStage(LeaguePage page)
    {
        Stretch = Vector2.One;
        Children.Add(page);
    }

    public override void Arrange() => LocalScale = new(Math.Min(1, Extent.X / LeaguePage.Width));
}

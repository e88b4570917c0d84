namespace Skirmora.UI;

/// <summary>How the match stands, along the upper edge: the score table in its corner, the player's points, and the clock.</summary>
static class ScoreBar
{
    /// <param name="first">What stands before the points.</param>
    public static Element Build(params ReadOnlySpan<Element> first)
    {
        var scores = LeaderboardUI.Build();
        (scores.Anchor, scores.Place) = (Spot.TopLeft, new(20, -16));
        var row = new Grid { Anchor = Spot.Top, Align = Spot.Top, Place = new(0, -12), Spacing = new(8, 0) };
        foreach (var panel in first)
            row.Children.Add(panel);
        row.Children.Add(PointsWidget.Build());
        row.Children.Add(SetTime.Build());
        return new("score bar") { Stretch = Vector2.One, Children = { scores, row } };
    }
}

namespace Skirmora.UI;

/// <summary>The bar along the upper edge, with the score table, the player's points and the clock.</summary>
sealed class ScoreBar : Element
{
    /// <param name="first">The elements to the left of the points.</param>
    public ScoreBar(params ReadOnlySpan<Element> first) : base("score bar")
    {
        Stretch = Vector2.One;
        var row = new Grid { Anchor = Spot.Top, Align = Spot.Top, Place = new(0, -12), Spacing = new(8, 0), Components = { new BattleSign(SignRank.Panel) } };
        foreach (var panel in first)
            row.Children.Add(panel);
        row.Children.Add(new PointsWidget());
        row.Children.Add(new SetTime());
        Children.Add(new LeaderboardUI { Element = { Anchor = Spot.TopLeft, Place = new(20, -16), Components = { new BattleSign(SignRank.Panel) } } });
        Children.Add(row);
    }
}

namespace Skirmora.UI;

/// <summary>Shows the player's league in a single-player season, how to earn points in it, and the player's score and rank.</summary>
sealed class UISinglePlayerLeagueTile : Image
{
    const float Right = 128;

    public UISinglePlayerLeagueTile(LeagueTeam league)
    {
        (Size, Picture) = (new(690, 396), SpritePool.Instance.GetLeagueFrameSprite(league));
        Children.Add(new Image { Place = new(-210, 34), Size = new(220, 234) }.Shows(league));
        Children.Add(new Caption(league.TeamName.ToUpperInvariant(), 50) { Anchor = Spot.BottomLeft, Place = new(20, 26), Size = new(250, 60), IsPlain = true });
        Children.Add(new Image { Picture = LeagueTexts.IconOf(league), Place = new(-32, 122), Size = new(88, 88) });
        Children.Add(new Caption(LeagueTexts.ConditionOf(league), 34) { Place = new(Right + 46, 122), Size = new(280, 84), Align = Spot.Left, Wraps = true });
        Children.Add(new Caption(Phrase.Of($"{LeagueController.TeamPlayerScore}"), 110) { Place = new(Right, 14), Size = new(380, 120) });
        if (LeagueController.TeamPlayerRank > 0)
            Children.Add(new Caption(Texts.Get("League.Button.Playing", LeagueController.TeamPlayerRank), 54) { Anchor = Spot.Bottom, Place = new(Right, 24), Size = new(380, 66), Color = Tone.Gold });
    }
}

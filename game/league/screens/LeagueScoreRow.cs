namespace Skirmora.UI;

/// <summary>A row of a ranking, with a bar that compares its points with those of the other rows. The leader has a crown.</summary>
abstract class LeagueScoreRow : Row
{
    public const float SecondsToGrow = 1;

    const float NameStart = 162, NameEnd = 364;

    /// <summary>How much of the bar is filled for the lowest score, unless that is 0.</summary>
    const float LeastShare = 0.2f;

    readonly Image bar = new("bar/blue") { Stretch = Vector2.One, Size = new(-9, -9), Fill = 0 };
    readonly Caption points = new("", 30) { Stretch = Vector2.One, Size = new(-20, -4) };
    readonly int score;
    readonly float share;

    /// <param name="lowest">The lowest score.</param>
    /// <param name="highest">The leader's score.</param>
    protected LeagueScoreRow(Picture picture, string name, int rank, int score, int lowest, int highest, float width) : base(picture, name)
    {
        (this.score, share, Size) = (score, ShareOf(score, lowest, highest), new(width, 92));
        Icon.Place = new(80, 0);
        (Title.Place, Title.Size) = (new(NameStart, 2), new(NameEnd - NameStart, 44));
        Children.Add(new InkCaption(Phrase.Of($"{rank}."), 40) { Anchor = Spot.Left, Place = new(10, 2), Size = new(66, 50) });
        Children.Add(new Image("bar/back")
        {
            Anchor = Spot.Right,
            Place = new(-18, 0),
            Size = new(width - NameEnd - 30, 46),
            Children = { bar, points },
        });
        if (rank == 1 && score > 0)
            Icon.Children.Add(new Image(Signs.Rank) { Anchor = Spot.Top, Pivot = Spot.Middle, Place = new(0, 2), Size = new(46, 46) });
        bar.Fill = share;
        Tell(score);
    }

    static float ShareOf(int score, int lowest, int highest) =>
        score <= 0 ? 0 : highest <= lowest ? 1 : LeastShare + (1 - LeastShare) * (score - lowest) / (highest - lowest);

    /// <summary>Animates the bar and the points.</summary>
    /// <param name="from">The points at which the animation starts.</param>
    public void Grow(int from)
    {
        bar.Fill = score > 0 ? share * from / score : 0;
        bar.FillTo(share, SecondsToGrow).Eased(Ease.OutQuad);
        this.Tween(0, 1, SecondsToGrow, part => Tell(from + (int)((score - from) * (double)part))).Eased(Ease.OutQuad);
    }

    void Tell(int reached) => points.Text = Phrase.Of($"{reached}");
}

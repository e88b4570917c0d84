namespace Skirmora.UI;

/// <summary>A team in the table: its rank, and its points beside those of the others. The leader wears a crown.</summary>
sealed class UILeagueTeamScoreEntry : Row
{
    const float Width = 690, BarWidth = 330, SecondsToGrow = 1;

    /// <summary>So long is the bar of the last one that has any points.</summary>
    const float LeastShare = 0.2f;

    readonly Image bar = new("bar/blue") { Stretch = Vector2.One, Size = new(-9, -9), Fill = 0 };
    readonly LeagueTeam team;
    readonly float share;

    /// <param name="lowest">The points of the last team.</param>
    /// <param name="highest">The points of the leader.</param>
    public UILeagueTeamScoreEntry(LeagueTeam team, int rank, int lowest, int highest) : base(Pictures.Find(LeagueTexts.BannerOf(team)), team.TeamName.ToUpperInvariant())
    {
        (this.team, share) = (team, ShareOf(team.TeamScore, lowest, highest));
        (Size, IsOwn) = (new(Width, 94), team.TeamId == LeagueController.LeagueJoinedTeamId);
        Icon.Place = new(64, 0);
        (Title.Place, Title.Size) = (new(146, 2), new(170, 44));
        Children.Add(new Caption($"{rank}.", 40) { Anchor = Spot.Left, Place = new(14, 2), Size = new(46, 50) });
        Children.Add(new Image("bar/back")
        {
            Anchor = Spot.Right,
            Place = new(-18, 0),
            Size = new(BarWidth, 46),
            Children = { bar, new Caption(LeagueTexts.Number(team.TeamScore), 30) { Stretch = Vector2.One, Size = new(-20, -4) } },
        });
        if (rank == 1 && team.TeamScore > 0)
            Icon.Children.Add(new Image("icon/crown") { Anchor = Spot.Top, Pivot = Spot.Middle, Place = new(0, 2), Size = new(46, 46) });
    }

    static float ShareOf(int score, int lowest, int highest) =>
        score <= 0 ? 0 : highest == lowest ? 1 : LeastShare + (1 - LeastShare) * (score - lowest) / (highest - lowest);

    /// <summary>Lets the bar grow from nothing, when the table opens.</summary>
    public void Grow() => bar.FillTo(share, SecondsToGrow).Eased(Ease.OutQuad);

    public void ShowAll() => bar.Fill = share;
}

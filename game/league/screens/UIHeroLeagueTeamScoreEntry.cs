namespace Skirmora.UI;

/// <summary>The player's score in a single-player league, compared to the best one.</summary>
sealed class UIHeroLeagueTeamScoreEntry : LeagueScoreRow
{
    public UIHeroLeagueTeamScoreEntry(LeaguePlayer player, int best, float width)
        : base(Avatars.Own, player.PlayerName, player.Rank, player.Score, 0, best, width) => IsOwn = true;
}

namespace Skirmora;

/// <summary>Knows the league and the player's place in it.</summary>
/// <remarks>To come.</remarks>
public sealed class LeagueController : Component
{
    public static Signal OnLeagueTeamJoined { get; } = new();

    /// <summary>The player's team; -1 for none.</summary>
    public static int LeagueJoinedTeamId => -1;
}

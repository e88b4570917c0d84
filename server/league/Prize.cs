namespace Skirmora.Server;

/// <summary>A prize in gold for a range of ranks.</summary>
/// <param name="To">The last rank that gets it. The range begins after the previous prize's.</param>
readonly record struct Prize(int To, int Gold)
{
    /// <summary>What each player who has scored gets, by the team's rank.</summary>
    static readonly Prize[] ForTeams = [new(1, 1500), new(2, 1000), new(3, 600), new(4, 300)];

    /// <summary>What a single player gets, by their rank in the league.</summary>
    static readonly Prize[] ForSinglePlayers = [new(1, 3000), new(2, 2000), new(3, 1000), new(10, 500)];

    public static Prize[] Of(Season season) => season.IsForSinglePlayers ? ForSinglePlayers : ForTeams;
}

namespace Skirmora;

/// <summary>How a match went for the player, and what it has brought. All of that is the player's already.</summary>
public sealed record MatchOutcome
{
    /// <summary>The key of the title among the texts.</summary>
    public string Title { get; init; } = "Result.Title";

    /// <summary>The winner's name; empty when nobody has won.</summary>
    public string Winner { get; init; } = "";
    public int WinnersPoints { get; init; }

    /// <summary>In the score table, from 1; none if it isn't known.</summary>
    public int? Place { get; init; }

    public int Points { get; init; }
    public int Gold { get; init; }

    /// <summary>Points or deeds that counted for the player's league.</summary>
    public int LeaguePoints { get; init; }
    public int Xp { get; init; }

    /// <summary>Where the player stood before the match, and stands now.</summary>
    public LevelMark Before { get; init; }

    /// <inheritdoc cref="Before"/>
    public LevelMark After { get; init; }

    /// <summary>What each new level has brought.</summary>
    public IReadOnlyList<ChestContent> LevelUps { get; init; } = [];
}

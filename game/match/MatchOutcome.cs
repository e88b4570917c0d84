namespace Skirmora;

/// <summary>How a match went for the player, and what it earned. The player has already received all of that.</summary>
public sealed record MatchOutcome
{
    /// <summary>The key of the title's text.</summary>
    public string Title { get; init; } = "Result.Title";

    /// <summary>The winner's name; empty when nobody won.</summary>
    public string Winner { get; init; } = "";
    public int WinnersPoints { get; init; }

    /// <summary>The place in the score table, from 1; null if it isn't known.</summary>
    public int? Place { get; init; }

    public int Points { get; init; }
    public int Gold { get; init; }

    /// <summary>Points or deeds that counted for the player's league.</summary>
    public int LeaguePoints { get; init; }
    public int Xp { get; init; }

    /// <summary>The player's level before the match, and now.</summary>
    public LevelMark Before { get; init; }

    /// <inheritdoc cref="Before"/>
    public LevelMark After { get; init; }

    /// <summary>The reward for each new level.</summary>
    public IReadOnlyList<ChestContent> LevelUps { get; init; } = [];
}

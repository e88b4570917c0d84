namespace Skirmora;

/// <summary>How a match went for the player, and the rewards, which the player has already received.</summary>
public sealed record MatchOutcome
{
    /// <summary>The text key of the title.</summary>
    public string Title { get; init; } = "Result.Title";

    /// <summary>The winner's name; empty when nobody won.</summary>
    public string Winner { get; init; } = "";
    public int WinnersPoints { get; init; }

    /// <summary>The place in the score table, from 1; null if it isn't known.</summary>
    public int? Place { get; init; }

    public int Points { get; init; }
    public int Gold { get; init; }

    /// <summary>The gold for a hunt that the player had survived when the round ended; 0 if there was none.</summary>
    public int Bounty { get; init; }

    /// <summary>The points that the match earned in the player's league.</summary>
    public int LeaguePoints { get; init; }
    public int Xp { get; init; }

    /// <summary>The player's level before and after the match.</summary>
    public LevelMark Before { get; init; }

    /// <inheritdoc cref="Before"/>
    public LevelMark After { get; init; }

    /// <summary>The contents of the chests that the player got, one for each new level.</summary>
    public IReadOnlyList<ChestContent> LevelUps { get; init; } = [];
}

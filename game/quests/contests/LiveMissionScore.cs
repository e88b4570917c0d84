namespace Skirmora.LiveMissions;

/// <summary>The armies' scores in a contest, by army id. If several have the highest score, the first of them in the table leads.</summary>
public sealed class LiveMissionScore
{
    readonly Dictionary<int, int> currentScore = [];

    /// <summary>Raised with all scores after each change, often several times in a row.</summary>
    public static Signal<Dictionary<int, int>> OnLiveMissionScoreChanged { get; } = new();

    public Dictionary<int, int> GetCurrentScore() => currentScore;

    public int Of(int armyId) => currentScore.GetValueOrDefault(armyId);

    public void InitScore(int armyId, int score)
    {
        currentScore[armyId] = score;
        Tell();
    }

    public void AddScore(int armyId, int score) => InitScore(armyId, Of(armyId) + score);

    public void Remove(int armyId)
    {
        if (currentScore.Remove(armyId))
            Tell();
    }

    /// <summary>The army with the highest score; null if all scores are 0.</summary>
    public int? GetLeader()
    {
        var (leader, best) = ((int?)null, 0);
        foreach (var (armyId, score) in currentScore)
            if (score > best)
                (leader, best) = (armyId, score);
        return leader;
    }

    /// <summary>Each army's id and score, one after the other.</summary>
    public int[] Serialize() => [.. currentScore.SelectMany(static row => (int[])[row.Key, row.Value])];

    /// <summary>Replaces the scores with received ones, but only for armies that are already in the table.</summary>
    public void Deserialize(int[] table)
    {
        foreach (var row in table.Chunk(2))
            if (row is [var armyId, var score] && currentScore.ContainsKey(armyId))
                currentScore[armyId] = score;
        Tell();
    }

    void Tell() => OnLiveMissionScoreChanged.Raise(currentScore);
}

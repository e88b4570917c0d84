namespace Skirmora;

/// <summary>A player's progress at a certain moment.</summary>
/// <param name="Progress">The progress to the next level, from 0 to 1.</param>
public readonly record struct LevelMark(int Prestige, int Level, float Progress)
{
    public static LevelMark Now => new(Skirmora.Level.PrestigeLevel, Skirmora.Level.PlayerLevel, Skirmora.Level.GetLevelProgress());

    static int LastLevel => Balancing.Instance.MaxPlayerLevel - 1;

    /// <summary>The start of the next level. After the last level, that is level 1 of the next prestige.</summary>
    public LevelMark Next => Level >= LastLevel ? new(Prestige + 1, 1, 0) : new(Prestige, Level + 1, 0);

    /// <summary>How many levels the player has gained since the earlier mark. Those that only a newer version has count as the last one.</summary>
    public int LevelsSince(LevelMark earlier) =>
        (Prestige - earlier.Prestige) * LastLevel + Math.Min(Level, LastLevel) - Math.Min(earlier.Level, LastLevel);
}

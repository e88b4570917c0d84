namespace Skirmora;

/// <summary>A player's progress at a certain moment.</summary>
/// <param name="Progress">The progress to the next level, from 0 to 1.</param>
public readonly record struct LevelMark(int Prestige, int Level, float Progress)
{
    public static LevelMark Now => new(Skirmora.Level.PrestigeLevel, Skirmora.Level.PlayerLevel, Skirmora.Level.GetLevelProgress());

    /// <summary>The start of the next level. After the last level, that is level 1 of the next prestige.</summary>
    public LevelMark Next => Level + 1 >= Balancing.Instance.MaxPlayerLevel ? new(Prestige + 1, 1, 0) : new(Prestige, Level + 1, 0);

    /// <summary>How many levels the player has gained since the earlier mark.</summary>
    public int LevelsSince(LevelMark earlier) => (Prestige - earlier.Prestige) * (Balancing.Instance.MaxPlayerLevel - 1) + Level - earlier.Level;
}

namespace Skirmora;

// Decides whom the player can meet in a room.
public sealed partial class Player
{
    /// <summary>
    /// The player's tier. Only players in the same tier meet. The tens digit stands for the player's strength, the ones digit for the map.
    /// </summary>
    public int GetMatchMakingTier()
    {
        var network = NetworkController.Instance;
        var ofMap = network?.CurrentPlayScene switch
        {
            NetworkController.PlayScene.Level_02_MagicForest => 1,
            NetworkController.PlayScene.Level_03_ThunderIsland => 2,
            _ => 0,
        };
        return ofMap + (network is { IsMatchMakingEnabled: true } && PlayerStats.Instance is { } stats
            ? 10 * GetStrengthTier(stats.EnemiesAnnihilated, stats.OwnArmyAnnihilated)
            : 0);
    }

    /// <summary>How many thresholds the ratio of defeated to lost armies reaches.</summary>
    public static int GetStrengthTier(uint enemiesAnnihilated, uint ownArmyAnnihilated)
    {
        var tiers = Balancing.Instance.MatchMakingTiers;
        if (enemiesAnnihilated == 0)
            return 0;
        if (ownArmyAnnihilated == 0)
            return tiers.Count;
        var ratio = (float)enemiesAnnihilated / ownArmyAnnihilated;
        return tiers.FindLastIndex(tier => ratio >= tier) + 1;
    }

    /// <summary>Whether the player is a beginner. Beginners play in smaller rooms.</summary>
    public static bool IsLowLevelPlayer() => !Balancing.Instance.IsEndless && Level.LevelOfAllRounds <= Balancing.Instance.LowLevelPlayer;

    /// <summary>The next higher or lower strength for a bot. The highest and the lowest stay as they are.</summary>
    public static AiStrength GetAdjustedAiStrength(AiStrength aiStrength, bool increase) =>
        (AiStrength)Math.Clamp((int)aiStrength + (increase ? 1 : -1), (int)AiStrength.VeryEasy, (int)AiStrength.VeryHard);
}

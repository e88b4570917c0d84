namespace Skirmora.SwarmLogic;

// Matches: matchmaking, contests, bots, the end of a round, and rewards.
public sealed partial class Balancing
{
    // Rooms
    public byte MaxPlayersPerRoomCount = 8;
    public byte MaxLowLevelPlayersPerRoomCount = 4;
    public byte LowLevelPlayer = 5; // the last level of a beginner
    public List<float> MatchMakingTiers = [0.75f, 1.25f]; // thresholds for the ratio of defeated to lost armies

    // End of a round
    public bool UsePlayTime = false; // whether a round ends when its time is up
    public uint RoundTimeInSeconds = 600;
    public int PointsNeededToWinRound = 2000;

    /// <summary>An upper limit for the points that armies can win in one contest.</summary>
    public int LargestPot => 2 * PointsNeededToWinRound;

    public int PointsPerKill = 100;
    public float ScoreToPointsFactor = 0.1f;

    // Endless mode
    public bool IsEndless = false;
    public float EndlessPointToGold = 0.5f;
    public float EndlessPointToXp = 0.1f;

    // XP
    public int XpCollectBoids = 5; // for every CollectBoidsForXp soldiers collected
    public int CollectBoidsForXp = 100;
    public bool XpForKillActive = false;
    public int XpKillPlayer = 5;
    public int XpMatchWon = 50;
    [AtLeast(1)] public List<int> XpMatchRanking = [40, 40, 40, 40, 30, 30, 30, 30]; // by final rank
    public int FixedBonusXpAtRoundFinished = 100;

    // Gold
    public Vector2 InGameLevelGoldValue = new(1, 5); // the least and the most for a heap on the map

    // Factors for the rewards of a match without other players
    public float GoldOfflineCollectFactor = 0.5f;
    public float XpOfflineCollectFactor = 0.5f;
    public float XpOfflineMatchFactor = 0.5f;

    // Objects on the map: times in seconds
    public int ConquerTimePowerUp = 5;
    public int ConquerTimeMercenaryCamp = 10;
    public int ConquerTimeRuneStone = 8;
    public int ConquerTimeTreasure = 10;
    public int CoolDownPowerUp = 20; // until it can be conquered again
    public int CoolDownMercenaryCamp = 60;
    public int CoolDownRuneStone = 10;
    public int CoolDownTreasure = 120;

    // Live missions
    public int LiveMissionDelayBetweenMissions = 40;
    public float LiveMissionRangeAttackCoolDown = 5;
    public float LiveMissionMineMarathonCoolDown = 5;
    public int LiveMissionLastManStandingScannerGroupCount = 4; // when only this many armies are left, all are shown

    // Bots
    [AtLeast(1), Authored] public BotDifficulty[] BotDifficulties = [new(), new(), new(), new(), new()];
    [AtLeast(1), Authored] public PlayerLevel[] PlayerLevels = [new(), new(), new(), new(), new()];
    public bool ShowAiStrategyInEditor = true; // adds each bot's strategy to its name, for developers
    public bool UseDynamicAiDifficulty = true;
    public int BestPlayerScoreDeficitToNerfAi = 300; // if the best player is this many points behind the average bot, bots get easier
    public int BestPlayerScoreLeadToBuffAi = 150; // if the best player is this many points ahead of all bots, they get harder
    public float AiDirectorFirstTickDelay = 20;
    public float AiDirectorTickInSeconds = 10;
}

namespace Skirmora.SwarmLogic;

// The player's progress: levels, purses, prices and statistics.
public sealed partial class Balancing
{
    // Level and prestige
    [Fixed] public int MaxPlayerLevel = 50;
    [Authored, Fixed] public Curve PlayerLevelXpCurve = new(); // XP needed to complete each level

    // Purses of a new player
    [Fixed] public int GoldAtStart = 2000;
    [Fixed] public int RubiesAtStart = 30;
    [Fixed] public int GlobesAtStart = 10;

    // The tutorial, and the purses of a player who skips it
    public bool TutorialSkipEnabled = true; // whether its dialogs have a button to skip it
    [Fixed] public int TutorialGoldStartValue = 1000;
    [Fixed] public int TutorialRubyStartValue = 5;
    [Fixed] public int TutorialManaStartValue = 3;

    // Prices
    public int GoldToRubiesFactor = 50; // how much gold a ruby is worth
    public int GoldToGlobesExchangePrice = 1000;
    public int RubiesToGlobesExchangePrice = 10;
    [Authored] public Curve GoldToTimeCurve = new(); // upgrade time in minutes per gold, by the upgrade's price in gold

    // Heroes
    [Fixed] public int HeroUnlockLevel = 10;
    public int HeroTimerDurationInMinutes = 5880; // how long a summoned hero stays
    public bool IsNewHeroesEnabled = true; // whether the latest hero can be played

    // Statistics
    public int KcalBurnedPerHour = 120;
    [MayDiffer] public PlayerStatsType CompetitionType = PlayerStatsType.None;
    [MayDiffer] public uint CompetitionTarget = 1;
    [MayDiffer] public int CompetitionStartUnixTimestamp = 0;
    [MayDiffer] public int CompetitionEndUnixTimestamp = 0;

    // Milestones that are reported when the player reaches them
    public List<int> InviteCountsForAchievement = [4, 8];
    public List<int> GoldCountsForAchievement = [5000, 10000, 50000];
    public List<int> SkillCardCountsForAchievement = [10, 50, 1000];
    public List<int> LiveMissionWonCountsForAchievement = [1, 10, 20];
    public List<int> EnemiesAnnihilatedCountsForAchievement = [500, 1000];
    public List<int> TotalDistanceWalkedKmForAchievement = [5, 10, 20, 100];
    public List<int> BurnedCaloriesCountsForAchievement = [500, 1000, 2500, 5000];
}

namespace Skirmora.SwarmLogic;

// Values that tuning files contain but the game ignores. If code starts to use one, move it to the file for its topic.
public sealed partial class Balancing
{
    public string? BalancingVersion;

    // Players and legions
    public byte MidLevelPlayer = 10;
    public byte HighLevelPlayer = 20;
    public ushort PlayerBoidsAtStart = 5;
    public int MaxVisualBoidAmount = 100;
    public int AllowedIdleTime = 30;
    public int RubiesToLegion = 5;
    public int GoldToLegion = 50;
    public int RequiredLevelTwoLegion = 5;
    public int RequiredLevelThreeLegion = 8;
    public int WaitingScreenTimeToWait = 3;

    // Swarms
    public float CollisionSpeedDecrease = 0.5f;
    public List<int> SpecialBoids = [1, 1, 1, 1, 2, 3, 4, 5, 6, 7];
    public int FormationChangeCooldown = 5;
    public float SurpriseStateCooldown = 2;
    public float BattleStateCooldown = 2;
    public float SplittCoolDown = 2;
    public List<float> MergeSpeed = [];
    public float FactorForMerge = 0.8f;
    public float PointsNeededTillRoundIsSetToPrivateFactor = 0.75f;

    // Energy
    public int DefaultStartEnergy = 10;
    public int EnergyCostSplit = 10;
    public int EnergyCostArrowShot = 50;
    public int EnergyCostPerSecondInFight = 10;
    public int EnergyRestoreInNoEnergyMode = 1;
    public float EnergyRestoreIntervall = 5;
    public int EnergyNeededToLeaveNoEnergyState = 100;
    public int EnergyLowState = 250;
    public int EnergyGainByKill = 40;
    public int EnergyCostFormationChangeCircle = 0;
    public int EnergyRestoreInCircleFormation = 1;
    public int EnergyCostInFightInCircleFormation = 100;
    public int DamageFromArrowInCircleFormation = 100;

    // Relics
    public int RelictExpBuffValue = 50;
    public int RelictExpBuffDuration = 0;
    public float RelictAttackBuffValue = 0.2f;
    public float RelictAttackBuffDuration = 1;
    public float RelictDefenseBuffValue = 0.2f;
    public float RelictDefenseBuffDuration = 1;
    public float RelictSpeedBuffValue = 0.15f;
    public float RelictSpeedBuffDuration = 0.5f;
    public int RelictEnergyBuffValue = 9999;
    public float RelictEnergyBuffDuration = 0.5f;
    public int RelictSpawnMinOffset = 10;
    public int RelictSpawnMaxOffset = 20;

    // Attacks and power-ups
    public float RangeAttackCoolDown = 10;
    public int PowerUpAttackDuration = 10;
    public int PowerUpDefenseDuration = 10;
    public int PowerUpSpeedDuration = 10;
    public int PowerUpBombEnergyDamage = 50;
    public List<int> HeroRangeAttackDamage = [5, 10, 20, 40, 60, 100, 150, 200, 250, 300];
    public List<int> HeroRangeEnergyDamage = [100, 100, 100, 100, 100, 100, 100, 100, 100, 100];
    public int HeroTeleporterAttackBoidDamage = 20;
    public int HeroTeleporterAttackEnergyDamage = 15;
    public int HeroPoisonCloudDamage = 5;
    public int HeroPoisonCloudEnergyDamage = 3;
    public float HeroPoisonCloudLifetime = 5;
    public float HeroPoisonCloudRadius = 3;
    public float HeroTerrorGoatActivityTime = 8;
    public int HeroTerrorGoatBombEnergyDamage = 50;
    public int HeroTerrorGoatEnergyDamage = 15;
    public int HeroTerrorGoatBombBoidDamage = 100;

    // Treasure room
    public bool DailyRubyChestsEnabled = true;
    public int MinDailyRubyChestReward = 20;
    public int MaxDailyRubyChestReward = 40;
    public float WonMatchSkillOfferDiscount = 0.1f;
    public int MaxCollectableCard = 8;
    public Reward UpgradeSkillCardCosts = new(RewardType.Gold, 200);
    public Reward SkipUpgradeSkillCardCosts = new(RewardType.Rubies, 1);

    // Game servers: the player's own server is used instead
    [Authored] public string MapDataServerUrl = ""; // with the map's id in place of XXX
    public string BackendServerUrl = "";
    public string DevBackendServerUrl = "";

    // Videos, offerwalls and notifications
    public float FactorForTapsToCloseForgeVideo = 0.5f;
    public int TapsToOpenChest = 20;
    public bool ShowVideoInterstitialAfterMatchResultForEveryone = false;
    public bool IsTapJoyAsAdvertiserActive = false;
    public string TapJoyTutorialEngagementID = "EngagementID";
    public int NotificationDuringTheWeekFireTimeMinute = 0;
    public int NotificationWeekendFireTimeMinute = 0;
    public int NotificationFireDayDistance = 1;
    public int NotificationStartDayAfterClose = 0;
    public int NotificationDuringTheWeekFireTimeHour = 19;
    public int NotificationWeekendFireTimeHour = 14;

    // Free rubies and the app of the day
    public int RubiesForShareEverywhere = 300;
    public float SecondsToRewardForShare = 300;
    public int PreOfferwallRubiesForVideo = 10;
    public int PreOfferwallVideoRewardDelay = 60;
    public int MinAppOfTheDayReward = 1;
    public int MaxAppOfTheDayReward = 10;
    public float AppOfTheDayRewardFactorToRubies = 0.02f;

    // Referred players
    public int TargetNationLevelForOrvinaUser = 4; // the level at which a partner is rewarded for a referred player
    public List<InfluencerFriend> TrackerFriends = [];

    // Camera
    [PerLevel, Authored] public float[] RangedZoom = []; // added while the player is aiming a range attack

    // Only used by formulas that the game never applies
    [PerLevel, Authored] public List<float> BaseDamageByLevel = []; // in soldiers
    [PerLevel, Authored] public List<int> EnergyDamageByLevel = [];
    public float WeakHitFactor = 0.5f;
    public float CriticalHitFactor = 2;
    public int BonusGoldForWin = 15;
    public List<int> BonusGoldForRank = [40, 40, 40, 40, 30, 30, 30, 30];
    public float GoldOfflineMatchFactor = 0.5f;
    [Authored] public Curve TimeToSkipCurve = new(); // rubies per remaining minute, by the number of remaining minutes
    [Authored] public string InfluencerLandingPageUrl = "";
    [Authored] public string DevInfluencerLandingPageUrl = "";
}

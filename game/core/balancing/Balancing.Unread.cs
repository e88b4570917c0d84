namespace Skirmora.SwarmLogic;

// Values that tuning files can contain but the game ignores. If code starts to use one, move it to the file for its topic.
public sealed partial class Balancing
{
    [Unused] public string? BalancingVersion;

    // Players and legions
    [Unused] public byte MidLevelPlayer = 10;
    [Unused] public byte HighLevelPlayer = 20;
    [Unused] public ushort PlayerBoidsAtStart = 5;
    [Unused] public int MaxVisualBoidAmount = 100;
    [Unused] public int AllowedIdleTime = 30;
    [Unused] public int RubiesToLegion = 5;
    [Unused] public int GoldToLegion = 50;
    [Unused] public int RequiredLevelTwoLegion = 5;
    [Unused] public int RequiredLevelThreeLegion = 8;
    [Unused] public int WaitingScreenTimeToWait = 3;

    // Swarms
    [Unused] public float CollisionSpeedDecrease = 0.5f;
    [Unused] public List<int> SpecialBoids = [1, 1, 1, 1, 2, 3, 4, 5, 6, 7];
    [Unused] public int FormationChangeCooldown = 5;
    [Unused] public float SurpriseStateCooldown = 2;
    [Unused] public float BattleStateCooldown = 2;
    [Unused] public float SplittCoolDown = 2;
    [Unused] public List<float> MergeSpeed = [];
    [Unused] public float FactorForMerge = 0.8f;
    [Unused] public float PointsNeededTillRoundIsSetToPrivateFactor = 0.75f;

    // Energy
    [Unused] public int DefaultStartEnergy = 10;
    [Unused] public int EnergyCostSplit = 10;
    [Unused] public int EnergyCostArrowShot = 50;
    [Unused] public int EnergyCostPerSecondInFight = 10;
    [Unused] public int EnergyRestoreInNoEnergyMode = 1;
    [Unused] public float EnergyRestoreIntervall = 5;
    [Unused] public int EnergyNeededToLeaveNoEnergyState = 100;
    [Unused] public int EnergyLowState = 250;
    [Unused] public int EnergyGainByKill = 40;
    [Unused] public int EnergyCostFormationChangeCircle = 0;
    [Unused] public int EnergyRestoreInCircleFormation = 1;
    [Unused] public int EnergyCostInFightInCircleFormation = 100;
    [Unused] public int DamageFromArrowInCircleFormation = 100;

    // Relics
    [Unused] public int RelictExpBuffValue = 50;
    [Unused] public int RelictExpBuffDuration = 0;
    [Unused] public float RelictAttackBuffValue = 0.2f;
    [Unused] public float RelictAttackBuffDuration = 1;
    [Unused] public float RelictDefenseBuffValue = 0.2f;
    [Unused] public float RelictDefenseBuffDuration = 1;
    [Unused] public float RelictSpeedBuffValue = 0.15f;
    [Unused] public float RelictSpeedBuffDuration = 0.5f;
    [Unused] public int RelictEnergyBuffValue = 9999;
    [Unused] public float RelictEnergyBuffDuration = 0.5f;
    [Unused] public int RelictSpawnMinOffset = 10;
    [Unused] public int RelictSpawnMaxOffset = 20;

    // Attacks and power-ups
    [Unused] public float RangeAttackCoolDown = 10;
    [Unused] public int PowerUpAttackDuration = 10;
    [Unused] public int PowerUpDefenseDuration = 10;
    [Unused] public int PowerUpSpeedDuration = 10;
    [Unused] public int PowerUpBombEnergyDamage = 50;
    [Unused] public List<int> HeroRangeAttackDamage = [5, 10, 20, 40, 60, 100, 150, 200, 250, 300];
    [Unused] public List<int> HeroRangeEnergyDamage = [100, 100, 100, 100, 100, 100, 100, 100, 100, 100];
    [Unused] public int HeroTeleporterAttackBoidDamage = 20;
    [Unused] public int HeroTeleporterAttackEnergyDamage = 15;
    [Unused] public int HeroPoisonCloudDamage = 5;
    [Unused] public int HeroPoisonCloudEnergyDamage = 3;
    [Unused] public float HeroPoisonCloudLifetime = 5;
    [Unused] public float HeroPoisonCloudRadius = 3;
    [Unused] public float HeroTerrorGoatActivityTime = 8;
    [Unused] public int HeroTerrorGoatBombEnergyDamage = 50;
    [Unused] public int HeroTerrorGoatEnergyDamage = 15;
    [Unused] public int HeroTerrorGoatBombBoidDamage = 100;

    // Treasure room
    [Unused] public bool DailyRubyChestsEnabled = true;
    [Unused] public int MinDailyRubyChestReward = 20;
    [Unused] public int MaxDailyRubyChestReward = 40;
    [Unused] public float WonMatchSkillOfferDiscount = 0.1f;
    [Unused] public int MaxCollectableCard = 8;
    [Unused] public Reward UpgradeSkillCardCosts = new(RewardType.Gold, 200);
    [Unused] public Reward SkipUpgradeSkillCardCosts = new(RewardType.Rubies, 1);

    // Game servers: the player's own server is used instead
    [Unused] public string MapDataServerUrl = ""; // with the map's id in place of XXX
    [Unused] public string BackendServerUrl = "";
    [Unused] public string DevBackendServerUrl = "";

    // Videos, offerwalls and notifications
    [Unused] public float FactorForTapsToCloseForgeVideo = 0.5f;
    [Unused] public int TapsToOpenChest = 20;
    [Unused] public bool ShowVideoInterstitialAfterMatchResultForEveryone = false;
    [Unused] public bool IsTapJoyAsAdvertiserActive = false;
    [Unused] public string TapJoyTutorialEngagementID = "EngagementID";
    [Unused] public int NotificationDuringTheWeekFireTimeMinute = 0;
    [Unused] public int NotificationWeekendFireTimeMinute = 0;
    [Unused] public int NotificationFireDayDistance = 1;
    [Unused] public int NotificationStartDayAfterClose = 0;
    [Unused] public int NotificationDuringTheWeekFireTimeHour = 19;
    [Unused] public int NotificationWeekendFireTimeHour = 14;

    // Free rubies and the app of the day
    [Unused] public int RubiesForShareEverywhere = 300;
    [Unused] public float SecondsToRewardForShare = 300;
    [Unused] public int PreOfferwallRubiesForVideo = 10;
    [Unused] public int PreOfferwallVideoRewardDelay = 60;
    [Unused] public int MinAppOfTheDayReward = 1;
    [Unused] public int MaxAppOfTheDayReward = 10;
    [Unused] public float AppOfTheDayRewardFactorToRubies = 0.02f;

    // Referred players
    [Unused] public int TargetNationLevelForOrvinaUser = 4; // the level at which a partner is rewarded for a referred player
    [Unused] public List<InfluencerFriend> TrackerFriends = [];

    // Camera
    [Unused] public float[] RangedZoom = []; // added while the player is aiming a range attack

    // Only used by formulas that the game never applies
    [Unused] public List<float> BaseDamageByLevel = []; // in soldiers
    [Unused] public List<int> EnergyDamageByLevel = [];
    [Unused] public float WeakHitFactor = 0.5f;
    [Unused] public float CriticalHitFactor = 2;
    [Unused] public int BonusGoldForWin = 15;
    [Unused] public List<int> BonusGoldForRank = [40, 40, 40, 40, 30, 30, 30, 30];
    [Unused] public float GoldOfflineMatchFactor = 0.5f;
    [Unused] public Curve TimeToSkipCurve = new(); // rubies per remaining minute, by the number of remaining minutes
    [Unused] public string InfluencerLandingPageUrl = "";
    [Unused] public string DevInfluencerLandingPageUrl = "";
}

namespace Skirmora.SwarmLogic;

// Everything that helps an army in battle: arrows, skill cards, hero skills and power-ups.
public sealed partial class Balancing
{
    // Range attack
    public float BaseRadius = 1;
    public float RadiusSteps = 0.5f; // added to the radius for each strength level
    public float RangeAttackDelay = 3; // how many seconds the arrows fly
    public float RangeAttackSlowDown = 2; // divides the speed of the army that fires
    public float SlowDownFactorOnRangeAttackHit = 5; // divides the speed of a swarm that is hit
    public float SlowDownTimeOnRangeAttackHit = 2;

    // Skill cards
    public int MaxActiveSkills = 2;
    [Fixed] public int MaxSkillHealth = 400;
    public int MinSkillHealthForRepair = 80; // at this health or below, the player is asked to repair the card
    public int SkillHealthGainPerKill = 40;
    public float SkillSwordAttackRadius = 15;
    [AtLeast(3)] public Color[] SkillHealthTextColor = [new(255, 18, 18), new(255, 194, 0), new(107, 226, 0)]; // low, middle, high
    public Reward SkillCard1StarRepairCosts = new(RewardType.Gold, 100); // for a card without any health
    public Reward SkillCard2StarRepairCosts = new(RewardType.Gold, 200);
    public Reward SkillCard3StarRepairCosts = new(RewardType.Gold, 300);

    // Hero skills
    public float HeroAttackRadius = 3;
    public int HeroTeleporterAttackRadius = 25;
    public float HeroPoisonCloudTimeTillActive = 2.5f;
    public float HeroPoisonCloudSpawnFrequency = 1.5f; // seconds between two clouds
    public int HeroPoisonCloudSpawnAmount = 3;
    public float HeroPoisonCloudSpawnAmountMultiplier = 1.5f;
    public int HeroTerrorGoatBombRadius = 7;
    public int HeroTerrorGoatHitSwarmScore = 20;
    public int HeroTerrorGoatBombHitSwarmScore = 50;

    // Power-ups
    public int PowerUpCaptureRewardXp = 100;
    public int PowerUpSpawnFrequence = 5; // the minimum number of seconds between two new shrines
    public float PowerUpBoidMagnetDistanceIncreaseFactor = 4;
    public float PowerUpBoidMagnetDuration = 20;
    public int PowerUpBoidMagnetBoidCount = 50; // how many soldiers join the army at once
    public int PowerUpBombDamage = 100;
    public float PowerUpBombDamageImpactRadius = 2.5f;
    public float PowerUpBombTimeTillArmed = 2;
    public float PowerUpStarDuration = 10;
    public float PowerUpStarSpeedUpFactor = 2;

    // The odds of each power-up from a shrine, for armies in the lowest, middle and highest third of the score range
    public List<PowerUp.PowerUpWeights> PowerUpWeightFirstScoreThird = Weights(powerStar: 80, boidMagnet: 10, bomb: 10);
    public List<PowerUp.PowerUpWeights> PowerUpWeightSecondScoreThird = Weights(powerStar: 20, boidMagnet: 70, bomb: 10);
    public List<PowerUp.PowerUpWeights> PowerUpWeightLastScoreThird = Weights(powerStar: 0, boidMagnet: 0, bomb: 100);

    static List<PowerUp.PowerUpWeights> Weights(int powerStar, int boidMagnet, int bomb) =>
    [
        new() { PowerUpType = PowerUp.PowerUpType.PowerStar, Weight = powerStar },
        new() { PowerUpType = PowerUp.PowerUpType.BoidMagnet, Weight = boidMagnet },
        new() { PowerUpType = PowerUp.PowerUpType.Bomb, Weight = bomb },
    ];
}

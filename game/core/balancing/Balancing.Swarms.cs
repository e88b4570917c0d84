namespace Skirmora.SwarmLogic;

// Swarms and armies: their size, strength, speed and formation.
public sealed partial class Balancing
{
    // Soldiers
    [AtLeast(3)] public List<ushort> PlayerLegionToBoidSize = [5, 25, 50]; // how many soldiers a new army has, by its number of legions
    public int MaxBoidAmount = 400; // the most soldiers in one swarm
    public float DeathAnimationTimeToWait = 1.5f;

    // Strength levels
    [PerLevel] public List<int> MaxCollectableBoids = [10, 20, 40, 80, 120, 200, 300, 400, 500, 700]; // the most soldiers at each level
    [PerLevel] public List<float> SwarmRadius = [1, 2, 4, 7, 11, 15, 20, 24, 28, 30];
    [PerLevel, Authored] public float[] SwarmDamage0 = []; // how many soldiers the other side loses in a contact

    // How many soldiers are drawn at the start of each strength level, and how many are added by the end of it
    [PerLevel] public List<int> VisibleStartBoids = [1, 10, 30, 50, 65, 80, 95, 110, 125, 140];
    [PerLevel] public List<int> MaxAdditionalVisibleBoids = [9, 19, 15, 10, 10, 10, 10, 10, 10, 0];

    // Speed
    [PerLevel, Authored] public int[] SwarmSpeedDependingOnSwarmStrength = []; // in quarters of a unit per second
    public float RotationSpeedTill20 = 6; // with fewer than 20 soldiers
    public float RotationSpeedTill40 = 5;
    public float RotationSpeedTill80 = 4;
    public float RotationSpeedTill120 = 3;
    public float RotationSpeedTill200 = 2.5f;
    public float RotationSpeedTill300 = 2;
    public float RotationSpeedTill400 = 1.5f;
    public float RotationSpeedTill500 = 1;
    public float RotationSpeedOver500 = 0.5f;

    // Forests
    public int MaxSwarmStrengthToHideInForest = 7;
    [PerLevel] public List<int> TreeCountForSpeedDecreaseSwarmStrength = [1, 1, 1, 1, 2, 2, 2, 3, 3, 3]; // among more trees than this, a swarm slows down
    [PerLevel] public List<float> ForestSpeedDecrease = [1, 1, 1, 1, 0.95f, 0.9f, 0.85f, 0.8f, 0.75f, 0.7f]; // the factor for its speed

    // Contact
    public float TimeSwarmsStaysInvincibleIfHit = 3;
    public float SlowDownFactorOnAttack = 5; // divides the speed
    public float SlowDownTimeOnAttack = 2;
    public int TimeInInvincibleStateAtRespawn = 10;

    // Split
    public int MinSizeForSplit = 10;
    public int MaxSplitAmount = 4; // the most swarms in an army
    [Authored] public Curve SplitSpeedUpBehaviour = new(); // how much of the speed-up applies, from its start at 0 to its end at 1
    [PerLevel, Authored] public List<float> SplitSpeedUp = [];
    [PerLevel, Authored] public List<float> SplitTime = []; // seconds of the speed-up

    // Circle formation, in per cent
    public int FormationBonusAttackCircle = 100;
    public int FormationBonusDefenseCircle = 100;
    public int FormationBonusSpeedCircle = 100;
}

namespace Skirmora;

/// <summary>A bot's abilities. Times are in seconds, chances from 0 to 1.</summary>
public sealed class AiSkillSet
{
    /// <summary>The shortest and the longest reaction time.</summary>
    public Vector2 ReactionTimeMinMax { get; set; } = new(0.25f, 0.75f);

    /// <summary>How much the distance of a range attack varies at random, as a fraction of that distance.</summary>
    public float RangeAttackDistErrorFactor { get; set; } = 0.1f;

    /// <summary>How far from the intended point a ranged attack may land in any direction, in units.</summary>
    public float RangeAttackSpread { get; set; } = 10;

    public float SplitCooldown { get; set; } = 2.5f;
    public float RangeAttackCooldown { get; set; } = 4;
    public float HeroSkillCooldown { get; set; } = 4;
    public float PowerUpCooldown { get; set; } = 6;

    /// <summary>The chance that the bot chooses the best action.</summary>
    public float Smartness { get; set; } = 0.5f;

    /// <summary>The bot only splits if its strongest swarm is above this level.</summary>
    public int SplitSwarmStrengthThreshold { get; set; } = 4;
    public bool OnlySplitIfBiggestAround { get; set; } = true;
    [Unused] public float MinEnergyPercentLeftAfterSplit { get; set; } = 0.2f;
    public float PotionBuffUsageOnRespawnProbability { get; set; } = 0.5f;

    public AiSkillSet Clone() => (AiSkillSet)MemberwiseClone();
}

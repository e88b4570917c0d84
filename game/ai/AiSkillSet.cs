namespace Skirmora;

/// <summary>A bot's abilities. Times are in seconds, chances from 0 to 1.</summary>
public sealed class AiSkillSet
{
    /// <summary>The shortest and the longest time.</summary>
    public Vector2 ReactionTimeMinMax { get; set; } = new(0.25f, 0.75f);

    /// <summary>How inaccurately a range attack is aimed, as a share of the distance.</summary>
    public float RangeAttackDistErrorFactor { get; set; } = 0.1f;

    /// <summary>The radius of an additional random error.</summary>
    public float RangeAttackSpread { get; set; } = 10;

    public float SplitCooldown { get; set; } = 2.5f;
    public float RangeAttackCooldown { get; set; } = 4;
    public float HeroSkillCooldown { get; set; } = 4;
    public float PowerUpCooldown { get; set; } = 6;

    /// <summary>The chance of doing the right thing.</summary>
    public float Smartness { get; set; } = 0.5f;

    /// <summary>The bot only splits if its strongest swarm is above this level.</summary>
    public int SplitSwarmStrengthThreshold { get; set; } = 4;
    public bool OnlySplitIfBiggestAround { get; set; } = true;
    public float MinEnergyPercentLeftAfterSplit { get; set; } = 0.2f;
    public float PotionBuffUsageOnRespawnProbability { get; set; } = 0.5f;

    public AiSkillSet Clone() => (AiSkillSet)MemberwiseClone();
}

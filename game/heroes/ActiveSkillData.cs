namespace Skirmora;

/// <summary>A skill card.</summary>
/// <remarks>To come: the catalogue, and upgrades.</remarks>
public sealed class ActiveSkillData
{
    public int Id { get; init; }
    public ActiveSkillType SkillType { get; init; }

    /// <summary>The card's level, from 1 to 3.</summary>
    public int Stars { get; init; } = 1;

    /// <summary>Soldiers that a hit costs.</summary>
    public int Damage { get; init; }

    public int MaxHealth { get; init; } = Balancing.Instance.MaxSkillHealth;

    /// <summary>What is left of the card before it breaks.</summary>
    public int Health { get; private set; } = Balancing.Instance.MaxSkillHealth;

    /// <summary>Adds to the health, or takes from it, as far as there is room.</summary>
    public void AddSkillHealth(float value) => Health = (int)Math.Clamp(MathF.Round(Health + value), 0, MaxHealth);

    /// <summary>The price for full health; a whole card costs nothing.</summary>
    public Reward GetRepairCosts()
    {
        var full = Stars switch
        {
            1 => Balancing.Instance.SkillCard1StarRepairCosts,
            2 => Balancing.Instance.SkillCard2StarRepairCosts,
            _ => Balancing.Instance.SkillCard3StarRepairCosts,
        };
        return new(full.RewardType, (int)MathF.Ceiling(full.RewardValue * (1 - (float)Health / MaxHealth)));
    }
}

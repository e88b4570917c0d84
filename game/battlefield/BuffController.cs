namespace Skirmora;

/// <summary>Owns the player's potions.</summary>
/// <remarks>To come.</remarks>
public sealed class BuffController : Component
{
    public static BuffController? Instance => null;

    /// <summary>The player drank a potion that ends all cool-downs.</summary>
    public static Signal OnCooldownIsUsed { get; } = new();

    /// <summary>What the player owns of one kind of potion; the id is that of a potion of this kind.</summary>
    public readonly record struct PotionInventoryInfo(int Id, BuffEffect.BuffEffectType Type, int Amount);

    /// <summary>The catalogue.</summary>
    public IReadOnlyList<Buff> GetListOfBuffs() => [];

    public IReadOnlyList<PotionInventoryInfo> GetPlayerPotionInventoryList() => [];

    /// <summary>Factors of the XP and the gold that a match brings.</summary>
    public float XpModifier => 1;
    public float GoldModifier => 1;

    /// <summary>What a lasting boost adds to these factors.</summary>
    public float GetConstantXPBoost() => 0;
    public float GetConstantGoldBoost() => 0;

    /// <summary>A potion lets the player see every army.</summary>
    public bool HasSwarmScanActive => false;

    /// <summary>Adds so many packs of a potion, if there is one with that id.</summary>
    public void AddPotionToInventory(int id, int amount)
    {
    }
}

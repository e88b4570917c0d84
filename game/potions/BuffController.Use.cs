using BuffEffectType = Skirmora.BuffEffect.BuffEffectType;
using HitByType = Skirmora.SwarmLogic.SwarmController.HitByType;

namespace Skirmora;

// How the player's army drinks in battle.
public sealed partial class BuffController
{
    /// <summary>Raised with the potion that the player's army drinks.</summary>
    public static Signal<int> OnPotionBuffUsed { get; } = new();

    /// <summary>The army with that id has drunk a potion that ends all cool-downs.</summary>
    public static Signal<int> OnCooldownIsUsed { get; } = new();

    /// <summary>The potion that the army drinks as soon as it is back; 0 for none.</summary>
    public int SelectedBuffPotionId { get; set; }

    /// <summary>A potion lets the player see every army.</summary>
    public bool HasSwarmScanActive { get; private set; }

    /// <summary>Whether a bot can drink it. The others help only who looks at the screen.</summary>
    public static bool CanUsePotionId(int potionId) => potionId is >= 105 and <= 109 or 111;

    /// <summary>The largest pack that the player has of a kind: potions are taken from there first. -1 without any.</summary>
    public int GetBuffIdByEffect(BuffEffectType type) => GetPacks(type).FirstOrDefault(buff => HasPotion(buff.Id))?.Id ?? -1;

    /// <summary>The player has a potion of that kind, and the army can drink it now.</summary>
    public bool CanUse(BuffEffectType effect) =>
        GetBuffByID(GetBuffIdByEffect(effect)) is { } buff && SwarmGroupController.Instance is { } army && army.CanDrink(buff);

    /// <summary>Drinks a potion of that kind, if the army can do so now.</summary>
    public void UsePotionOfEffect(BuffEffectType effect)
    {
        if (!CanUse(effect))
            return;
        SelectedBuffPotionId = GetBuffIdByEffect(effect);
        UseSelectedPotion();
    }

    /// <summary>Drinks what was chosen. Without an army to drink it, it stays.</summary>
    public void UseSelectedPotion()
    {
        var effect = GetBuffByID(SelectedBuffPotionId)?.EffectType ?? BuffEffectType.None;
        if (!CanUse(effect))
            return;
        var id = GetBuffIdByEffect(effect);
        SelectedBuffPotionId = 0;
        RemovePotionFromInventory(id, 1);
        PlayerStats.Instance?.AddPotionEffectUsage(effect);
        SaveController.Instance?.Save();
        HasSwarmScanActive = effect == BuffEffectType.PowerUpScan;
        SwarmGroupController.Instance!.RequestAddPotionBuff(id);
        OnPotionBuffUsed.Raise(id);
        AnalyticsController.Instance?.LogEvent("BuffUsed", new Dictionary<string, string> { ["Type"] = effect.ToString() });
    }

    void HandleOnPlayerKilled(int victimId, int killerId, bool victimWasPlayer, HitByType hitByType)
    {
        if (victimId == Multiplayer.Client.LocalPlayer.Actor)
            HasSwarmScanActive = false;
    }
}

namespace Skirmora;

// How the player's army drinks in battle.
public sealed partial class BuffController
{
    /// <summary>Raised with the id of the potion that the player's army drinks.</summary>
    public static Signal<int> OnPotionBuffUsed { get; } = new();

    /// <summary>Raised with the id of an army that has drunk a potion that ends all cool-downs.</summary>
    public static Signal<int> OnCooldownIsUsed { get; } = new();

    /// <summary>The potion that the army drinks as soon as it is back; 0 for none.</summary>
    public int SelectedBuffPotionId { get; set; }

    /// <summary>
    /// Whether a potion shows the player every army. It lasts until the player's own army falls or drinks something else, even in a later battle.
    /// </summary>
    public bool HasSwarmScanActive { get; private set; }

    /// <summary>Whether a bot can drink it. The others only help somebody who is looking at the screen.</summary>
    public static bool CanUsePotionId(int potionId) => potionId is >= 105 and <= 109 or 111;

    /// <summary>The largest pack of this kind that the player has, from which potions are taken first. -1 if there is none.</summary>
    public int GetBuffIdByEffect(BuffEffectType type)
    {
        foreach (var pack in GetPacks(type))
            if (HasPotion(pack.Id))
                return pack.Id;
        return -1;
    }

    /// <summary>Whether the player's army has drunk a potion of this kind that hasn't worn off.</summary>
    public bool IsAtWork(BuffEffectType effect) => effect == BuffEffectType.PowerUpScan
        ? HasSwarmScanActive
        : SwarmGroupController.Instance?.IsPotionAtWork(effect) == true;

    /// <summary>Whole seconds until the player's army can drink this kind.</summary>
    public static int GetWait(BuffEffectType effect)
    {
        if (SwarmGroupController.Instance is not { } army)
            return 0;
        var seconds = (int)MathF.Ceiling(army.GetPotionWait(effect));
        return BuffEffect.PowerUpOf(effect) == PowerUp.PowerUpType.None || army.CurrentPowerUpManager.AreAllowed
            ? seconds
            : Math.Max(seconds, SecondsUntilContestEnds);
    }

    /// <summary>At least 1, because the master's message comes a little later.</summary>
    static int SecondsUntilContestEnds => 1 + Math.Max(0, (int)(LiveMissionController.Instance?.GetTimeLeftInMission().TotalSeconds ?? 0));

    /// <summary>Whether the player has a potion of this kind, and the army can drink it now.</summary>
    public bool CanUse(BuffEffectType effect) =>
        !IsAtWork(effect) && GetBuffByID(GetBuffIdByEffect(effect)) is { } buff && SwarmGroupController.Instance is { } army && army.CanDrink(buff);

    void HandleOnPlayerKilled(int victimId, int killerId, bool victimWasPlayer, SwarmController.HitByType hitByType) =>
        HasSwarmScanActive &= victimId != Multiplayer.Client.LocalPlayer.Actor;

    /// <summary>Somebody may have won long before the contest's time was up.</summary>
    void HandleOnLiveMissionFinished(string winnerName, int winnerId)
    {
        if (IsPending(UseSelectedPotion))
            After(1, UseSelectedPotion);
    }

    void ForgetSelection() => SelectedBuffPotionId = 0;

    /// <summary>Drinks the selected potion as soon as the army can. Without an army to drink it, the selection stays.</summary>
    public void UseSelectedPotion()
    {
        Cancel(UseSelectedPotion);
        var effect = GetBuffByID(SelectedBuffPotionId)?.EffectType ?? BuffEffectType.None;
        if (effect != BuffEffectType.None && GetWait(effect) is > 0 and var seconds)
        {
            After(seconds, UseSelectedPotion);
            // The battle's controls return a little later than the army.
            After(0.5f, SayWhenItComes);
        }
        else
            UsePotionOfEffect(effect);
    }

    void SayWhenItComes()
    {
        if (GetBuffByID(SelectedBuffPotionId) is { } chosen && GetWait(chosen.EffectType) is > 0 and var seconds)
            GUIController.Instance?.ShowPlayerFeedbackText(Texts.Get("PotionWheel.Soon", seconds));
    }

    /// <summary>The selected potion may have been waiting until the army's hands are empty.</summary>
    void HandleOnPowerUpAvailable(PowerUp.PowerUpType first, PowerUp.PowerUpType second, int armyId)
    {
        if (SelectedBuffPotionId != 0 && first == PowerUp.PowerUpType.None && armyId == Multiplayer.Client.LocalPlayer.Actor)
            After(0, UseSelectedPotion);
    }

    /// <summary>Drinks a potion of this kind, if the army can do so now.</summary>
    public void UsePotionOfEffect(BuffEffectType effect)
    {
        if (!CanUse(effect))
            return;
        var id = GetBuffIdByEffect(effect);
        ForgetSelection();
        HasSwarmScanActive = effect == BuffEffectType.PowerUpScan;
        RemovePotionFromInventory(id, 1);
        PlayerStats.Instance?.AddPotionEffectUsage(effect);
        SaveValues();
        SwarmGroupController.Instance!.RequestAddPotionBuff(id);
        OnPotionBuffUsed.Raise(id);
        AnalyticsController.Instance?.LogEvent("BuffUsed", ("Type", $"{effect}"));
    }
}

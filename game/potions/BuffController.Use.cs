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

    /// <summary>A potion lets the player see every army, until the own one falls or drinks something else, even if that is in a later battle.</summary>
    public bool HasSwarmScanActive { get; private set; }

    /// <summary>Whether a bot can drink it. The others help only who looks at the screen.</summary>
    public static bool CanUsePotionId(int potionId) => potionId is >= 105 and <= 109 or 111;

    /// <summary>The largest pack that the player has of a kind: potions are taken from there first. -1 without any.</summary>
    public int GetBuffIdByEffect(BuffEffectType type)
    {
        foreach (var pack in GetPacks(type))
            if (HasPotion(pack.Id))
                return pack.Id;
        return -1;
    }

    /// <summary>The player's army has drunk a potion of that kind, which hasn't worn off.</summary>
    public bool IsAtWork(BuffEffectType effect) => effect == BuffEffectType.PowerUpScan
        ? HasSwarmScanActive
        : SwarmGroupController.Instance?.IsPotionAtWork(effect) == true;

    /// <summary>Whole seconds until the player's army can drink that.</summary>
    public static int GetWait(BuffEffectType effect)
    {
        if (SwarmGroupController.Instance is not { } army)
            return 0;
        var seconds = (int)MathF.Ceiling(army.GetPotionWait(effect));
        return BuffEffect.PowerUpOf(effect) == PowerUp.PowerUpType.None || army.CurrentPowerUpManager.AreAllowed
            ? seconds
            : Math.Max(seconds, SecondsUntilContestEnds);
    }

    /// <summary>At least 1: the master's word comes a little later.</summary>
    static int SecondsUntilContestEnds => 1 + Math.Max(0, (int)(LiveMissionController.Instance?.GetTimeLeftInMission().TotalSeconds ?? 0));

    /// <summary>The player has a potion of that kind, and the army can drink it now.</summary>
    public bool CanUse(BuffEffectType effect) =>
        !IsAtWork(effect) && GetBuffByID(GetBuffIdByEffect(effect)) is { } buff && SwarmGroupController.Instance is { } army && army.CanDrink(buff);

    void HandleOnPlayerKilled(int victimId, int killerId, bool victimWasPlayer, SwarmController.HitByType hitByType) =>
        HasSwarmScanActive &= victimId != Multiplayer.Client.LocalPlayer.Actor;

    /// <summary>Somebody may have won long before the contest's time was over.</summary>
    void HandleOnLiveMissionFinished(string winnerName, int winnerId)
    {
        if (IsPending(UseSelectedPotion))
            After(1, UseSelectedPotion);
    }

    void ForgetSelection() => SelectedBuffPotionId = 0;

    /// <summary>Drinks what was chosen, as soon as the army can do so. Without an army to drink it, it stays.</summary>
    public void UseSelectedPotion()
    {
        Cancel(UseSelectedPotion);
        var effect = GetBuffByID(SelectedBuffPotionId)?.EffectType ?? BuffEffectType.None;
        if (effect != BuffEffectType.None && GetWait(effect) is > 0 and var seconds)
        {
            After(seconds, UseSelectedPotion);
            // The battle's controls come back a little later than the army.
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

    /// <summary>What was chosen may have waited until the army holds nothing.</summary>
    void HandleOnPowerUpAvailable(PowerUp.PowerUpType first, PowerUp.PowerUpType second, int armyId)
    {
        if (SelectedBuffPotionId != 0 && first == PowerUp.PowerUpType.None && armyId == Multiplayer.Client.LocalPlayer.Actor)
            After(0, UseSelectedPotion);
    }

    /// <summary>Drinks a potion of that kind, if the army can do so now.</summary>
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

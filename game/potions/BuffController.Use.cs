namespace Skirmora;

// Drinking potions in battle.
public sealed partial class BuffController
{
    /// <summary>Raised when the player's army drinks a potion, with the potion's id.</summary>
    public static Signal<int> OnPotionBuffUsed { get; } = new();

    /// <summary>Raised when an army has drunk a potion that ends all cool-downs, with the army's id.</summary>
    public static Signal<int> OnCooldownIsUsed { get; } = new();

    /// <summary>The potion that the army will drink after its respawn; 0 for none.</summary>
    public int SelectedBuffPotionId { get; set; }

    /// <summary>
    /// Whether a potion reveals all armies to the player. It works, even across battles, until the player's army falls or drinks another potion.
    /// </summary>
    public bool HasSwarmScanActive { get; private set; }

    /// <summary>Whether bots can drink this potion. They only drink those that improve the army directly, without a power-up.</summary>
    public static bool CanUsePotionId(int potionId) => potionId is >= 105 and <= 109 or 111;

    /// <summary>The id of the player's largest pack with this effect, which is used up first; -1 if there is none.</summary>
    public int GetBuffIdByEffect(BuffEffectType type)
    {
        foreach (var pack in GetPacks(type))
            if (HasPotion(pack.Id))
                return pack.Id;
        return -1;
    }

    /// <summary>Whether a potion with this effect is still working for the player's army.</summary>
    public bool IsAtWork(BuffEffectType effect) => effect == BuffEffectType.PowerUpScan
        ? HasSwarmScanActive
        : SwarmGroupController.Instance?.IsPotionAtWork(effect) == true;

    /// <summary>Seconds until the player's army can drink a potion with this effect, rounded up.</summary>
    public static int GetWait(BuffEffectType effect)
    {
        if (SwarmGroupController.Instance is not { } army)
            return 0;
        var seconds = (int)MathF.Ceiling(army.GetPotionWait(effect));
        return BuffEffect.PowerUpOf(effect) == PowerUp.PowerUpType.None || army.CurrentPowerUpManager.AreAllowed
            ? seconds
            : Math.Max(seconds, SecondsUntilContestEnds);
    }

    /// <summary>Seconds until the contest ends, plus one, because the master's message about the end takes a moment to arrive.</summary>
    static int SecondsUntilContestEnds => 1 + Math.Max(0, (int)(LiveMissionController.Instance?.GetTimeLeftInMission().TotalSeconds ?? 0));

    /// <summary>Whether the player has a potion with this effect, and the army can drink it now.</summary>
    public bool CanUse(BuffEffectType effect) =>
        !IsAtWork(effect) && GetBuffByID(GetBuffIdByEffect(effect)) is { } buff && SwarmGroupController.Instance is { } army && army.CanDrink(buff);

    void HandleOnPlayerKilled(int victimId, int killerId, bool victimWasPlayer, SwarmController.HitByType hitByType) =>
        HasSwarmScanActive &= victimId != Multiplayer.Client.LocalPlayer.Actor;

    /// <summary>Uses the selected potion if it had to wait for the contest to end. That can happen before the contest's time is up.</summary>
    void HandleOnLiveMissionFinished(string winnerName, int winnerId)
    {
        if (IsPending(UseSelectedPotion))
            After(1, UseSelectedPotion);
    }

    void ForgetSelection() => SelectedBuffPotionId = 0;

    /// <summary>Drinks the selected potion as soon as the army can. If there is no army, the potion stays selected.</summary>
    public void UseSelectedPotion()
    {
        Cancel(UseSelectedPotion);
        var effect = GetBuffByID(SelectedBuffPotionId)?.EffectType ?? BuffEffectType.None;
        if (effect != BuffEffectType.None && GetWait(effect) is > 0 and var seconds)
        {
            After(seconds, UseSelectedPotion);
            // Waits until the battle's controls are visible again after the respawn.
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

    /// <summary>Uses the selected potion if it had to wait until the army had used its last power-up.</summary>
    void HandleOnPowerUpAvailable(PowerUp.PowerUpType first, PowerUp.PowerUpType second, int armyId)
    {
        if (SelectedBuffPotionId != 0 && first == PowerUp.PowerUpType.None && armyId == Multiplayer.Client.LocalPlayer.Actor)
            After(0, UseSelectedPotion);
    }

    /// <summary>Drinks a potion with this effect, if that is possible now.</summary>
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

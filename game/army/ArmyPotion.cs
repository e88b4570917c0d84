namespace Skirmora.SwarmLogic;

/// <summary>The potion that the army has drunk. It works until the army dies, or until it drinks another one.</summary>
public sealed class ArmyPotion(SwarmGroupController army, ArmyFactors factors)
{
    /// <summary>Seconds between two potions. All count real time, as a game may stand still.</summary>
    const float Pause = 5;

    double drunkAt = double.NegativeInfinity;

    /// <summary>When this peer heard of that, by <see cref="Time.Real"/>.</summary>
    double heardAt = double.NegativeInfinity;

    /// <summary>
    /// Until then potions put nothing into the army's hands: they bring no more power-ups than a shrine does, however often the army falls.
    /// </summary>
    double nextPowerUp;

    Buff? buff;

    /// <summary>0 for none.</summary>
    public int Id => buff?.Id ?? 0;

    /// <summary>Of the bubbles around the army; none without a potion, or if all that it does is to give a power-up.</summary>
    public Color? Color => buff is { Effect.PowerUp: PowerUp.PowerUpType.None } ? buff.Color : null;

    /// <summary>The army has everything that a forge can give.</summary>
    public bool HasAllUpgrades => buff is { EffectType: BuffEffectType.PowerUpAllUpgrades };

    /// <summary>What works already isn't drunk again.</summary>
    public bool IsAtWork(BuffEffectType effect) => effect == buff?.EffectType && buff.Effect.PowerUp == PowerUp.PowerUpType.None;

    /// <summary>Seconds until the army can drink that; 0 if it can now.</summary>
    public float GetWait(BuffEffectType effect)
    {
        var next = drunkAt + Pause;
        if (BuffEffect.PowerUpOf(effect) != PowerUp.PowerUpType.None)
            next = Math.Max(next, nextPowerUp);
        return (float)Math.Max(0, next - Multiplayer.SaidAt);
    }

    /// <summary>Nobody drinks away the power-up that the army holds, or gets one that it can't use now.</summary>
    public bool CanDrink(Buff next) =>
        MayDrink(next, 0) && (next.Effect.PowerUp == PowerUp.PowerUpType.None || army.CurrentPowerUpManager is { HasPowerUp: false, AreAllowed: true });

    bool MayDrink(Buff next, float tolerance) => army.IsAlive() && !IsAtWork(next.EffectType) && GetWait(next.EffectType) <= tolerance;

    /// <summary>The army drinks. What a potion can do stands in the catalogue, whoever says so.</summary>
    public void Drink(int id)
    {
        if (BuffController.Instance?.GetBuffByID(id) is not { } next || !MayDrink(next, army.IsOwner() ? 0 : Multiplayer.Tolerance))
            return;
        (drunkAt, heardAt) = (Multiplayer.SaidAt, Time.Real);
        Change(next);
        // A master that hears of it so late has told meanwhile what it knew.
        if (Multiplayer.Client.Room.NewsAge > Multiplayer.Tolerance)
            army.TellSoon();
        if (next.EffectType == BuffEffectType.CoolDown)
            BuffController.OnCooldownIsUsed.Raise(army.GetGroupID());
        if (next.Effect.PowerUp != PowerUp.PowerUpType.None)
            TakePowerUp(next.Effect.PowerUp);
    }

    /// <summary>A goat carries a second one.</summary>
    void TakePowerUp(PowerUp.PowerUpType powerUp)
    {
        nextPowerUp = Multiplayer.SaidAt + Balancing.Instance.CoolDownPowerUp;
        // Who runs the army drank before the news of a win came there.
        if (!army.IsOwner() && army.CurrentPowerUpManager.HasJustGot)
            return;
        army.CurrentPowerUpManager.SetNewPowerUp(powerUp, army.HasGoat ? powerUp : PowerUp.PowerUpType.None);
    }

    /// <summary>The master says what works on the army, 0 for nothing: some came later. Who runs the army knows it best.</summary>
    /// <param name="isAnswer">But not after a silence: then this is the answer to its question.</param>
    public void Learn(int id, bool isAnswer)
    {
        // So soon after a potion the master may not have heard of it.
        if (id == Id || army.IsOwner() && !isAnswer || Multiplayer.SaidAt < drunkAt + Multiplayer.Tolerance)
            return;
        var known = BuffController.Instance?.GetBuffByID(id);
        // The master has heard of it by now, but for him the army was dead then: nor has it what the potion brought.
        if (id == 0 && Time.Real > heardAt + Multiplayer.Tolerance && buff is { Effect.PowerUp: not PowerUp.PowerUpType.None })
            army.CurrentPowerUpManager.ResetPowerUp();
        if (id == 0 || known != null)
            Change(known);
    }

    public void WearOff()
    {
        if (buff != null)
            Change(null);
    }

    void Change(Buff? next)
    {
        var hadAllUpgrades = HasAllUpgrades;
        buff = next;
        factors.SetPotion(next);
        if (HasAllUpgrades != hadAllUpgrades)
            army.ShowCompanions();
    }
}

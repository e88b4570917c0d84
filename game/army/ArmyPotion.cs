using BuffEffectType = Skirmora.BuffEffect.BuffEffectType;

namespace Skirmora.SwarmLogic;

/// <summary>The potion that the army has drunk. It works until the army dies, or until it drinks another one.</summary>
public sealed class ArmyPotion(SwarmGroupController army, ArmyFactors factors)
{
    /// <summary>Seconds between two potions, and how much shorter that may seem to others. All count real time, as a game may stand still.</summary>
    const float Pause = 5, Tolerance = 1.5f;

    /// <summary>For so many seconds after a potion the master may not have heard of it.</summary>
    const float SecondsUntilKnown = 1;

    /// <summary>So many seconds late others may hear of a potion.</summary>
    const float LongestDelay = 15;

    double drunkAt = double.NegativeInfinity;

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
        return (float)Math.Max(0, next - Time.Real);
    }

    /// <summary>Nobody drinks away the power-up that the army holds, or gets one that it can't use now.</summary>
    public bool CanDrink(Buff next) =>
        MayDrink(next, 0) && (next.Effect.PowerUp == PowerUp.PowerUpType.None || army.CurrentPowerUpManager is { HasPowerUp: false, AreAllowed: true });

    bool MayDrink(Buff next, float tolerance) => army.IsAlive() && !IsAtWork(next.EffectType) && GetWait(next.EffectType) <= tolerance;

    /// <summary>The army drinks. What a potion can do stands in the catalogue, whoever says so.</summary>
    public void Drink(int id)
    {
        if (BuffController.Instance?.GetBuffByID(id) is not { } next || !MayDrink(next, army.IsOwner() ? 0 : Tolerance))
            return;
        drunkAt = Time.Real;
        Change(next);
        if (next.EffectType == BuffEffectType.CoolDown)
            BuffController.OnCooldownIsUsed.Raise(army.GetGroupID());
        if (next.Effect.PowerUp != PowerUp.PowerUpType.None)
            TakePowerUp(next.Effect.PowerUp);
    }

    /// <summary>A goat carries a second one.</summary>
    void TakePowerUp(PowerUp.PowerUpType powerUp)
    {
        // Others count from when the army may have drunk, or late news would keep it from the next one.
        nextPowerUp = (army.IsOwner() ? Time.Real : Math.Max(nextPowerUp, Time.Real - LongestDelay)) + Balancing.Instance.CoolDownPowerUp;
        // Who runs the army drank before the news of a win came there.
        if (!army.IsOwner() && army.CurrentPowerUpManager.HasJustGot)
            return;
        army.CurrentPowerUpManager.SetNewPowerUp(powerUp, army.HasGoat ? powerUp : PowerUp.PowerUpType.None);
    }

    /// <summary>The master says what the army has drunk, for those who came later. Who runs the army knows it best.</summary>
    public void Learn(int id)
    {
        if (id != Id && !army.IsOwner() && Time.Real >= drunkAt + SecondsUntilKnown && BuffController.Instance?.GetBuffByID(id) is { } known)
            Change(known);
    }

    public void WearOff() => Change(null);

    void Change(Buff? next)
    {
        var hadAllUpgrades = HasAllUpgrades;
        buff = next;
        factors.SetPotion(next);
        if (HasAllUpgrades != hadAllUpgrades)
            army.GetSwarms().ForEach(ShowCompanions);
    }

    static void ShowCompanions(SwarmController swarm)
    {
        swarm.RemoveSpecialBoids();
        swarm.CheckSpecialBoids();
    }
}

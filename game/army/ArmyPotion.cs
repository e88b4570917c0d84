namespace Skirmora.SwarmLogic;

/// <summary>The potion that the army has drunk. It lasts until the army dies or drinks another one.</summary>
public sealed class ArmyPotion(SwarmGroupController army, ArmyFactors factors)
{
    /// <summary>Minimum seconds between two potions. All times here are real time, because the game may be paused.</summary>
    const float Pause = 5;

    double drunkAt = double.NegativeInfinity;

    /// <summary>When a potion can next give the army a power-up. The wait is as long as at a shrine, and dying doesn't shorten it.</summary>
    double nextPowerUp;

    Buff? buff;

    /// <summary>The potion's id; 0 for none.</summary>
    public int Id => buff?.Id ?? 0;

    /// <summary>The serial number of the last potion. The peer that runs the army assigns it.</summary>
    public int Number { get; private set; }

    /// <summary>The colour of the bubbles around the army; null if there is no potion, or if it only gives a power-up.</summary>
    public Color? Color => buff is { Effect.PowerUp: PowerUp.PowerUpType.None } ? buff.Color : null;

    /// <summary>Whether the potion gives the army all upgrades of the forge.</summary>
    public bool HasAllUpgrades => buff is { EffectType: BuffEffectType.PowerUpAllUpgrades };

    /// <summary>Whether a potion with this effect is still working. If so, the army can't drink another of the same kind.</summary>
    public bool IsAtWork(BuffEffectType effect) => effect == buff?.EffectType && buff.Effect.PowerUp == PowerUp.PowerUpType.None;

    /// <summary>Seconds until the army can drink a potion with this effect; 0 if it can now.</summary>
    public float GetWait(BuffEffectType effect)
    {
        var next = drunkAt + Pause;
        if (BuffEffect.PowerUpOf(effect) != PowerUp.PowerUpType.None)
            next = Math.Max(next, nextPowerUp);
        return (float)Math.Max(0, next - Multiplayer.SaidAt);
    }

    /// <summary>Whether the army can drink this potion now. If it gives a power-up, the army must hold none and be allowed to use them.</summary>
    public bool CanDrink(Buff next) =>
        MayDrink(next, 0) && (next.Effect.PowerUp == PowerUp.PowerUpType.None || army.CurrentPowerUpManager is { HasPowerUp: false, AreAllowed: true });

    bool MayDrink(Buff next, float tolerance) => army.IsAlive() && !IsAtWork(next.EffectType) && GetWait(next.EffectType) <= tolerance;

    /// <summary>Makes the army drink a potion. Its effect is always taken from this peer's own catalogue.</summary>
    /// <param name="number">The potion's serial number. It is stored even if this peer refuses the potion.</param>
    public void Drink(int id, int number)
    {
        Number = number;
        if (BuffController.Instance?.GetBuffByID(id) is not { } next || !MayDrink(next, army.IsOwner() ? 0 : Multiplayer.Tolerance))
            return;
        drunkAt = Multiplayer.SaidAt;
        Change(next);
        if (next.EffectType == BuffEffectType.CoolDown)
            BuffController.OnCooldownIsUsed.Raise(army.GetGroupID());
        if (next.Effect.PowerUp != PowerUp.PowerUpType.None)
            TakePowerUp(next.Effect.PowerUp);
    }

    /// <summary>
    /// The number of the power-up that the last potion gave. It is negative, unlike the timestamps that shrines use. Only every second number is
    /// used, because an army with a goat gets a second power-up, which has the next number.
    /// </summary>
    int NumberOfPowerUp => unchecked(-2 * Number);

    void TakePowerUp(PowerUp.PowerUpType powerUp)
    {
        nextPowerUp = Multiplayer.SaidAt + Balancing.Instance.CoolDownPowerUp;
        army.CurrentPowerUpManager.Drink(powerUp, army.HasGoat ? powerUp : PowerUp.PowerUpType.None, NumberOfPowerUp);
    }

    /// <summary>Adopts the potion that the master reports. The master may have refused one that this peer accepted.</summary>
    /// <param name="number">The serial number of the last potion that the master knew of.</param>
    public void Correct(int id, int number)
    {
        if (number < Number || number == Number && id == Id)
            return;
        // The master refused the last potion, so its power-up is taken back too.
        if (number == Number)
            army.CurrentPowerUpManager.TakeBack(NumberOfPowerUp);
        Learn(id, number);
    }

    /// <summary>Sets the army's potion to the one that the master has sent; 0 for none.</summary>
    public void Learn(int id, int number)
    {
        Number = number;
        var known = BuffController.Instance?.GetBuffByID(id);
        if (known != buff && (id == 0 || known != null))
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

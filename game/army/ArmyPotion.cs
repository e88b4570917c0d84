namespace Skirmora.SwarmLogic;

/// <summary>The potion that the army has drunk. It works until the army dies, or until it drinks another one.</summary>
public sealed class ArmyPotion(SwarmGroupController army, ArmyFactors factors)
{
    /// <summary>Seconds between two potions. All count real time, as a game may stand still.</summary>
    const float Pause = 5;

    double drunkAt = double.NegativeInfinity;

    /// <summary>
    /// Until then potions put nothing into the army's hands: they bring no more power-ups than a shrine does, however often the army falls.
    /// </summary>
    double nextPowerUp;

    Buff? buff;

    /// <summary>0 for none.</summary>
    public int Id => buff?.Id ?? 0;

    /// <summary>That of the last potion. Whoever runs the army counts them, so that all mean the same one.</summary>
    public int Number { get; private set; }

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
    /// <param name="number">Counts even if this peer refuses the potion.</param>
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
    /// That of the power-up that the last potion gave. Shrines use stamps; these go down from 0, two by two, because a goat carries a second one.
    /// </summary>
    int NumberOfPowerUp => unchecked(-2 * Number);

    void TakePowerUp(PowerUp.PowerUpType powerUp)
    {
        nextPowerUp = Multiplayer.SaidAt + Balancing.Instance.CoolDownPowerUp;
        army.CurrentPowerUpManager.Drink(powerUp, army.HasGoat ? powerUp : PowerUp.PowerUpType.None, NumberOfPowerUp);
    }

    /// <summary>The master says every now and then what works on the army, as it may have refused a potion that others took for drunk.</summary>
    /// <param name="number">That of the last potion that the master had heard of.</param>
    public void Correct(int id, int number)
    {
        if (number < Number || number == Number && id == Id)
            return;
        // For the master the army was dead by then, or drank too soon. So it hasn't got the potion's power-up, either.
        if (number == Number)
            army.CurrentPowerUpManager.TakeBack(NumberOfPowerUp);
        Learn(id, number);
    }

    /// <summary>The master answers what works on the army; 0 for nothing.</summary>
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

namespace Skirmora.SwarmLogic;

/// <summary>The potion that the army has drunk. It lasts until the army dies or drinks another one.</summary>
public sealed class ArmyPotion(SwarmGroupController army, ArmyFactors factors)
{
    /// <summary>Seconds between two potions. All times here are real time, because a game may stand still.</summary>
    const float Pause = 5;

    double drunkAt = double.NegativeInfinity;

    /// <summary>
    /// Until then potions give the army no power-up: they give no more of them than a shrine does, however often the army falls.
    /// </summary>
    double nextPowerUp;

    Buff? buff;

    /// <summary>0 for none.</summary>
    public int Id => buff?.Id ?? 0;

    /// <summary>The number of the last potion. The peer that runs the army counts them, so that everybody means the same one.</summary>
    public int Number { get; private set; }

    /// <summary>The colour of the bubbles around the army; null without a potion, or if all that it does is give a power-up.</summary>
    public Color? Color => buff is { Effect.PowerUp: PowerUp.PowerUpType.None } ? buff.Color : null;

    /// <summary>Whether the army has everything that a forge can give.</summary>
    public bool HasAllUpgrades => buff is { EffectType: BuffEffectType.PowerUpAllUpgrades };

    /// <summary>Whether a potion with this effect is still working; it isn't drunk again.</summary>
    public bool IsAtWork(BuffEffectType effect) => effect == buff?.EffectType && buff.Effect.PowerUp == PowerUp.PowerUpType.None;

    /// <summary>Seconds until the army can drink that; 0 if it can now.</summary>
    public float GetWait(BuffEffectType effect)
    {
        var next = drunkAt + Pause;
        if (BuffEffect.PowerUpOf(effect) != PowerUp.PowerUpType.None)
            next = Math.Max(next, nextPowerUp);
        return (float)Math.Max(0, next - Multiplayer.SaidAt);
    }

    /// <summary>No potion replaces a power-up that the army holds, or brings one that it can't use now.</summary>
    public bool CanDrink(Buff next) =>
        MayDrink(next, 0) && (next.Effect.PowerUp == PowerUp.PowerUpType.None || army.CurrentPowerUpManager is { HasPowerUp: false, AreAllowed: true });

    bool MayDrink(Buff next, float tolerance) => army.IsAlive() && !IsAtWork(next.EffectType) && GetWait(next.EffectType) <= tolerance;

    /// <summary>The army drinks. Only the catalogue decides what a potion can do, whoever says that it was drunk.</summary>
    /// <param name="number">The potion's number. It counts even if this peer refuses the potion.</param>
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
    /// The number of the power-up that the last potion gave. Shrines use stamps; these go down from 0, two by two, because a goat carries a second one.
    /// </summary>
    int NumberOfPowerUp => unchecked(-2 * Number);

    void TakePowerUp(PowerUp.PowerUpType powerUp)
    {
        nextPowerUp = Multiplayer.SaidAt + Balancing.Instance.CoolDownPowerUp;
        army.CurrentPowerUpManager.Drink(powerUp, army.HasGoat ? powerUp : PowerUp.PowerUpType.None, NumberOfPowerUp);
    }

    /// <summary>Now and then the master says which potion is working, because it may have refused one that others believed the army drank.</summary>
    /// <param name="number">The number of the last potion that the master had heard of.</param>
    public void Correct(int id, int number)
    {
        if (number < Number || number == Number && id == Id)
            return;
        // For the master the army was dead by then, or drank too soon. So the army hasn't got the potion's power-up, either.
        if (number == Number)
            army.CurrentPowerUpManager.TakeBack(NumberOfPowerUp);
        Learn(id, number);
    }

    /// <summary>The master's answer: the potion that is working on the army; 0 for none.</summary>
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

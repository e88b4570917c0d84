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

    /// <summary>Of the last potion of which this peer has heard: who runs the army counts them. What the master says may be older.</summary>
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

    /// <summary>Below 0, as shrines have the others; a second one has the next number.</summary>
    int NumberOfPowerUp => -2 * Number;

    /// <summary>A goat carries a second one.</summary>
    void TakePowerUp(PowerUp.PowerUpType powerUp)
    {
        nextPowerUp = Multiplayer.SaidAt + Balancing.Instance.CoolDownPowerUp;
        army.CurrentPowerUpManager.Drink(powerUp, army.HasGoat ? powerUp : PowerUp.PowerUpType.None, NumberOfPowerUp);
    }

    /// <summary>The master hadn't heard yet of the last potion. Of what it lets an army drink it always knows.</summary>
    public bool IsNewerThan(int number) => number < Number && !army.IsMasters;

    /// <summary>The master says what works on the army, 0 for nothing: some came later. Who runs the army knows it best.</summary>
    /// <param name="number">Of the last potion of which the master had heard.</param>
    /// <param name="isAnswer">But not after a silence: then this is the answer to its question.</param>
    public void Learn(int id, int number, bool isAnswer)
    {
        if (IsNewerThan(number) || id == Id && number == Number || army.IsOwner() && !isAnswer)
            return;
        // For the master the army was dead then, or had drunk too soon: nor has it what the potion brought.
        if (number == Number && !isAnswer)
            army.CurrentPowerUpManager.Withdraw(NumberOfPowerUp);
        Number = number;
        var known = BuffController.Instance?.GetBuffByID(id);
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

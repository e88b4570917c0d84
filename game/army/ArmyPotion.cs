using BuffEffectType = Skirmora.BuffEffect.BuffEffectType;

namespace Skirmora.SwarmLogic;

/// <summary>The potion that the army has drunk. It works until the army dies, or until it drinks another one.</summary>
public sealed class ArmyPotion(SwarmGroupController army, ArmyFactors factors)
{
    /// <summary>Seconds between two potions, and how much shorter that may seem to others.</summary>
    const float Pause = 5, Tolerance = 1.5f;

    /// <summary>For so many seconds after a potion the master may not have heard of it.</summary>
    const float SecondsUntilKnown = 1;

    double drunkAt = double.NegativeInfinity;

    /// <summary>In one life a potion puts a power-up into the army's hands only once.</summary>
    bool hasGivenPowerUp;
    bool givesNoMore;

    Buff? buff;

    /// <summary>0 for none.</summary>
    public int Id => buff?.Id ?? 0;

    /// <summary>Of the bubbles around the army; none without a potion, or if all that it does is to give a power-up.</summary>
    public Color? Color => buff is { Effect.PowerUp: PowerUp.PowerUpType.None } ? buff.Color : null;

    /// <summary>The army has everything that a forge can give.</summary>
    public bool HasAllUpgrades => buff is { EffectType: BuffEffectType.PowerUpAllUpgrades };

    /// <summary>What works already isn't drunk again.</summary>
    public bool CanDrink(Buff next, bool isOfOther = false) =>
        army.IsAlive() && next.EffectType != buff?.EffectType && Time.Now >= drunkAt + Pause - (isOfOther ? Tolerance : 0)
        && !((hasGivenPowerUp || givesNoMore) && next.Effect.PowerUp != PowerUp.PowerUpType.None);

    /// <summary>The army drinks. What a potion can do stands in the catalogue, whoever says so.</summary>
    public void Drink(int id)
    {
        if (BuffController.Instance?.GetBuffByID(id) is not { } next || !CanDrink(next, isOfOther: !army.IsOwner()))
            return;
        drunkAt = Time.Now;
        Change(next);
        if (next.EffectType == BuffEffectType.CoolDown)
            BuffController.OnCooldownIsUsed.Raise(army.GetGroupID());
        if (next.Effect.PowerUp != PowerUp.PowerUpType.None)
            TakePowerUp(next.Effect.PowerUp);
    }

    /// <summary>A goat carries a second one.</summary>
    void TakePowerUp(PowerUp.PowerUpType powerUp)
    {
        hasGivenPowerUp = true;
        army.CurrentPowerUpManager.SetNewPowerUp(powerUp, army.HasGoat ? powerUp : PowerUp.PowerUpType.None);
    }

    /// <summary>The master says what the army has drunk, for those who came later. Who runs the army knows it best.</summary>
    public void Learn(int id)
    {
        if (id != Id && !army.IsOwner() && Time.Now >= drunkAt + SecondsUntilKnown && BuffController.Instance?.GetBuffByID(id) is { } known)
            Change(known);
    }

    /// <summary>For the rest of the battle.</summary>
    public void GivePowerUpsNoMore() => givesNoMore = true;

    public void WearOff()
    {
        hasGivenPowerUp = false;
        Change(null);
    }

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

namespace Skirmora.ActiveSkills;

/// <summary>A hero's skill that affects all swarms of his army at once, for the time on his card.</summary>
public abstract class InstantHeroSkill(ActiveSkillData card, Enums.EffectType effect) : ActiveSkill(card)
{
    double end;

    /// <summary>Whether the card's time isn't over yet.</summary>
    protected bool IsAtWork => Time.Now < end;

    public static void Receive(ArmySkills skills) => skills.Receive<InstantHeroSkill>("RequestUseHeroSkill", skill => skill.Act());

    protected override void Use(Vector3? target) => Call("RequestUseHeroSkill");

    /// <summary>Called on every peer.</summary>
    protected virtual void Act()
    {
        StartCoolDown();
        end = Time.Now + Card.Duration;
        var swarms = Army.GetSwarms();
        for (var i = 0; i < swarms.Count; i++)
            Change(swarms[i]);
        Army.CurrentActiveHeroEffectType = effect;
        SwarmGroupController.OnHeroSkillUsed.Raise(Army.HeroId, Army.GetGroupCenter());
        Cancel(EndEffect);
        After(EffectTime, EndEffect);
    }

    /// <summary>For how many seconds after a use the army's deeds count as effects of it.</summary>
    protected virtual float EffectTime => Card.Duration;

    Action EndEffect => field ??= () => Army.CurrentActiveHeroEffectType = Enums.EffectType.None;

    protected abstract void Change(SwarmController swarm);

    /// <summary>The effect that is shown around one of the swarms now.</summary>
    public abstract FXPool.PoolType? GetAura(SwarmController swarm);
}

namespace Skirmora.ActiveSkills;

/// <summary>A hero's skill that changes all swarms of his army at once, for as long as his card says.</summary>
public abstract class InstantHeroSkill(ActiveSkillData card, Enums.EffectType effect) : ActiveSkill(card)
{
    double end;

    /// <summary>The card's time isn't over yet.</summary>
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

    /// <summary>So many seconds after a use what the army does still counts as done by it.</summary>
    protected virtual float EffectTime => Card.Duration;

    Action EndEffect => field ??= () => Army.CurrentActiveHeroEffectType = Enums.EffectType.None;

    protected abstract void Change(SwarmController swarm);

    /// <summary>What is seen around one of the swarms now.</summary>
    public abstract FXPool.PoolType? GetAura(SwarmController swarm);
}

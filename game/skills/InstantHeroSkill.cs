namespace Skirmora.ActiveSkills;

/// <summary>A hero's skill that affects all swarms of his army at once, for the duration on its card.</summary>
public abstract class InstantHeroSkill(ActiveSkillData card, Enums.EffectType effect) : ActiveSkill(card)
{
    double end;

    /// <summary>Whether the skill's effect is still active.</summary>
    protected bool IsAtWork => Time.Now < end;

    public static void Receive(ArmySkills skills) => skills.Receive<InstantHeroSkill>("RequestUseHeroSkill", skill => skill.Act());

    protected override void Use(Vector3? target) => Call("RequestUseHeroSkill");

    /// <summary>Applies the skill. Called on every peer.</summary>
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

    /// <summary>Seconds after a use during which the army's actions count towards the skill's quests.</summary>
    protected virtual float EffectTime => Card.Duration;

    Action EndEffect => field ??= () => Army.CurrentActiveHeroEffectType = Enums.EffectType.None;

    protected abstract void Change(SwarmController swarm);

    /// <summary>The visible effect around this swarm; null if there is none.</summary>
    public abstract FXPool.PoolType? GetAura(SwarmController swarm);
}

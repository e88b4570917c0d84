namespace Skirmora.ActiveSkills;

/// <summary>A hero's skill that changes all swarms of his army at once.</summary>
public abstract class InstantHeroSkill(ActiveSkillData card) : ActiveSkill(card)
{
    protected override void Use(Vector3? target) => Call("RequestUseHeroSkill");

    /// <summary>Called on every peer.</summary>
    public void Begin(Enums.EffectType effect, float seconds)
    {
        StartCoolDown();
        var swarms = Army.GetSwarms();
        for (var i = 0; i < swarms.Count; i++)
            Change(swarms[i]);
        Army.CurrentActiveHeroEffectType = effect;
        SwarmGroupController.OnHeroSkillUsed.Raise(Army.HeroId, Army.GetGroupCenter());
        Cancel(ForgetEffect);
        After(seconds, ForgetEffect);
    }

    void ForgetEffect() => Army.CurrentActiveHeroEffectType = Enums.EffectType.None;

    /// <summary>Called on every peer.</summary>
    public abstract void Act();

    protected abstract void Change(SwarmController swarm);
}

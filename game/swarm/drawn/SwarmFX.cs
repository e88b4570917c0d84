using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.SwarmLogic;

/// <summary>The effects of skills that accompany a swarm, one of each kind. They are lent while the swarm is in view.</summary>
/// <param name="place">The middle of the swarm.</param>
public sealed class SwarmFX(IDrawnSwarm swarm, SceneObject place)
{
    readonly List<SwarmEffect> shown = [];

    /// <summary>The swarm's opacity, from 0 to 1.</summary>
    public float Alpha
    {
        get;
        set
        {
            field = value;
            for (var i = 0; i < shown.Count; i++)
                shown[i].Alpha = value;
        }
    } = 1;

    /// <summary>Keeps up with the swarm's skills, in every physics step in which it is visible.</summary>
    internal void Follow()
    {
        if (swarm.ShieldCount > 0)
            Take(PoolType.ActiveSkillShield);
        if (swarm.StarsOf(ActiveSkillType.Speed) > 0)
            Take(PoolType.SpeedFx);
        if (swarm.StarsOf(ActiveSkillType.Sword) > 0)
            Take(PoolType.SwordAttackFx);
        if (swarm.IsShining)
            Take(PoolType.PowerStarFxTillMax);
        if (swarm.IsMagnetic)
            Take(PoolType.BoidMagnetFx);
        if (swarm.PotionColor != null)
            Take(PoolType.PotionFx);
        if (swarm.HeroAura is { } aura)
            Take(aura);
        for (var i = shown.Count - 1; i >= 0; i--)
            if (shown[i].IsOver)
                Free(i);
    }

    /// <summary>The swarm swings its sword.</summary>
    public void SetSwordAttackFx(int stars) => (Take(PoolType.SwordAttackFx) as ActiveSkillSwordFx)?.PlayAnimation(stars);

    /// <summary>Sends a wave out from the swarm.</summary>
    /// <param name="reachAhead">How far it reaches beyond the swarm's edge, in units.</param>
    public void SetShockWaveFx(float reachAhead) =>
        (Take(PoolType.ShockWaveFx) as ActiveSkillSplitShockWaveFx)?.Init(swarm.GetRadius(), reachAhead);

    /// <summary>The effect of this kind. Null while the swarm is out of view, or if all are in use.</summary>
    SwarmEffect? Take(PoolType kind)
    {
        for (var i = 0; i < shown.Count; i++)
            if (shown[i].Kind == kind)
                return shown[i];
        if (!place.IsActive || FXPool.Instance?.GetPooledObject(kind) is not { } effect)
            return null;
        effect.SetParent(place, keepWorldPlace: false);
        (effect.LocalPosition, effect.LocalAngle, effect.LocalScale) = (default, 0, Vector3.One);
        effect.IsActiveSelf = true;
        var taken = effect.Get<SwarmEffect>()!;
        taken.Alpha = Alpha;
        taken.Join(swarm, kind);
        shown.Add(taken);
        return taken;
    }

    void Free(int index)
    {
        var effect = shown[index].Object;
        shown.RemoveAt(index);
        if (!effect.IsDestroyed)
            FXPool.Instance?.FreePooledObject(effect);
    }

    /// <summary>The swarm is out of view.</summary>
    public void FreeAllFx()
    {
        while (shown.Count > 0)
            Free(shown.Count - 1);
    }
}

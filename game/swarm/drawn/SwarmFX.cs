using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.SwarmLogic;

/// <summary>The visible effects around a swarm, one of each kind. They come from the pool, and are only used while the swarm is in view.</summary>
/// <param name="place">Holds the effects, at the centre of the swarm.</param>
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

    /// <summary>Starts and ends effects as the swarm's skills require. Called in every physics step while the swarm is in view.</summary>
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

    /// <summary>Shows the swarm swinging its sword.</summary>
    public void SetSwordAttackFx(int stars) => (Take(PoolType.SwordAttackFx) as ActiveSkillSwordFx)?.PlayAnimation(stars);

    /// <summary>Shows the shock wave of a split.</summary>
    /// <param name="reachAhead">How far it reaches beyond the swarm's edge, in units.</param>
    public void SetShockWaveFx(float reachAhead) =>
        (Take(PoolType.ShockWaveFx) as ActiveSkillSplitShockWaveFx)?.Init(swarm.GetRadius(), reachAhead);

    /// <summary>The swarm's effect of this kind, taken from the pool if necessary. Null if the swarm is out of view or the pool is empty.</summary>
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

    /// <summary>Returns all effects to the pool.</summary>
    public void FreeAllFx()
    {
        while (shown.Count > 0)
            Free(shown.Count - 1);
    }
}

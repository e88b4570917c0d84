namespace Skirmora.ActiveSkills;

/// <summary>Shows what heroes do to their armies.</summary>
static class HeroEffects
{
    /// <summary>An effect that is made for a radius of 1 goes with a swarm for some seconds.</summary>
    public static void Follow(SwarmController swarm, FXPool.PoolType kind, float seconds)
    {
        if (FXPool.Instance?.Play(kind, swarm.GetSwarmPosition()) is not { } effect)
            return;
        effect.SetParent(swarm.Object, keepWorldPlace: false);
        (effect.LocalPosition, effect.LocalScale) = (Vector3.Zero, new(swarm.GetRadius()));
        swarm.ParentGroup!.After(seconds, () =>
        {
            if (!effect.IsDestroyed)
                FXPool.Instance?.FreePooledObject(effect);
        });
    }
}

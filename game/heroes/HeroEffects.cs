namespace Skirmora.ActiveSkills;

/// <summary>Shows what heroes do to their armies.</summary>
static class HeroEffects
{
    /// <summary>Everybody who looks sees whose skill an army uses: the hero's face rises over it.</summary>
    public static void ShowHero(SwarmGroupController army)
    {
        if (army.GetSwarms().Find(static swarm => swarm.HasHero) is not { IsVisible: true } swarm
            || SpritePool.Instance.GetHeroAvatar((Hero.HeroIds)army.HeroId) is not { } face
            || FXPool.Instance?.Play(FXPool.PoolType.HeroCallFx, swarm.GetSwarmPosition()) is not { } call)
            return;
        call.SetParent(swarm.Object, keepWorldPlace: false);
        call.Get<HeroCallFx>()!.Rise(face, army.GroupColor);
        FreeAfter(HeroCallFx.Seconds, army, call);
    }

    public static void PlayAtHero(SwarmGroupController army, FXPool.PoolType kind)
    {
        if (army.GetSwarms().Find(static swarm => swarm.HasHero) is { IsVisible: true } swarm)
            FXPool.Instance?.Play(kind, swarm.GetSwarmPosition());
    }

    /// <summary>An effect that is made for a radius of 1 goes with a swarm for some seconds, and looks to where that goes now.</summary>
    public static void Follow(SwarmController swarm, FXPool.PoolType kind, float seconds)
    {
        if (FXPool.Instance?.Play(kind, swarm.GetSwarmPosition()) is not { } effect)
            return;
        effect.SetParent(swarm.Object, keepWorldPlace: false);
        (effect.LocalPosition, effect.LocalScale, effect.LocalAngle) = (Vector3.Zero, new(swarm.GetRadius()), swarm.GetSwarmDirection().Angle());
        FreeAfter(seconds, swarm.ParentGroup!, effect);
    }

    /// <summary>The swarm may fall before.</summary>
    static void FreeAfter(float seconds, SwarmGroupController army, SceneObject effect) => army.After(seconds, () =>
    {
        if (!effect.IsDestroyed)
            FXPool.Instance?.FreePooledObject(effect);
    });
}

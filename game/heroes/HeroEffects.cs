namespace Skirmora.ActiveSkills;

/// <summary>Shows what heroes do to their armies.</summary>
static class HeroEffects
{
    /// <summary>How high over the ground a hero's face appears, and how far it rises, in units.</summary>
    const float FaceHeight = 5, FaceRise = 3;

    /// <summary>Seconds in which it comes, and for which it is seen.</summary>
    const float FaceCome = 0.3f, FaceTime = 1.6f;

    /// <summary>Everybody who looks sees whose skill an army uses: the hero's face rises over it.</summary>
    public static void ShowHero(SwarmGroupController army)
    {
        if (army.GetSwarms().Find(static swarm => swarm.HasHero) is not { IsVisible: true } swarm
            || SpritePool.Instance?.GetHeroAvatar((Hero.HeroIds)army.HeroId) is not { } face
            || FXPool.Instance?.Play(FXPool.PoolType.HeroCallFx, swarm.GetSwarmPosition()) is not { } call)
            return;
        var sprite = call.Get<Sprite>()!;
        sprite.Picture = face;
        call.SetParent(swarm.Object, keepWorldPlace: false);
        call.Tween(0, 1, FaceCome, share => sprite.Stretch = new(share * 0.75f)).Eased(Ease.OutBack);
        call.Tween(0, 1, FaceTime, share =>
        {
            call.LocalPosition = new(0, FaceHeight + FaceRise * share, 0);
            sprite.Alpha = Math.Min(1, 4 * (1 - share));
        }).Eased(Ease.Linear);
        FreeAfter(FaceTime, army, call);
    }

    /// <summary>An effect that is made for a radius of 1 goes with a swarm for some seconds.</summary>
    public static void Follow(SwarmController swarm, FXPool.PoolType kind, float seconds)
    {
        if (FXPool.Instance?.Play(kind, swarm.GetSwarmPosition()) is not { } effect)
            return;
        effect.SetParent(swarm.Object, keepWorldPlace: false);
        (effect.LocalPosition, effect.LocalScale) = (Vector3.Zero, new(swarm.GetRadius()));
        FreeAfter(seconds, swarm.ParentGroup!, effect);
    }

    /// <summary>The swarm may fall before.</summary>
    static void FreeAfter(float seconds, SwarmGroupController army, SceneObject effect) => army.After(seconds, () =>
    {
        if (!effect.IsDestroyed)
            FXPool.Instance?.FreePooledObject(effect);
    });
}

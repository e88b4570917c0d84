namespace Skirmora.ActiveSkills;

/// <summary>Shows the effects of heroes on their armies.</summary>
static class HeroEffects
{
    /// <summary>Shows everybody whose skill an army uses: the hero's face rises beside it.</summary>
    public static void ShowHero(SwarmGroupController army)
    {
        if (army.GetSwarms().Find(static swarm => swarm.HasHero) is not { IsVisible: true } swarm
            || SpritePool.Instance.GetHeroAvatar((Hero.HeroIds)army.HeroId) is not { } face
            || FXPool.Instance?.Play(FXPool.PoolType.HeroCallFx, swarm.GetSwarmPosition()) is not { } call)
            return;
        call.SetParent(swarm.Object, keepWorldPlace: false);
        call.Get<HeroCallFx>()!.Rise(face, army.GroupColor, swarm.GetRadius());
    }

    public static void PlayAtHero(SwarmGroupController army, FXPool.PoolType kind)
    {
        if (army.GetSwarms().Find(static swarm => swarm.HasHero) is { IsVisible: true } swarm)
            FXPool.Instance?.Play(kind, swarm.GetSwarmPosition());
    }
}

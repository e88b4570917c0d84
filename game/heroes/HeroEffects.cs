namespace Skirmora.ActiveSkills;

/// <summary>Visual effects around the heroes on the battlefield.</summary>
static class HeroEffects
{
    /// <summary>Makes the hero's face rise beside an army, so that everybody sees whose skill it uses.</summary>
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

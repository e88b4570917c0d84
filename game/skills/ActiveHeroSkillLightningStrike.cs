namespace Skirmora.ActiveSkills;

/// <summary>Mjolnar strikes a place with lightning. It hits friend and foe, but everybody has a moment to get away.</summary>
public sealed class ActiveHeroSkillLightningStrike(ActiveSkillData card) : AimedSkill(card, SwarmState.HeroRangeAttack, AimCall)
{
    const string AimCall = "RequestOnHeroRangeAttack";

    /// <summary>Seconds from the appearance of the mark on the ground to the strike.</summary>
    public const float Delay = 1.5f;

    const int StarsForStorm = 3;

    /// <inheritdoc cref="ActiveSkillRangeAttack.OnZoomOutCameraForRangeAttack"/>
    public static Signal<bool, int> OnZoomOutCameraForRangeAttack { get; } = new();

    public static Signal OnZoomInCameraForRangeAttack { get; } = new();

    /// <summary>Raised when an army starts aiming, with its centre, whether this peer runs it, and whether a player leads it.</summary>
    public static Signal<Vector3, bool, bool> OnHeroRangeAttackInitialized { get; } = new();

    /// <inheritdoc cref="ActiveSkillRangeAttack.OnRangeAttackAborted"/>
    public static Signal<int, bool, bool> OnHeroRangeAttackAborted { get; } = new();

    /// <inheritdoc cref="ActiveSkillRangeAttack.OnRangeAttackFired"/>
    public static Signal<Vector3, int, bool, bool> OnHeroRangeAttackFired { get; } = new();

    /// <summary>The radius of the area that the lightning hits.</summary>
    public float Radius => Balancing.Instance.HeroAttackRadius * Card.Optional;

    public bool IsStorm => Card.Stars >= StarsForStorm;

    public static void Receive(ArmySkills skills)
    {
        skills.Receive<ActiveHeroSkillLightningStrike, bool>(AimCall, (lightning, isAiming) => lightning.Aim(isAiming), isUse: false);
        skills.Receive<ActiveHeroSkillLightningStrike>("RequestFireHeroRangeAttack", lightning => lightning.Fire(), isUse: false);
    }

    protected override void Strike(Vector3 point)
    {
        UnitCreator.Instance?.CreateHeroRangeAttackTargetZone(point, Card.Damage, Radius, Delay, Army.GetGroupID());
        Call("RequestFireHeroRangeAttack");
    }

    /// <summary>Shows the hero calling down the lightning. Called on every peer.</summary>
    void Fire()
    {
        if (!IsAnotherStrike())
            return;
        BeginStrike();
        HeroEffects.PlayAtHero(Army, FXPool.PoolType.HeroFX_LightningStrikeSpawn);
        SwarmGroupController.OnHeroSkillUsed.Raise(Army.HeroId, Army.GetGroupCenter());
        OnHeroRangeAttackFired.Raise(Army.GetGroupCenter(), Army.GetGroupID(), Army.IsOwner(), Army.IsPlayerGroup());
    }

    protected override void Zoom(bool isAiming)
    {
        if (isAiming)
            OnZoomOutCameraForRangeAttack.Raise(true, 1);
        else
            OnZoomInCameraForRangeAttack.Raise();
    }

    protected override void Tell(bool isAiming)
    {
        if (isAiming)
            OnHeroRangeAttackInitialized.Raise(Army.GetGroupCenter(), Army.IsOwner(), Army.IsPlayerGroup());
        else
            OnHeroRangeAttackAborted.Raise(Army.GetGroupID(), Army.IsOwner(), Army.IsPlayerGroup());
    }
}

namespace Skirmora.ActiveSkills;

/// <summary>Makes an army shoot arrows at a place. While the player aims, the army walks slowly.</summary>
public sealed class ActiveSkillRangeAttack(ActiveSkillData card) : AimedSkill(card, SwarmState.RangeAttack, AimCall)
{
    const string AimCall = "RequestOnRangeAttack";

    /// <summary>
    /// How many soldiers arrows kill in each swarm during the arrow contest, whatever card the army has. If they killed fewer, they couldn't wipe out
    /// an army.
    /// </summary>
    const int DamageInFestival = 80;

    /// <summary>Raised when the player starts aiming, with whether it is the hero's attack and how far the camera zooms out.</summary>
    public static Signal<bool, int> OnZoomOutCameraForRangeAttack { get; } = new();

    public static Signal OnZoomInCameraForRangeAttack { get; } = new();

    /// <summary>Raised when an army starts aiming, with its id, whether this peer runs it, and whether a player leads it.</summary>
    public static Signal<int, bool, bool> OnRangeAttackInitialized { get; } = new();

    /// <summary>Raised when an army stops aiming without an attack, with its id, whether this peer runs it, and whether a player leads it.</summary>
    public static Signal<int, bool, bool> OnRangeAttackAborted { get; } = new();

    /// <summary>Raised when an army has shot, with its centre, its id, whether this peer runs it, and whether a player leads it.</summary>
    public static Signal<Vector3, int, bool, bool> OnRangeAttackFired { get; } = new();

    protected override float BaseCoolDown => ContestRules.Now.LendsArrows ? Balancing.Instance.LiveMissionRangeAttackCoolDown : base.BaseCoolDown;

    /// <summary>How many soldiers each swarm loses.</summary>
    public int Damage => ContestRules.Now.LendsArrows ? DamageInFestival : Card.Damage;

    public RangeAttackInfo GetRangeAttackInfo()
    {
        var tuning = Balancing.Instance;
        return new(Damage, SwarmRangeAttack.GetRangeAttackRadius(Army.GetGroupStrength()), tuning.RangeAttackDelay);
    }

    public static void Receive(ArmySkills skills)
    {
        skills.Receive<ActiveSkillRangeAttack, bool>(AimCall, (arrows, isAiming) => arrows.Aim(isAiming), isUse: false);
        skills.Receive<ActiveSkillRangeAttack>("RequestOnFiredRangeAttack", arrows => arrows.Fire(), isUse: false);
    }

    protected override void Strike(Vector3 point)
    {
        var info = GetRangeAttackInfo();
        var way = (point - Army.GetGroupCenter()).Angle();
        UnitCreator.Instance?.CreateRangeAttackTargetZone(
            point, (int)(info.DamageVitality * Army.SwarmUpgrades.RangeAttackPower), info.ImpactRadius, info.TimeTillImpact, (byte)Card.Stars, Army.GetGroupID(),
            Helpers.GetFourDirectionFromAngle(way < 0 ? way + 360 : way));
        Call("RequestOnFiredRangeAttack");
        if (!ContestRules.Now.LendsArrows)
            ReduceSkillHealth();
    }

    protected override void Zoom(bool isAiming)
    {
        if (isAiming)
            OnZoomOutCameraForRangeAttack.Raise(false, 1);
        else
            OnZoomInCameraForRangeAttack.Raise();
    }

    protected override void Tell(bool isAiming)
    {
        var tell = isAiming ? OnRangeAttackInitialized : OnRangeAttackAborted;
        tell.Raise(Army.GetGroupID(), Army.IsOwner(), Army.IsPlayerGroup());
    }

    /// <summary>Shows the army shooting. Called on every peer.</summary>
    void Fire()
    {
        if (!IsAnotherStrike())
            return;
        var swarms = Army.GetSwarms();
        for (var i = 0; i < swarms.Count; i++)
            if (swarms[i].IsVisible)
            {
                swarms[i].SetAnimationToBoids(SwarmController.SwarmAnimation.RangeAttack, swarms[i].GetSwarmDirection());
                FXPool.Instance?.Play(Card.Stars > 1 ? FXPool.PoolType.ArrowFireFX_2 : FXPool.PoolType.ArrowFireFX_1, swarms[i].GetSwarmPosition());
            }
        BeginStrike();
        OnRangeAttackFired.Raise(Army.GetGroupCenter(), Army.GetGroupID(), Army.IsOwner(), Army.IsPlayerGroup());
    }
}

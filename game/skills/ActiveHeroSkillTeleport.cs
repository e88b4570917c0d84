namespace Skirmora.ActiveSkills;

/// <summary>Freya's army vanishes and reappears somewhere else. With more stars, it also hits enemies there.</summary>
public sealed class ActiveHeroSkillTeleport(ActiveSkillData card) : AimedSkill(card, SwarmState.Teleport, AimCall)
{
    const string AimCall = "RequestOnPrepareTeleport";

    /// <summary>Seconds between the end of the leap and the attack.</summary>
    public const float Delay = 0.5f;

    /// <summary>How many seconds pass before the army starts to vanish, and how many seconds vanishing and reappearing each take.</summary>
    const float WaitingTime = 0.2f, AnimationTime = 0.4f;

    /// <summary>The number of puffs of light along the way.</summary>
    const int Trail = 8;

    readonly List<Volume> found = [];
    double strikeBy;

    /// <summary>Raised when the player starts aiming, with how far the camera zooms out.</summary>
    public static Signal<int> OnZoomOutCameraForTeleporter { get; } = new();

    public static Signal OnZoomInCameraForTeleport { get; } = new();

    /// <inheritdoc cref="ActiveSkillRangeAttack.OnRangeAttackAborted"/>
    public static Signal<int, bool, bool> OnHeroTeleportAborted { get; } = new();

    /// <summary>Raised with the id of an army that vanishes (false) or reappears (true).</summary>
    public static Signal<int, bool> OnHeroTeleport { get; } = new();

    /// <summary>Whether the army is leaping.</summary>
    public bool IsLeaping => Landing != null;

    /// <summary>Where the army is going to reappear; null if it isn't leaping.</summary>
    public Vector3? Landing { get; private set; }

    /// <summary>Where the army may attack after its leap. This is allowed once, and only for a short time.</summary>
    public Vector3? StrikePoint { get => Multiplayer.SaidAt < strikeBy ? field : null; set; }

    /// <summary>Whether the army can reappear at this point: there must be no swarm and no obstacle.</summary>
    public override bool MayStrike(Vector3 point)
    {
        found.Clear();
        Volumes.CollectAround(point, 0, Layers.Mask(BattleLayers.WholeSwarm), found);
        return found.Count == 0 && EnvironmentController.Instance?.HasRoom(point, radius: 0) != false;
    }

    public static void Receive(ArmySkills skills)
    {
        skills.Receive<ActiveHeroSkillTeleport, bool>(AimCall, (leap, isAiming) => leap.Aim(isAiming), isUse: false);
        skills.Receive<ActiveHeroSkillTeleport, Vector2>("RequestOnTeleport", (leap, point) => leap.Leap(Helpers.Vector2ToVector3(point)));
    }

    protected override void Strike(Vector3 point) => Call("RequestOnTeleport", Helpers.Vector3ToVector2(point));

    /// <summary>Starts the leap. Called on every peer.</summary>
    void Leap(Vector3 point)
    {
        BeginStrike();
        var target = EnvironmentController.Instance?.KeepInField(point) ?? point;
        (Landing, StrikePoint) = (target, Card.Damage > 0 ? target : null);
        strikeBy = Multiplayer.SaidAt + WaitingTime + 2 * AnimationTime + Multiplayer.Tolerance;
        Run(LeapTo(target));
    }

    IEnumerator<Wait> LeapTo(Vector3 point)
    {
        var from = Army.GetGroupCenter();
        foreach (var swarm in Army.GetSwarms())
        {
            swarm.TeleportToPoint(point, AnimationTime, WaitingTime);
            FXPool.Instance?.Play(FXPool.PoolType.TeleporterStartFx, swarm.GetSwarmPosition());
        }
        Army.SetCurrentTargetPosition(point);
        yield return Wait.Seconds(WaitingTime);
        OnHeroTeleport.Raise(Army.GetGroupID(), false);
        var start = Time.Now;
        for (var part = 1; part <= Trail; part++)
        {
            // A slow frame shows several puffs at once. Otherwise the army would strike too late, and be refused.
            while (Time.Now < start + part * AnimationTime / Trail)
                yield return Wait.Frame;
            ShowWay(from, point, (part - 0.5f) / Trail);
        }
        OnHeroTeleport.Raise(Army.GetGroupID(), true);
        FXPool.Instance?.Play(FXPool.PoolType.TeleporterEndFx, point);
        yield return Wait.Seconds(AnimationTime);
        Landing = null;
        if (Card.Damage > 0 && Army.IsOwner() && Army.IsAlive())
            UnitCreator.Instance?.CreateTeleporterAttackTargetZone(
                point, Card.Damage, Balancing.Instance.HeroTeleporterAttackRadius, Delay, Army.GetGroupID());
    }

    /// <summary>Shows a puff of light on the arc between the two points.</summary>
    static void ShowWay(Vector3 from, Vector3 to, float share)
    {
        var height = Vector3.Distance(from, to) * share * (1 - share) * Vector3.UnitY;
        FXPool.Instance?.Play(FXPool.PoolType.TeleporterStartFx, Vector3.Lerp(from, to, share) + height, scale: 0.4f);
    }

    protected override void Zoom(bool isAiming)
    {
        if (isAiming)
            OnZoomOutCameraForTeleporter.Raise((int)Card.Optional);
        else
            OnZoomInCameraForTeleport.Raise();
    }

    protected override void Tell(bool isAiming)
    {
        if (!isAiming)
            OnHeroTeleportAborted.Raise(Army.GetGroupID(), Army.IsOwner(), Army.IsPlayerGroup());
    }
}

namespace Skirmora;

/// <summary>Turns taps on the battlefield into orders for the player's army.</summary>
public sealed class InputController : Component, IFrame
{
    /// <summary>For this many seconds after a tap, further taps are ignored.</summary>
    const float TapDelay = 0.2f;

    static readonly uint Tapped = Layers.Mask(BattleLayers.WholeSwarm, BattleLayers.ConquerArea);

    readonly List<Volume> found = [];
    readonly TapMarker tapEffectFX = new("ground/way", 1.3f);
    readonly TapMarker tapCenterEffectFX = new("ground/goal", 1.1f);
    readonly AimMarker aimMarker = new();
    bool isDelayActive;
    bool isTapAllowed;
    double actionFreezeCoolDownTime;

    /// <summary>Raised each time <see cref="ActionFreezeCoolDownIsActive"/> is set, with the new value.</summary>
    public static Signal<bool> OnActionFreeze { get; } = new();

    public static InputController? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether the army is ignoring orders, as it does for a moment after some actions.</summary>
    public bool ActionFreezeCoolDownIsActive
    {
        get;
        set
        {
            field = value;
            if (value)
                actionFreezeCoolDownTime = Time.Now;
            OnActionFreeze.Raise(value);
        }
    }

    /// <summary>Whether something other than the player, such as the tutorial, controls the army. Taps are then ignored.</summary>
    public bool IsArmyLed { get; set; }

    protected override void Created()
    {
        Instance = this;
        Object.Children.Add(tapEffectFX);
        Object.Children.Add(tapCenterEffectFX);
        Object.Children.Add(aimMarker);
    }

    protected override void Activated()
    {
        Hear(LeaderboardController.OnRoundFinished, HandleOnRoundFinished);
        Hear(GUIController.OnGamePanelOpenClose, HandleOnGamePanelOpenClose);
        Hear(LogoAnimationCanvas.OnMatchCountdownStarted, HandleOnMatchCountdownStarted);
        Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);
    }

    void HandleOnRoundFinished(RoomPlayer playerWhoWon) => AllowInput(false);

    void HandleOnGamePanelOpenClose(bool isAnyGamePanelOpen) => AllowInput(!isAnyGamePanelOpen);

    void HandleOnMatchCountdownStarted() => AllowInput(false);

    void HandleOnMatchCountdownEnded(bool afterRespawn)
    {
        ActionFreezeCoolDownIsActive = false;
        DelayNextTap();
        AllowInput(true);
    }

    /// <summary>Sets whether taps reach the army.</summary>
    public void AllowInput(bool allowInput) => isTapAllowed = allowInput;

    void IFrame.Frame()
    {
        aimMarker.Follow(SwarmGroupController.Instance);
        if (!isTapAllowed || IsArmyLed || UIFeedbackController.Instance?.IsAnyFeedbackScreenOpen == true || IsFrozen())
            return;
        if (Input.Pointer is { WentUp: true, IsTaken: false } pointer && !isDelayActive && CharacterDialog.Instance?.IsDialogOpen != true
            && Camera.Main?.ToGround(pointer.Position) is { } point)
            Tap(point, BattleSign.FindGoal(pointer.Position));
    }

    /// <summary>
    /// Whether the army is ignoring orders. Once the time for that is up, this still returns true one last time, and lets the army obey again.
    /// </summary>
    bool IsFrozen()
    {
        if (!ActionFreezeCoolDownIsActive)
            return false;
        if (Time.Now - actionFreezeCoolDownTime > Balancing.Instance.GlobalActionFreezeCoolDown)
            ActionFreezeCoolDownIsActive = false;
        return true;
    }

    /// <param name="point">The ground under the pointer, at which the army aims.</param>
    /// <param name="sign">What the tapped sign stands for. The army marches there; without a sign, it marches to the point.</param>
    void Tap(Vector3 point, (Vector3 Place, bool IsPrize)? sign)
    {
        var goal = sign?.Place ?? point;
        isDelayActive = true;
        After(TapDelay, DelayNextTap);
        DeleteEffects();
        // Don't show a marker if the army can't take orders now, for example while it is waiting for its goat.
        if (SwarmGroupController.Instance is not { IsBusy: false } army || !army.IsAlive())
            return;
        if (army.GetCurrentSwarmState() == SwarmController.SwarmState.RangeAttack)
        {
            if (!army.UseActiveSkill(ActiveSkillType.RangeAttack, point))
                army.StopAiming();
        }
        else if (army.HeroSkill is AimedSkill { IsAiming: true } hero)
            Aim(army, hero, point);
        else if (IsGatherPoint(goal, sign is { IsPrize: true }))
        {
            army.MoveToSwarmCenter(goal);
            tapCenterEffectFX.Show(goal);
        }
        else
        {
            army.MoveToPoint(goal);
            tapEffectFX.Show(goal, (goal - army.GroupCenter).Direction());
        }
    }

    void Aim(SwarmGroupController army, AimedSkill skill, Vector3 point)
    {
        var target = EnvironmentController.Instance?.KeepInField(point) ?? point;
        if (!skill.MayStrike(target))
            GuiGame.Instance?.ShowPlayerFeedbackText(Texts.Get("Hero.NoRoom"));
        else if (!army.UseHeroSkill(target))
            army.StopAiming();
    }

    void DelayNextTap()
    {
        Cancel(DelayNextTap);
        isDelayActive = false;
    }

    /// <summary>
    /// Whether a tap on this point makes the army gather there: on one of the player's own swarms, or on something to conquer where no enemy
    /// stands. Any other tap only sets the direction.
    /// </summary>
    /// <param name="isPrize">Whether the player tapped the sign of a prize. The army waits there, even if the prize has yet to return.</param>
    bool IsGatherPoint(Vector3 point, bool isPrize)
    {
        found.Clear();
        Volumes.CollectAround(point, 0, Tapped, found);
        var swarms = found.Select(volume => volume.Object.Get<WholeSwarmCollider>()?.CurrentSwarmController).OfType<SwarmController>().ToArray();
        return swarms.Length > 0 ? swarms.Any(swarm => swarm.IsOwnPlayerSwarm) : isPrize || found.Count > 0;
    }

    /// <summary>Hides the markers of the last order.</summary>
    public void DeleteEffects()
    {
        tapEffectFX.IsActiveSelf = false;
        tapCenterEffectFX.IsActiveSelf = false;
    }
}

namespace Skirmora.ActiveSkills;

/// <summary>
/// A skill that a card gives an army in battle. Every peer has a copy for each army. The skill is used on the peer that runs the army, which
/// then tells the others.
/// </summary>
public abstract class ActiveSkill(ActiveSkillData card) : Component, IStep
{
    /// <summary>When the skill can be used again, in <see cref="Time.Real"/>.</summary>
    double readyAt = double.NegativeInfinity;

    /// <summary>Raised for a skill of the local player's army, with its type, its new state and its cool-down in seconds.</summary>
    public static Signal<ActiveSkillType, ActiveSkillState, float> OnSkillStateChanged { get; } = new();

    /// <summary>Raised when an army that this peer runs has used a skill, with the army's id and the skill.</summary>
    public static Signal<int, ActiveSkillType> OnSkillUsed { get; } = new();

    public ActiveSkillType Type => card.SkillType;

    protected ActiveSkillData Card => card;
    protected SwarmGroupController Army { get; private set; } = null!;

    public ActiveSkillState SkillState
    {
        get;
        protected set
        {
            if (value == field)
                return;
            field = value;
            if (Army.IsMine())
                OnSkillStateChanged.Raise(Type, value, GetCoolDown());
        }
    }

    public ActiveSkillData GetActiveSkillData() => card;

    /// <summary>Minimum seconds between two uses by this army.</summary>
    public float GetCoolDown() => BaseCoolDown * Army.SwarmUpgrades.CoolDown;

    protected virtual float BaseCoolDown => card.CoolDown;

    /// <summary>The remaining part of the cool-down, from 1 down to 0.</summary>
    public float CoolDownLeft => SkillState == ActiveSkillState.CoolDown ? (float)Math.Max(0, readyAt - Time.Real) / Math.Max(1, GetCoolDown()) : 0;

    /// <summary>Whether the current message was sent before the skill was ready. Small differences between clocks are allowed.</summary>
    bool IsCooling => Multiplayer.SaidAt < readyAt - Multiplayer.Tolerance;

    /// <summary>Whether the current message was sent before the skill was ready. Peers then ignore it. Always false for a bot's army.</summary>
    public bool IsTooEarly => Army.IsPlayerGroup() && IsCooling;

    protected override void Created() => Army = Object.Get<SwarmGroupController>()!;

    protected override void Activated() => Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);

    /// <summary>Makes the skill ready when the local player has respawned.</summary>
    void HandleOnMatchCountdownEnded(bool afterRespawn)
    {
        if (afterRespawn && Army.IsMine())
            StopCoolDown();
    }

    /// <summary>Called when the army gets the skill.</summary>
    public virtual void Begin()
    {
    }

    /// <summary>Called when the army loses the skill.</summary>
    public virtual void End()
    {
    }

    public virtual bool CanUseSkill() => SkillState == ActiveSkillState.CanUse && Army.IsAlive() && !Army.IsGoldenGoat && !Army.IsBusy;

    /// <summary>Uses the skill. Returns false if it can't be used now.</summary>
    /// <param name="target">Where to aim the skill. If null, a skill that needs aiming starts or stops aiming instead.</param>
    public bool UseSkill(Vector3? target = null)
    {
        if (!CanUseSkill())
            return false;
        Use(target);
        // If the skill can still be used, the army has only started or stopped aiming.
        if (!CanUseSkill())
            OnSkillUsed.Raise(Army.GetGroupID(), Type);
        return true;
    }

    /// <summary>
    /// Carries out the skill, usually through <see cref="Call"/>. Every use must lead to <see cref="StartCoolDown"/> and, unless the skill is a hero's,
    /// to <see cref="ReduceSkillHealth"/>. Otherwise it costs nothing, and can be repeated at once.
    /// </summary>
    protected abstract void Use(Vector3? target);

    /// <summary>Makes a remote call on all peers. <see cref="SkillKind.Receive"/> declares what it does.</summary>
    protected void Call(string name, params ReadOnlySpan<Value> values) => Object.Get<NetworkView>()!.Shared.Call(name, To.All, values);

    /// <summary>
    /// Reduces the card's health, if it is the local player's card. Must come last, because the card may break, and the skill is then removed.
    /// </summary>
    protected void ReduceSkillHealth()
    {
        if (Army.IsMine())
            SkillCardController.Instance?.ReduceSkillHealth(card.Id);
    }

    /// <summary>Starts the cool-down when the skill is used. If it is a hero's, his face appears.</summary>
    protected void StartCoolDown()
    {
        if (Army.HeroSkill == this && !IsCooling)
            HeroEffects.ShowHero(Army);
        CoolDown();
    }

    /// <summary>Starts the cool-down without showing the hero, counted from when the current message was sent.</summary>
    public void CoolDown()
    {
        readyAt = Multiplayer.SaidAt + GetCoolDown();
        SkillState = ActiveSkillState.CoolDown;
    }

    /// <summary>Like <see cref="StartCoolDown"/>, unless the cool-down is already running.</summary>
    public void NoteUse()
    {
        if (!IsCooling)
            StartCoolDown();
    }

    /// <summary>Takes over the cool-down of a removed skill of the same type.</summary>
    public void Follow(ActiveSkill last) => (readyAt, SkillState) = (last.readyAt, last.SkillState);

    public void StopCoolDown() => (readyAt, SkillState) = (double.NegativeInfinity, ActiveSkillState.CanUse);

    void IStep.Step()
    {
        if (SkillState == ActiveSkillState.CoolDown && Time.Real >= readyAt)
            SkillState = ActiveSkillState.CanUse;
    }
}

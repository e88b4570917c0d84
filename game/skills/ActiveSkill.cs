namespace Skirmora.ActiveSkills;

/// <summary>
/// What an army can do in battle thanks to a card. Every peer has a copy for each army; only the copy on the peer that runs the army is ever asked to
/// use the skill, and tells the others.
/// </summary>
public abstract class ActiveSkill(ActiveSkillData card) : Component, IStep
{
    /// <summary>When the skill can be used again, in <see cref="Time.Real"/>.</summary>
    double readyAt = double.NegativeInfinity;

    /// <summary>Raised for a skill of the local player's army, with its type, its new state and its cool-down in seconds.</summary>
    public static Signal<ActiveSkillType, ActiveSkillState, float> OnSkillStateChanged { get; } = new();

    /// <summary>Raised when an army that this peer runs has used a skill.</summary>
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

    /// <summary>Seconds between two uses by this army.</summary>
    public float GetCoolDown() => BaseCoolDown * Army.SwarmUpgrades.CoolDown;

    protected virtual float BaseCoolDown => card.CoolDown;

    /// <summary>The share of the cool-down that is still to come.</summary>
    public float CoolDownLeft => SkillState == ActiveSkillState.CoolDown ? (float)Math.Max(0, readyAt - Time.Real) / Math.Max(1, GetCoolDown()) : 0;

    /// <summary>Whether another use would come too soon after the last one, however late this peer hears of it.</summary>
    bool IsCooling => Multiplayer.SaidAt < readyAt - Multiplayer.Tolerance;

    /// <summary>On a peer that doesn't run the army: whether it is impossible that the skill is ready again.</summary>
    public bool IsTooEarly => Army.IsPlayerGroup() && IsCooling;

    protected override void Created() => Army = Object.Get<SwarmGroupController>()!;

    protected override void Activated() => Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);

    /// <summary>The player at this machine is back in battle.</summary>
    void HandleOnMatchCountdownEnded(bool afterRespawn)
    {
        if (afterRespawn && Army.IsMine())
            StopCoolDown();
    }

    /// <summary>The army has the skill from now on.</summary>
    public virtual void Begin()
    {
    }

    /// <summary>The army loses the skill.</summary>
    public virtual void End()
    {
    }

    public virtual bool CanUseSkill() => SkillState == ActiveSkillState.CanUse && Army.IsAlive() && !Army.IsGoldenGoat && !Army.IsBusy;

    /// <summary>Uses the skill if that can be done now.</summary>
    /// <param name="target">For an aimed skill. Without a target, the army starts or stops aiming.</param>
    public bool UseSkill(Vector3? target = null)
    {
        if (!CanUseSkill())
            return false;
        Use(target);
        // An army that has only aimed can still use it.
        if (!CanUseSkill())
            OnSkillUsed.Raise(Army.GetGroupID(), Type);
        return true;
    }

    /// <summary>
    /// Tells everybody with <see cref="Call"/>. Whatever every peer does then must end with <see cref="StartCoolDown"/> and
    /// <see cref="ReduceSkillHealth"/>: without them a use costs nothing, and can be repeated at once.
    /// </summary>
    protected abstract void Use(Vector3? target);

    /// <summary>Tells all peers of a use. <see cref="SkillKind.Receive"/> declares what they do.</summary>
    protected void Call(string name, params ReadOnlySpan<Value> values) => Object.Get<NetworkView>()!.Shared.Call(name, To.All, values);

    /// <summary>Only the player's own card wears out. Called last, because it may take the skill away.</summary>
    protected void ReduceSkillHealth()
    {
        if (Army.IsMine())
            SkillCardController.Instance?.ReduceSkillHealth(card.Id);
    }

    protected void StartCoolDown()
    {
        if (Army.HeroSkill == this && !IsCooling)
            HeroEffects.ShowHero(Army);
        CoolDown();
    }

    /// <summary>Makes the army wait until it can use the skill again, counted from when the use was sent.</summary>
    public void CoolDown()
    {
        readyAt = Multiplayer.SaidAt + GetCoolDown();
        SkillState = ActiveSkillState.CoolDown;
    }

    /// <summary>Notes a use that everybody has seen: there can't be another until the skill has cooled down.</summary>
    public void NoteUse()
    {
        if (!IsCooling)
            StartCoolDown();
    }

    /// <summary>Replaces another card of its type, and is ready no sooner than that one would have been.</summary>
    public void Follow(ActiveSkill last) => (readyAt, SkillState) = (last.readyAt, last.SkillState);

    public void StopCoolDown() => (readyAt, SkillState) = (double.NegativeInfinity, ActiveSkillState.CanUse);

    void IStep.Step()
    {
        if (SkillState == ActiveSkillState.CoolDown && Time.Real >= readyAt)
            SkillState = ActiveSkillState.CanUse;
    }
}

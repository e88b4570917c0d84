namespace Skirmora.ActiveSkills;

/// <summary>
/// What a card lets an army do in battle. Every peer holds a copy for each army; only that of the peer that runs the army is ever asked to
/// use it, and tells the others.
/// </summary>
public abstract class ActiveSkill(ActiveSkillData card) : Component, IStep
{
    /// <summary>By <see cref="Time.Real"/>.</summary>
    double readyAt = double.NegativeInfinity;

    /// <summary>A skill of the local player's army: its kind, its new state and its cool-down in seconds.</summary>
    public static Signal<ActiveSkillType, ActiveSkillState, float> OnSkillStateChanged { get; } = new();

    /// <summary>An army that this peer runs has used a skill.</summary>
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

    /// <summary>Seconds between two uses of this army.</summary>
    public float GetCoolDown() => BaseCoolDown * Army.SwarmUpgrades.CoolDown;

    protected virtual float BaseCoolDown => card.CoolDown;

    /// <summary>The share of the cool-down that is still to come.</summary>
    public float CoolDownLeft => SkillState == ActiveSkillState.CoolDown ? (float)Math.Max(0, readyAt - Time.Real) / Math.Max(1, GetCoolDown()) : 0;

    /// <summary>So soon after a use there can't be another one, whoever runs the army and however late it is heard of.</summary>
    bool IsCooling => Multiplayer.SaidAt < readyAt - Multiplayer.Tolerance;

    /// <summary>On a peer that doesn't run the army: nobody could use the skill already.</summary>
    public bool IsTooEarly => Army.IsPlayerGroup() && IsCooling;

    protected override void Created() => Army = Object.Get<SwarmGroupController>()!;

    protected override void Activated() => Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);

    /// <summary>The player at this machine is back.</summary>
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
    /// <param name="target">For a skill that is aimed; without one it begins to aim, or ends it.</param>
    public bool UseSkill(Vector3? target = null)
    {
        if (!CanUseSkill())
            return false;
        Use(target);
        // Who has only aimed can still use it.
        if (!CanUseSkill())
            OnSkillUsed.Raise(Army.GetGroupID(), Type);
        return true;
    }

    /// <summary>
    /// Tells everybody with <see cref="Call"/>. What they do then, on every peer, ends with <see cref="StartCoolDown"/> and
    /// <see cref="ReduceSkillHealth"/>: without them a use costs nothing, and can be had again at once.
    /// </summary>
    protected abstract void Use(Vector3? target);

    /// <summary>Tells all peers of a use. <see cref="SkillKind.Receive"/> declares what they do.</summary>
    protected void Call(string name, params ReadOnlySpan<Value> values) => Object.Get<NetworkView>()!.Shared.Call(name, To.All, values);

    /// <summary>Only the player's own card wears. Called last, as it may take the skill away.</summary>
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

    /// <summary>The army has to wait until it can use the skill again, from when that was said.</summary>
    public void CoolDown()
    {
        readyAt = Multiplayer.SaidAt + GetCoolDown();
        SkillState = ActiveSkillState.CoolDown;
    }

    /// <summary>Everybody has seen a use: until the skill has cooled down there is no other.</summary>
    public void NoteUse()
    {
        if (!IsCooling)
            StartCoolDown();
    }

    /// <summary>Takes the place of another card of its kind, and is ready no sooner than that one would be.</summary>
    public void Follow(ActiveSkill last) => (readyAt, SkillState) = (last.readyAt, last.SkillState);

    public void StopCoolDown() => (readyAt, SkillState) = (double.NegativeInfinity, ActiveSkillState.CanUse);

    void IStep.Step()
    {
        if (SkillState == ActiveSkillState.CoolDown && Time.Real >= readyAt)
            SkillState = ActiveSkillState.CanUse;
    }
}

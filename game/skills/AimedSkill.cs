namespace Skirmora.ActiveSkills;

/// <summary>A skill that strikes a place. Its player aims first, until a tap says where to or another press ends it.</summary>
/// <param name="aiming">What the army does meanwhile.</param>
/// <param name="aimCall">Tells all peers that it begins, or ends.</param>
public abstract class AimedSkill(ActiveSkillData card, SwarmState aiming, string aimCall) : ActiveSkill(card)
{
    /// <summary>Seconds between two strikes, at least.</summary>
    const float Pause = 1;

    double nextStrike;

    public bool IsAiming => Army.Aiming == aiming;

    public override void End() => Aim(false);

    protected override void Use(Vector3? target)
    {
        if (target is { } point)
            Strike(point);
        else
            SendAim(!IsAiming);
    }

    /// <summary>Nothing there is in the way.</summary>
    public virtual bool MayStrike(Vector3 point) => true;

    public void SendAim(bool isAiming) => Call(aimCall, isAiming);

    protected abstract void Strike(Vector3 point);

    /// <summary>Begins to aim, or ends it. Called on every peer.</summary>
    public void Aim(bool isAiming)
    {
        if (isAiming == IsAiming || isAiming && !(Army.IsAlive() && Army.GetCurrentSwarmState() == SwarmState.Normal))
            return;
        SetAiming(isAiming);
        Tell(isAiming);
    }

    /// <summary>False for one that can't be true: who told of thousands would fill the screens of others with arrows.</summary>
    protected bool IsAnotherStrike()
    {
        if (Multiplayer.SaidAt < nextStrike)
            return false;
        nextStrike = Multiplayer.SaidAt + Pause;
        return true;
    }

    /// <summary>The strike is on its way: the army no longer aims. Called on every peer.</summary>
    protected void BeginStrike()
    {
        if (IsAiming)
            SetAiming(false);
        // Who has heard of the blow itself has counted from there.
        NoteUse();
    }

    void SetAiming(bool isAiming)
    {
        Army.Aiming = isAiming ? aiming : SwarmState.Normal;
        if (Army.IsMine())
            Zoom(isAiming);
    }

    /// <summary>The player at this machine aims, and sees more of the field.</summary>
    protected abstract void Zoom(bool isAiming);

    /// <summary>Tells whoever wants to know it that an army aims, or has ended that without striking.</summary>
    protected abstract void Tell(bool isAiming);
}

namespace Skirmora.ActiveSkills;

/// <summary>A skill that strikes a place. The player aims first, until a tap chooses the target or another press cancels it.</summary>
/// <param name="aiming">The army's state while aiming.</param>
/// <param name="aimCall">The remote call that tells all peers that aiming begins or ends.</param>
public abstract class AimedSkill(ActiveSkillData card, SwarmState aiming, string aimCall) : ActiveSkill(card)
{
    /// <summary>The least number of seconds between two strikes.</summary>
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

    /// <summary>Whether nothing is in the way there.</summary>
    public virtual bool MayStrike(Vector3 point) => true;

    public void SendAim(bool isAiming) => Call(aimCall, isAiming);

    protected abstract void Strike(Vector3 point);

    /// <summary>Starts or stops aiming. Called on every peer.</summary>
    public void Aim(bool isAiming)
    {
        if (isAiming == IsAiming || isAiming && !(Army.IsAlive() && Army.GetCurrentSwarmState() == SwarmState.Normal))
            return;
        SetAiming(isAiming);
        Tell(isAiming);
    }

    /// <summary>False for a strike that can't be real: otherwise a cheat could fill everybody's screen with arrows.</summary>
    protected bool IsAnotherStrike()
    {
        if (Multiplayer.SaidAt < nextStrike)
            return false;
        nextStrike = Multiplayer.SaidAt + Pause;
        return true;
    }

    /// <summary>The strike has been launched, and the army no longer aims. Called on every peer.</summary>
    protected void BeginStrike()
    {
        if (IsAiming)
            SetAiming(false);
        // A peer that has already heard of the blow itself has counted from then.
        NoteUse();
    }

    void SetAiming(bool isAiming)
    {
        Army.Aiming = isAiming ? aiming : SwarmState.Normal;
        if (Army.IsMine())
            Zoom(isAiming);
    }

    /// <summary>Shows the player at this machine more of the field while aiming.</summary>
    protected abstract void Zoom(bool isAiming);

    /// <summary>Raises the signals for an army that starts aiming, or stops without striking.</summary>
    protected abstract void Tell(bool isAiming);
}

namespace Skirmora.ActiveSkills;

/// <summary>A skill with a target. The player aims first, until a tap chooses the target or a second press of the button cancels the skill.</summary>
/// <param name="aiming">The army's state while aiming.</param>
/// <param name="aimCall">The name of the remote call that starts and stops aiming.</param>
public abstract class AimedSkill(ActiveSkillData card, SwarmState aiming, string aimCall) : ActiveSkill(card)
{
    /// <summary>Minimum seconds between two strikes.</summary>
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

    /// <summary>Whether this point can be the target.</summary>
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

    /// <summary>Whether enough time has passed for another strike. Otherwise a cheater could fill everybody's screen with arrows.</summary>
    protected bool IsAnotherStrike()
    {
        if (Multiplayer.SaidAt < nextStrike)
            return false;
        nextStrike = Multiplayer.SaidAt + Pause;
        return true;
    }

    /// <summary>Stops aiming and starts the cool-down after a strike. Called on every peer.</summary>
    protected void BeginStrike()
    {
        if (IsAiming)
            SetAiming(false);
        // The cool-down may already be running, because the message about the attack itself can arrive first.
        NoteUse();
    }

    void SetAiming(bool isAiming)
    {
        Army.Aiming = isAiming ? aiming : SwarmState.Normal;
        if (Army.IsMine())
            Zoom(isAiming);
    }

    /// <summary>Zooms out for the local player while aiming, and in again afterwards.</summary>
    protected abstract void Zoom(bool isAiming);

    /// <summary>Raises the signals for an army that starts aiming, or stops without striking.</summary>
    protected abstract void Tell(bool isAiming);
}

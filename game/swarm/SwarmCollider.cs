namespace Skirmora.SwarmLogic;

/// <summary>One half of a swarm's fighting disc: the front attacks, the rear can only defend.</summary>
public sealed class SwarmCollider(SwarmCollider.ColliderType type) : SwarmVolume, IContactBegin, IContactEnd
{
    public enum ColliderType
    {
        Attacking = 1,
        Defending = 2,
    }

    static readonly Vector3 SmallScale = new(0.01f);

    public ColliderType CurrentColliderType => type;

    Action Reset => field ??= ResetColliderTransformScale;

    protected override void Created()
    {
        base.Created();
        HearWhenOn(SwarmController.OnInvincibleSwarm, HandleOnInvincibleSwarm);
    }

    protected override void Activated()
    {
        Cancel(Reset);
        ResetColliderTransformScale();
    }

    void IContactBegin.ContactBegin(Volume other)
    {
        if (other.Object is { IsActive: true } && other.Object.Get<SwarmCollider>() is { } collider)
            SwarmsController.Instance?.StartSwarmCollision(this, collider);
    }

    void IContactEnd.ContactEnd(Volume other)
    {
        if (other.Object.Get<SwarmCollider>() is { } collider)
            SwarmsController.Instance?.StopSwarmCollision(this, collider);
    }

    /// <summary>
    /// A swarm that is no longer invincible has to meet the enemies that it is already touching again, so for a moment the volume is too small to
    /// touch anybody.
    /// </summary>
    void HandleOnInvincibleSwarm(SwarmController swarmController, bool isInvicible)
    {
        if (swarmController != CurrentSwarmController || isInvicible)
            return;
        Object.LocalScale = SmallScale;
        Cancel(Reset);
        After(0.2f, Reset);
    }

    void ResetColliderTransformScale() => Object.LocalScale = Vector3.One;
}

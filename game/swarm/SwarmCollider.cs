namespace Skirmora.SwarmLogic;

/// <summary>One half of the disc with which a swarm fights. The front attacks; the rear can only defend.</summary>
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
    /// When a swarm is no longer invincible, it must fight the enemies that it is already touching. The volume shrinks for a moment, so that
    /// these contacts are detected again.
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

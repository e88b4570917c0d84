namespace Skirmora.SwarmLogic;

/// <summary>The bomb itself, which explodes when a swarm touches it.</summary>
public sealed class BombTrigger(BombImpactZone bomb) : Component, IContactBegin
{
    public BombImpactZone Bomb => bomb;

    void IContactBegin.ContactBegin(Volume other)
    {
        if (other.Object.Get<WholeSwarmCollider>() != null)
            bomb.TriggerBomb(0);
    }
}

namespace Skirmora.Pickups;

/// <summary>A thing on the map that a swarm takes by touching it. The master decides who was first and tells everybody.</summary>
[Unused]
public abstract class PickupBase : Component, IContactBegin
{
    SharedObject shared = null!;

    /// <summary>The swarm that has taken it; null while it is there.</summary>
    int? taker;

    protected abstract bool CanBePickedUpBy(SwarmController swarm);

    /// <summary>Gives the swarm what it has found.</summary>
    protected abstract void OnPickup(SwarmController swarm);

    protected override void Created()
    {
        shared = Object.Get<NetworkView>()!.Shared;
        _ = new MastersWord(this, shared, "Pickup", SendTaker);
        shared.Receive<int>("OnPickup", From.Master, viewId =>
        {
            if (taker != null || SwarmsController.Instance?.GetSwarmControllerOfSwarmId(viewId) is not { } swarm || !CanBePickedUpBy(swarm))
                return;
            taker = viewId;
            OnPickup(swarm);
        });
    }

    void SendTaker()
    {
        if (taker is { } swarm)
            shared.Call("OnPickup", To.Others, swarm);
    }

    void IContactBegin.ContactBegin(Volume other)
    {
        if (Multiplayer.Client.Room.IsMaster && other.Object.Get<SwarmCollider>() is { CurrentSwarmController: var swarm } && CanBePickedUpBy(swarm))
            shared.Call("OnPickup", To.All, swarm.GetSwarmId());
    }
}

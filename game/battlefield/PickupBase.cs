namespace Skirmora.Pickups;

/// <summary>A thing on the map that a swarm takes by touching it. The master decides who was first and tells everybody.</summary>
[Unused]
public abstract class PickupBase : Component, IContactBegin
{
    SharedObject shared = null!;

    protected abstract bool CanBePickedUpBy(SwarmController swarm);

    /// <summary>Gives the swarm what it has found.</summary>
    protected abstract void OnPickup(SwarmController swarm);

    protected override void Created()
    {
        shared = Object.Get<NetworkView>()!.Shared;
        shared.Receive<int>("OnPickup", From.Master, viewId =>
        {
            if (SwarmsController.Instance?.GetSwarmControllerOfSwarmId(viewId) is { } swarm && CanBePickedUpBy(swarm))
                OnPickup(swarm);
        });
    }

    void IContactBegin.ContactBegin(Volume other)
    {
        if (Multiplayer.Client.Room.IsMaster && other.Object.Get<SwarmCollider>() is { CurrentSwarmController: var swarm } && CanBePickedUpBy(swarm))
            shared.Call("OnPickup", To.AllAndLater, swarm.GetSwarmId());
    }
}

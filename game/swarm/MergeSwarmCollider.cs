namespace Skirmora.SwarmLogic;

/// <summary>Merges two swarms of an army when their centres meet.</summary>
public sealed class MergeSwarmCollider : SwarmVolume, IContactStay
{
    void IContactStay.ContactStay(Volume other)
    {
        if (other.Object is { IsActive: true } && other.Object.Get<MergeSwarmCollider>() is { } collider)
            SwarmsController.Instance?.FinishMerge(CurrentSwarmController, collider.CurrentSwarmController);
    }
}

namespace Skirmora.Environments;

/// <summary>A tree under which swarms can hide. It rustles when a swarm comes or goes, and turns transparent to show the player's own soldiers.</summary>
public sealed class HideSwarmInTree(Foliage leaves, SeeThrough crown) : Component, IContactBegin, IContactEnd
{
    void IContactBegin.ContactBegin(Volume other)
    {
        if (other.Object.Get<WholeSwarmCollider>() is { } collider)
            collider.CurrentSwarmController.AddHideInThisTree(Object.Id, this);
    }

    void IContactEnd.ContactEnd(Volume other)
    {
        if (other.Object.Get<WholeSwarmCollider>() is { } collider)
            collider.CurrentSwarmController.RemoveHideInThisTree(Object.Id, this);
    }

    /// <summary>Called when a swarm comes under the tree.</summary>
    /// <param name="fadeOutTree">Whether the swarm is the player's own.</param>
    public void HideTree(bool fadeOutTree)
    {
        leaves.Rustle();
        if (fadeOutTree)
            crown.OwnSwarmsBelow++;
    }

    /// <summary>Called when a swarm leaves the tree.</summary>
    /// <param name="fadeOutTree">Whether the swarm is the player's own.</param>
    public void ShowTree(bool fadeOutTree)
    {
        leaves.Rustle();
        if (fadeOutTree)
            crown.OwnSwarmsBelow--;
    }
}

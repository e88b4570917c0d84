namespace Skirmora.SwarmLogic;

/// <summary>Hides a swarm among trees. Larger swarms need more trees.</summary>
public sealed class SwarmCover(SwarmController swarm)
{
    /// <summary>Seconds until a swarm that has left the trees is visible again.</summary>
    const float UncoverDelay = 0.25f;

    /// <summary>The offset from a tree's trunk to the soldiers hidden behind its crown.</summary>
    static readonly Vector3 Behind = new(0, 0, 2);

    /// <summary>Only trees within this fraction of a swarm's radius hide it, because trees at the edge would leave most of it in the open.</summary>
    const float CoveredShare = 0.7f;

    /// <summary>The positions of the trees that the swarm touches, by tree id.</summary>
    readonly Dictionary<int, Vector3> trees = new(16);

    /// <summary>When trees last covered the swarm.</summary>
    double lastCovered;

    public bool IsHidden { get; private set; }

    /// <summary>How many trees the swarm touches.</summary>
    public int TreeCount => trees.Count;

    /// <summary>Whether this many trees hide a swarm of this strength.</summary>
    public static bool CanHide(int strength, int trees) =>
        strength <= Balancing.Instance.MaxSwarmStrengthToHideInForest && trees > MathF.Pow(strength, 1.25f);

    /// <summary>The circle in which trees hide a swarm.</summary>
    public static (Vector3 Center, float Radius) AreaOf(Vector3 center, float radius) => (center - Behind, radius * CoveredShare);

    public void WalkUnder(int treeId, HideSwarmInTree tree)
    {
        if (trees.TryAdd(treeId, tree.Object.Position))
            SwarmController.OnSwarmBecameHiddenByTrees.Raise(swarm.GetGroupId(), swarm.GetSwarmPosition());
        tree.HideTree(fadeOutTree: swarm.IsOwnPlayerSwarm);
    }

    public void Leave(int treeId, HideSwarmInTree tree)
    {
        trees.Remove(treeId);
        tree.ShowTree(fadeOutTree: swarm.IsOwnPlayerSwarm);
    }

    /// <summary>Hides the swarm if there are enough trees. Reveals it if there aren't, or if it meets an enemy.</summary>
    public void Look()
    {
        if (IsCovered())
        {
            lastCovered = Time.Now;
            if (IsHidden)
                return;
            IsHidden = true;
            Change();
        }
        else if (Time.Now >= lastCovered + UncoverDelay)
            ComeOut();
    }

    bool IsCovered()
    {
        if (swarm.StayAwayFromThisSwarms.Count > 0 || !CanHide(swarm.GetSwarmStrength(), trees.Count))
            return false;
        var (center, radius) = AreaOf(swarm.GetSwarmPosition(), swarm.GetRadius());
        var covering = 0;
        foreach (var place in trees.Values)
            if (Vector3.Distance(place, center) < radius)
                covering++;
        return CanHide(swarm.GetSwarmStrength(), covering);
    }

    /// <summary>Reveals a swarm that has been hit.</summary>
    public void Lose()
    {
        trees.Clear();
        ComeOut();
    }

    void ComeOut()
    {
        if (!IsHidden)
            return;
        IsHidden = false;
        SwarmController.OnSwarmExitHiddenByTrees.Raise(swarm.Owner?.Actor ?? 0, swarm.GetSwarmPosition());
        Change();
    }

    void Change()
    {
        swarm.Object.Layer = IsHidden ? BattleLayers.TransparentSwarm : BattleLayers.Swarm;
        swarm.Display.ShowCover();
        SwarmController.OnShowHideSwarm.Raise(swarm, IsHidden);
        swarm.ParentGroup?.CheckShowHideSwarmGroupHidden();
    }

    /// <summary>Called when the swarm enters the battlefield. Clears the list of trees and makes the swarm visible.</summary>
    public void Reset()
    {
        trees.Clear();
        var wasHidden = IsHidden;
        IsHidden = false;
        swarm.Object.Layer = BattleLayers.Swarm;
        swarm.Display.Unveil();
        if (wasHidden)
            SwarmController.OnShowHideSwarm.Raise(swarm, false);
    }
}

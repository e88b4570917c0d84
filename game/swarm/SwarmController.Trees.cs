namespace Skirmora.SwarmLogic;

// Hiding among trees: the larger the swarm, the more of them it takes.
public sealed partial class SwarmController
{
    const float FadeTime = 0.75f;

    /// <summary>Seconds after which a swarm that comes out of the trees is seen again.</summary>
    const float UncoverDelay = 0.25f;


    /// <summary>A crown covers those who stand behind the trunk, so many units up the map.</summary>
    static readonly Vector3 Behind = new(0, 0, 2);

    /// <summary>Trees cover a swarm that stand in this share of its radius. Those at its edge leave most of it in the open.</summary>
    const float CoveredShare = 0.7f;

    /// <summary>Where the trees stand that the swarm touches, by their numbers.</summary>
    readonly Dictionary<int, Vector3> hideInThisTrees = [];

    /// <summary>When trees last covered the swarm.</summary>
    double lastCovered;

    /// <summary>From 0, faded out, to 1.</summary>
    float currentAlpha = 1;
    Tween? fading;

    /// <summary>Bots don't notice the swarm, and other players see no label.</summary>
    public bool IsHiddenInTrees { get; private set; }

    /// <summary>Whether so many trees hide a swarm of that strength.</summary>
    public static bool CanHide(int strength, int trees) =>
        strength <= Balancing.Instance.MaxSwarmStrengthToHideInForest && trees > MathF.Pow(strength, 1.25f);

    /// <summary>The circle in which trees cover a swarm.</summary>
    public static (Vector3 Center, float Radius) CoverOf(Vector3 center, float radius) => (center - Behind, radius * CoveredShare);

    /// <summary>Called by a tree when the swarm walks under it.</summary>
    public void AddHideInThisTree(int treeId, HideSwarmInTree tree)
    {
        if (hideInThisTrees.TryAdd(treeId, tree.Object.Position))
            OnSwarmBecameHiddenByTrees.Raise(groupID, currentPosition);
        tree.HideTree(fadeOutTree: IsOwnPlayerSwarm);
    }

    /// <summary>Called by a tree when the swarm has left it.</summary>
    public void RemoveHideInThisTree(int treeId, HideSwarmInTree tree)
    {
        hideInThisTrees.Remove(treeId);
        tree.ShowTree(fadeOutTree: IsOwnPlayerSwarm);
    }

    /// <summary>Hides the swarm, or shows it when it has left the trees, has grown too large for them or meets an enemy.</summary>
    void LookForCover()
    {
        if (IsCovered())
        {
            lastCovered = Time.Now;
            if (IsHiddenInTrees)
                return;
            IsHiddenInTrees = true;
            ChangeCover();
        }
        else if (Time.Now >= lastCovered + UncoverDelay)
            ShowSwarmAfterHiddenInTrees();
    }

    bool IsCovered()
    {
        if (StayAwayFromThisSwarms.Count > 0 || !CanHide(strength, hideInThisTrees.Count))
            return false;
        var (center, radius) = CoverOf(currentPosition, GetRadius());
        var trees = 0;
        foreach (var place in hideInThisTrees.Values)
            if (Vector3.Distance(place, center) < radius)
                trees++;
        return CanHide(strength, trees);
    }

    void ShowSwarmAfterHiddenInTrees()
    {
        if (!IsHiddenInTrees)
            return;
        IsHiddenInTrees = false;
        OnSwarmExitHiddenByTrees.Raise(shared.Owner?.Actor ?? 0, currentPosition);
        ChangeCover();
    }

    void LeaveTrees()
    {
        hideInThisTrees.Clear();
        var wasHidden = IsHiddenInTrees;
        IsHiddenInTrees = false;
        Object.Layer = BattleLayers.Swarm;
        fading?.Stop();
        SetAlpha(1);
        if (wasHidden)
            OnShowHideSwarm.Raise(this, false);
    }

    void ChangeCover()
    {
        Object.Layer = IsHiddenInTrees ? BattleLayers.TransparentSwarm : BattleLayers.Swarm;
        if (IsVisible)
            Fade(currentAlpha).Named(IsHiddenInTrees ? "fadeOut" : FadeIn);
        OnShowHideSwarm.Raise(this, IsHiddenInTrees);
        ParentGroup?.CheckShowHideSwarmGroupHidden();
    }

    /// <summary>Lets the swarm be seen as well as the trees allow.</summary>
    Tween Fade(float from)
    {
        fading?.Stop();
        return fading = Object.Tween(from, IsHiddenInTrees ? 0 : 1, FadeTime, SetAlpha).Eased(Ease.OutQuint);
    }

    void SetAlpha(float alpha)
    {
        currentAlpha = alpha;
        for (var i = 0; i < boids.Count; i++)
            boids[i].SetAlpha(BoidAlpha);
        for (var i = 0; i < specialBoids.Count; i++)
            specialBoids[i].SetAlpha(BoidAlpha);
        hero?.SetAlpha(BoidAlpha);
        body.Bottom.SetSwarmAlpha(float.Lerp(0.2f, 1, alpha));
        body.Label.Alpha = IsOwnPlayerSwarm ? float.Lerp(0.75f, 1, alpha) : alpha;
    }

    /// <summary>The trees cover the soldiers well enough.</summary>
    internal float BoidAlpha => float.Lerp(0.8f, 1, currentAlpha);
}

using Skirmora.Environments;

namespace Skirmora.SwarmLogic;

// Hiding among trees: the larger the swarm, the more of them it takes.
public sealed partial class SwarmController
{
    const float FadeTime = 0.75f;

    /// <summary>Seconds after which a swarm that comes out of the trees is seen again.</summary>
    const float UncoverDelay = 0.25f;

    static readonly int Shown = Layers.Number("Swarm");
    static readonly int Hidden = Layers.Number("TransparentSwarm");

    readonly List<int> hideInThisTrees = [];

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

    /// <summary>Called by a tree when the swarm walks under it.</summary>
    public void AddHideInThisTree(int treeId, HideSwarmInTree tree)
    {
        if (!hideInThisTrees.Contains(treeId))
        {
            hideInThisTrees.Add(treeId);
            OnSwarmBecameHiddenByTrees?.Invoke(groupID, currentPosition);
        }
        tree.HideTree(fadeOutTree: IsOwnPlayerSwarm);
        if (!IsHiddenInTrees && CanHide(strength, hideInThisTrees.Count))
            Hide();
    }

    /// <summary>Called by a tree when the swarm has left it.</summary>
    public void RemoveHideInThisTree(int treeId, HideSwarmInTree tree)
    {
        hideInThisTrees.Remove(treeId);
        tree.ShowTree(fadeOutTree: IsOwnPlayerSwarm);
    }

    void Hide()
    {
        (IsHiddenInTrees, lastCovered) = (true, Time.Now);
        ChangeCover();
    }

    /// <summary>The swarm may have left trees, or have grown too large for them.</summary>
    void UncoverWhenDue()
    {
        if (!IsHiddenInTrees)
            return;
        if (CanHide(strength, hideInThisTrees.Count))
            lastCovered = Time.Now;
        else if (Time.Now >= lastCovered + UncoverDelay)
            ShowSwarmAfterHiddenInTrees();
    }

    void ShowSwarmAfterHiddenInTrees()
    {
        if (!IsHiddenInTrees)
            return;
        IsHiddenInTrees = false;
        OnSwarmExitHiddenByTrees?.Invoke(shared.Owner?.Actor ?? 0, currentPosition);
        ChangeCover();
    }

    void LeaveTrees()
    {
        hideInThisTrees.Clear();
        var wasHidden = IsHiddenInTrees;
        IsHiddenInTrees = false;
        Object.Layer = Shown;
        fading?.Stop();
        SetAlpha(1);
        if (wasHidden)
            OnShowHideSwarm?.Invoke(this, false);
    }

    void ChangeCover()
    {
        Object.Layer = IsHiddenInTrees ? Hidden : Shown;
        if (IsVisible)
            Fade(currentAlpha).Named(IsHiddenInTrees ? "fadeOut" : FadeIn);
        OnShowHideSwarm?.Invoke(this, IsHiddenInTrees);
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

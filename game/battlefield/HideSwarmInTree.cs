using Skirmora.SwarmLogic;

namespace Skirmora.Environments;

/// <summary>A tree under which swarms can hide. It rustles when one comes or goes, and lets the player see through to the own soldiers.</summary>
public sealed class HideSwarmInTree(Sprite tree) : Component, IContactBegin, IContactEnd
{
    const float FadeTime = 0.25f;

    /// <summary>What is left to be seen of a tree above the player's own soldiers.</summary>
    const float FadedAlpha = 0.2f;

    Tween? tweener;
    int ownSwarms;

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

    /// <summary>A swarm comes.</summary>
    /// <param name="fadeOutTree">It is the player's own.</param>
    public void HideTree(bool fadeOutTree)
    {
        Rustle();
        if (fadeOutTree && ownSwarms++ == 0)
            FadeTo(FadedAlpha);
    }

    /// <summary>A swarm goes.</summary>
    /// <param name="fadeOutTree">It is the player's own.</param>
    public void ShowTree(bool fadeOutTree)
    {
        Rustle();
        if (fadeOutTree && --ownSwarms == 0)
            FadeTo(1);
    }

    void FadeTo(float alpha)
    {
        tweener?.Stop();
        tweener = tree.FadeTo(alpha, FadeTime);
    }

    void Rustle()
    {
        if (tree.IsInView)
            tree.Shake(Dice.Effects.Float(0.5f, 2), Dice.Effects.Float(0.5f, 1)).After(0.2f);
    }
}

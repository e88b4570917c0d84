using Skirmora.SwarmLogic;

namespace Skirmora.Environments;

/// <summary>A tree under which swarms can hide. It rustles when one comes or goes, and lets the player see through to the own soldiers.</summary>
public sealed class HideSwarmInTree(Sprite tree) : Component, IContactBegin, IContactEnd, IFrame
{
    const float FadeTime = 0.25f;

    /// <summary>What is left to be seen of a tree above the player's own soldiers.</summary>
    const float FadedAlpha = 0.2f;

    const float RustleTime = 0.8f;

    /// <summary>How often the tree rocks to and fro in that time.</summary>
    const int Swings = 4;

    Tween? tweener;
    int ownSwarms;
    double rustlesUntil;

    /// <summary>In degrees.</summary>
    float rustling;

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
        if (tree.IsInView && Time.Now >= rustlesUntil)
            (rustlesUntil, rustling) = (Time.Now + RustleTime, Dice.Effects.Float(0.5f, 2));
    }

    /// <summary>Rocks the tree less and less. Swarms come and go all the time: tweens for it would be the most garbage of a battle.</summary>
    void IFrame.Frame()
    {
        var left = (float)(rustlesUntil - Time.Now) / RustleTime;
        if (left > 0)
            tree.Roll = rustling * left * MathF.Sin(MathF.Tau * Swings * left);
    }
}

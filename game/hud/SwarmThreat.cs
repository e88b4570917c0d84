namespace Skirmora.UI;

/// <summary>Colours the badge of an enemy swarm to show whether the player's strongest swarm could beat it.</summary>
public sealed class SwarmThreat : Component, IFrame
{
    SwarmController? swarm;

    protected override void Activated() => swarm = Object.GetInParents<SwarmController>();

    void IFrame.Frame()
    {
        if (swarm is not { IsOwnPlayerSwarm: false } || SwarmGroupController.Instance is not { } own)
            return;
        var strongest = -1;
        foreach (var ownSwarm in own.GetSwarms())
            strongest = Math.Max(strongest, ownSwarm.GetSwarmStrength());
        ((SwarmStrength)Object).SetThreat(strongest);
    }
}

namespace Skirmora.SwarmLogic;

/// <summary>Turns the army into the golden goat of a contest, and back into soldiers.</summary>
public sealed class ArmyGoldenGoat(SwarmGroupController army, ArmySwarms swarms, ArmySkills skills)
{
    /// <summary>When the army last became the goat, or stopped being it, in <see cref="Time.Real"/>.</summary>
    double turnedAt;

    public bool IsOn { get; private set; }

    /// <summary>Whether the army is the goat, and its player knew this when sending the current message.</summary>
    public bool IsKnown => IsOn && (army.IsOwner() || Multiplayer.SaidAt >= turnedAt + Multiplayer.Tolerance);

    /// <summary>Turns the first swarm into the goat and removes the others, or turns the goat back into soldiers. Called on every peer.</summary>
    public void Turn(bool isGoat)
    {
        skills.StopAiming();
        (IsOn, turnedAt) = (isGoat, Multiplayer.SaidAt);
        if (!army.IsAlive())
            return;
        var first = swarms.Active[0];
        if (isGoat)
            Shrink(first);
        first.SetGoldenGoat(isGoat);
    }

    /// <summary>Called when the army respawns: it is no longer the goat.</summary>
    public void Forget() => IsOn = false;

    void Shrink(SwarmController first)
    {
        skills.Goat?.Object.Destroy();
        foreach (var swarm in swarms.Active.ToArray())
            if (swarm != first)
                army.DeactivateSwarm(swarm, isSwarmMerge: false, SwarmController.HitByType.None, isLastManStandingRespawnKill: false);
        first.RemoveBoids(Math.Max(0, first.BoidCount - Balancing.Instance.MaxCollectableBoids[0]));
        first.ActivateShield(0);
        // Neither shields nor power-ups protect a goat.
        army.CurrentPowerUpManager.EndHelp();
    }
}

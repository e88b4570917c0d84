namespace Skirmora.SwarmLogic;

/// <summary>Keeps the copies of a swarm in sync. The owner sends its position, and the master everything else.</summary>
public sealed class SwarmSync(SwarmController swarm, SwarmMovement movement, SwarmReach reach, SwarmProtection protection)
{
    /// <summary>Seconds until the master's count includes soldiers who have joined on this peer.</summary>
    const float CountDelay = 1;

    /// <summary>Whether the swarm's position is unknown: its owner hasn't sent it since this peer joined late or was cut off.</summary>
    public bool IsLost { get; set; }

    /// <summary>How many soldiers have joined on this peer, but aren't in the master's count yet.</summary>
    int uncounted;
    double countedBy;

    /// <summary>The number of soldiers that the master will probably send next.</summary>
    public int ExpectedCount => swarm.BoidCount + (Time.Now < countedBy ? uncounted : 0);

    public void ExpectToBeCounted(int joined) => (uncounted, countedBy) = (ExpectedCount - swarm.BoidCount + joined, Time.Now + CountDelay);

    public void Reset() => uncounted = 0;

    public void WriteStream(List<Value> state)
    {
        // If another peer takes over the swarm, the first position that it sends is compared with this one.
        reach.Hear(movement.Position, canJudge: true);
        state.Add(Helpers.Vector3ToVector2(movement.Position));
        state.Add(Helpers.Vector3ToVector2(movement.Direction));
        state.Add(movement.IsStanding);
    }

    public void ReadStream(ReadOnlySpan<Value> state)
    {
        if (state is not [var at, var ahead, var stands]
            || !at.TryGet(out Vector2 place) || !ahead.TryGet(out Vector2 direction) || !stands.TryGet(out bool isStanding))
            return;
        // A peer that has just joined, or was cut off, can't judge whether the distance is possible.
        reach.Hear(Helpers.Vector2ToVector3(place), canJudge: swarm.IsAlive() && !Multiplayer.IsCatchingUp && !IsLost);
        IsLost = false;
        if (swarm.IsAlive())
            movement.Correct(Helpers.Vector2ToVector3(direction), isStanding);
    }

    public SwarmPackage GetPackage() => new()
    {
        SwarmID = swarm.GetSwarmId(),
        BoidCount = (ushort)swarm.BoidCount,
        SwarmAtTarget = movement.IsStanding,
        SubSwarmState = (byte)protection.State,
        ShieldCount = (byte)protection.ShieldCount,
    };

    /// <summary>Adopts the swarm's state from the master.</summary>
    public void Take(SwarmPackage package)
    {
        // The master may not know of a new power star yet, so the swarm keeps it.
        var told = (SubSwarmState)package.SubSwarmState;
        protection.State = told == SubSwarmState.Normal && swarm.ParentGroup?.CurrentPowerUpManager.IsPowerUpActive == true ? SubSwarmState.PowerStar : told;
        protection.LetEnd();
        uncounted -= Math.Clamp(package.BoidCount - swarm.BoidCount, 0, uncounted);
        if (package.BoidCount != swarm.BoidCount)
            swarm.BoidCount = package.BoidCount;
        if (package.ShieldCount != protection.ShieldCount)
            protection.ShieldCount = package.ShieldCount;
        // Only add soldiers if most are missing, because then this peer must have seen something different from the master.
        swarm.Troop.Fit(addsMissing: swarm.Troop.IsThinnedOut);
    }
}

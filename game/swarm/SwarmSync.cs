namespace Skirmora.SwarmLogic;

/// <summary>Keeps the copies of a swarm in sync. The owner sends its position, and the master everything else.</summary>
public sealed class SwarmSync(SwarmController swarm, SwarmMovement movement, SwarmProtection protection)
{
    /// <summary>Seconds until the master's count includes soldiers who have joined on this peer.</summary>
    const float CountDelay = 1;

    /// <summary>
    /// How many seconds' worth of walking a swarm can save up while it walks less than it could. Normally its owner sends two positions per second.
    /// </summary>
    const float UsualReserve = 1;

    /// <summary>While its owner is silent, the swarm saves as much as it could have walked in that time, up to this many seconds' worth.</summary>
    const float LongestReserve = 7.5f;

    double toldAt = Time.Now;

    /// <summary>What the swarm had saved up when its owner's last position arrived, in units.</summary>
    float reserve;

    /// <summary>Whether the swarm's position is unknown: its owner hasn't sent it since this peer joined late or was cut off.</summary>
    public bool IsLost { get; set; }

    /// <summary>How many soldiers have joined on this peer, but aren't in the master's count yet.</summary>
    int uncounted;
    double countedBy;

    /// <summary>The number of soldiers that the master will probably send next.</summary>
    public int ExpectedCount => swarm.BoidCount + (Time.Now < countedBy ? uncounted : 0);

    public void ExpectToBeCounted(int joined) => (uncounted, countedBy) = (ExpectedCount - swarm.BoidCount + joined, Time.Now + CountDelay);

    public void Reset() => (uncounted, toldAt) = (0, Time.Now);

    public void WriteStream(List<Value> state)
    {
        // If another peer takes over the swarm, the first position that it sends is compared with this one.
        movement.OwnersPosition = movement.Position;
        state.Add(Helpers.Vector3ToVector2(movement.Position));
        state.Add(Helpers.Vector3ToVector2(movement.Direction));
        state.Add(movement.IsStanding);
    }

    public void ReadStream(ReadOnlySpan<Value> state)
    {
        if (state is not [var at, var ahead, var stands]
            || !at.TryGet(out Vector2 place) || !ahead.TryGet(out Vector2 direction) || !stands.TryGet(out bool isStanding))
            return;
        var next = Helpers.Vector2ToVector3(place);
        // A peer that has just joined, or was cut off, can't judge whether the distance is possible.
        if (swarm.IsAlive() && !Multiplayer.IsCatchingUp && !IsLost)
            next = Believe(next);
        (movement.OwnersPosition, toldAt, IsLost) = (next, Time.Now, false);
        if (swarm.IsAlive())
            movement.Correct(Helpers.Vector2ToVector3(direction), isStanding);
    }

    /// <summary>Follows the owner's new position no farther than the swarm can have moved.</summary>
    Vector3 Believe(Vector3 told)
    {
        var leeway = Math.Min(movement.Leeway, movement.Reach * LongestReserve);
        var next = Cut.Way(movement.OwnersPosition, told, leeway);
        var limit = movement.Reach * (float)Math.Clamp(Time.Now - toldAt, UsualReserve, LongestReserve);
        // What was saved in a silence remains: messages may have been late ever since, and then arrive in time again.
        movement.Leeway = reserve = Math.Min(leeway - Vector3.Distance(movement.OwnersPosition, next), Math.Max(reserve, limit));
        return next;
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

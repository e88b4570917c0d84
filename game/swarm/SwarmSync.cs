namespace Skirmora.SwarmLogic;

/// <summary>Keeps the copies of a swarm the same, with the owner's stream of places, and the swarm's part of the master's packages.</summary>
public sealed class SwarmSync(SwarmController swarm, SwarmMovement movement, SwarmProtection protection)
{
    /// <summary>Soldiers who have joined on this peer are included in the master's count after this many seconds.</summary>
    const float CountDelay = 1;

    /// <summary>How much faster the swarm may walk on its owner's peer, where trees and blows take effect at other moments.</summary>
    const float Haste = 1.25f;

    /// <summary>
    /// The longest correction, in seconds of the swarm's fastest walk: the owner sends its place twice a second, but there may be a silence.
    /// </summary>
    const int LongestDelay = 5;

    readonly Allowance walk = new(aSecond: 1, atOnce: LongestDelay);
    double toldAt = Time.Now;

    /// <summary>
    /// Whether the swarm was here before this peer, which hasn't heard yet where it is, maybe because the master has been silent since.
    /// </summary>
    public bool IsLost { get; set; }

    /// <summary>How many soldiers have joined on this peer, but aren't in the master's count yet.</summary>
    int uncounted;
    double countedBy;

    /// <summary>The master's next count, as far as this peer can tell.</summary>
    public int ExpectedCount => swarm.BoidCount + (Time.Now < countedBy ? uncounted : 0);

    public void ExpectToBeCounted(int joined) => (uncounted, countedBy) = (ExpectedCount - swarm.BoidCount + joined, Time.Now + CountDelay);

    public void Reset() => (uncounted, toldAt) = (0, Time.Now);

    public void WriteStream(List<Value> state)
    {
        // Whoever runs the swarm next continues from here.
        movement.OwnersPosition = movement.Position;
        state.Add(Helpers.Vector3ToVector2(movement.Position));
        state.Add(Helpers.Vector3ToVector2(movement.Direction));
        state.Add((byte)swarm.CurrentSwarmState);
    }

    public void ReadStream(ReadOnlySpan<Value> state)
    {
        if (state is not [var at, var ahead, ..] || !at.TryGet(out Vector2 place) || !ahead.TryGet(out Vector2 direction))
            return;
        var next = Helpers.Vector2ToVector3(place);
        // A peer that has only just joined, or was cut off, can't know how far the swarm has walked since.
        if (!Multiplayer.IsCatchingUp && !IsLost)
        {
            next = Cut.Way(movement.OwnersPosition, next, movement.Reach * (float)Math.Clamp(Time.Now - toldAt, 1, LongestDelay));
            if (!walk.Take(Vector3.Distance(movement.OwnersPosition, next) / (movement.Reach * Haste), Time.Now))
                return;
        }
        (movement.OwnersPosition, toldAt, IsLost) = (next, Time.Now, false);
        if (swarm.IsAlive())
            movement.Correct(Helpers.Vector2ToVector3(direction));
    }

    public SwarmPackage GetPackage() => new()
    {
        SwarmID = swarm.GetSwarmId(),
        BoidCount = (ushort)swarm.BoidCount,
        SwarmAtTarget = movement.IsStanding,
        SubSwarmState = (byte)protection.State,
        ShieldCount = (byte)protection.ShieldCount,
    };

    /// <summary>Takes over the master's view of the swarm.</summary>
    public void Take(SwarmPackage package)
    {
        // A swarm that started shining a moment ago keeps shining, although the master hadn't heard of it yet.
        var told = (SubSwarmState)package.SubSwarmState;
        protection.State = told == SubSwarmState.Normal && swarm.ParentGroup?.CurrentPowerUpManager.IsPowerUpActive == true ? SubSwarmState.PowerStar : told;
        protection.LetEnd();
        uncounted -= Math.Clamp(package.BoidCount - swarm.BoidCount, 0, uncounted);
        if (package.BoidCount != swarm.BoidCount)
            swarm.BoidCount = package.BoidCount;
        if (package.ShieldCount != protection.ShieldCount)
            protection.ShieldCount = package.ShieldCount;
        // If most are missing, this peer must have seen something different from the master.
        swarm.Troop.Fit(addsMissing: swarm.Troop.IsThinnedOut);
    }
}

namespace Skirmora.SwarmLogic;

/// <summary>What keeps the copies of a swarm alike: the owner's stream of places, and the swarm's part in the master's packages.</summary>
public sealed class SwarmSync(SwarmController swarm, SwarmMovement movement, SwarmProtection protection)
{
    /// <summary>So many seconds after soldiers have joined on this peer, the master's count holds them, too.</summary>
    const float CountDelay = 1;

    /// <summary>So much faster than on this peer the swarm may walk on its owner's, where trees and blows come at other moments.</summary>
    const float Haste = 1.25f;

    /// <summary>In seconds of the swarm's fastest walk: the owner's places come twice a second, or only again after a silence.</summary>
    const int LongestWay = 5;

    readonly Allowance walk = new(aSecond: 1, atOnce: LongestWay);
    double toldAt = Time.Now;

    /// <summary>The swarm was there before this peer, which hasn't heard yet where it is: its master may have been silent since.</summary>
    public bool IsLost { get; set; }

    /// <summary>Soldiers who have joined on this peer, but whom the master's count doesn't hold yet.</summary>
    int uncounted;
    double countedBy;

    /// <summary>What the master's count will be, as far as this peer can see.</summary>
    public int ExpectedCount => swarm.BoidCount + (Time.Now < countedBy ? uncounted : 0);

    public void ExpectToBeCounted(int joined) => (uncounted, countedBy) = (ExpectedCount - swarm.BoidCount + joined, Time.Now + CountDelay);

    public void Reset() => (uncounted, toldAt) = (0, Time.Now);

    public void WriteStream(List<Value> state)
    {
        // Whoever runs the swarm next goes on from here.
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
        // Who has only just come, or was cut off, can't know how far the swarm has walked since.
        if (!Multiplayer.IsCatchingUp && !IsLost)
        {
            next = Cut.Way(movement.OwnersPosition, next, movement.Reach * (float)Math.Clamp(Time.Now - toldAt, 1, LongestWay));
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
        // Who shines since a moment ago does so although the master hadn't heard of it.
        var told = (SubSwarmState)package.SubSwarmState;
        protection.State = told == SubSwarmState.Normal && swarm.ParentGroup?.CurrentPowerUpManager.IsPowerUpActive == true ? SubSwarmState.PowerStar : told;
        protection.LetEnd();
        uncounted -= Math.Clamp(package.BoidCount - swarm.BoidCount, 0, uncounted);
        if (package.BoidCount != swarm.BoidCount)
            swarm.BoidCount = package.BoidCount;
        if (package.ShieldCount != protection.ShieldCount)
            protection.ShieldCount = package.ShieldCount;
        // Where most are missing, this peer must have seen something else than the master.
        swarm.Troop.Fit(addsMissing: swarm.Troop.IsThinnedOut);
    }
}

namespace Skirmora.SwarmLogic;

// What keeps the copies of a swarm alike: the owner's stream of places, and the swarm's part in the master's packages.
public sealed partial class SwarmController
{
    /// <summary>So many seconds after soldiers have joined on this peer, the master's count holds them, too.</summary>
    const float CountDelay = 1;

    /// <summary>Where the owner last saw the swarm.</summary>
    Vector3 correctPlayerPos;

    /// <summary>Soldiers who have joined on this peer, but whom the master's count doesn't hold yet.</summary>
    int uncounted;
    double countedBy;

    /// <summary>What the master's count will be, as far as this peer can see.</summary>
    int ExpectedBoidCount => boidCount + (Time.Now < countedBy ? uncounted : 0);

    void ExpectToBeCounted(int joined) => (uncounted, countedBy) = (ExpectedBoidCount - boidCount + joined, Time.Now + CountDelay);

    void WriteStream(List<Value> state)
    {
        state.Add(Helpers.Vector3ToVector2(currentPosition));
        state.Add(Helpers.Vector3ToVector2(SwarmDirection));
        state.Add((byte)CurrentSwarmState);
    }

    void ReadStream(ReadOnlySpan<Value> state)
    {
        if (state.Length < 3)
        {
            Log.Warning($"Swarmcontroller has used stream {swarmID}");
            StopAndDeactivateSwarm(false, HitByType.None);
            return;
        }
        if (!state[0].TryGet(out Vector2 place) || !place.IsFinite() || !state[1].TryGet(out Vector2 direction) || !direction.IsFinite())
            return;
        correctPlayerPos = Helpers.Vector2ToVector3(place);
        CurrentSwarmState = (SwarmState)state[2].Or((byte)CurrentSwarmState);
        if (!IsAlive())
            return;
        // A step more or less is the chance of when both sides looked; to follow it would make the swarm tremble.
        if (Vector3.Distance(currentPosition, correctPlayerPos) > newSwarmSpeed * 1.5f)
            currentPosition = correctPlayerPos;
        SwarmDirection = Helpers.Vector2ToVector3(direction);
        body.Center.TurnTo(SwarmDirection, boidCount);
    }

    public SwarmPackage GetSwarmDataPackage() => new()
    {
        SwarmID = swarmID,
        BoidCount = (ushort)boidCount,
        SwarmAtTarget = SwarmAtTarget,
        SubSwarmState = (byte)currentSubSwarmState,
        ShieldCount = (byte)shieldCount,
    };

    /// <summary>Brings a swarm from the pool onto the battlefield as a package says, at the place that its owner told last.</summary>
    public void InitPackage(SwarmPackage swarmPackage, Vector2 targetPoint)
    {
        BeginAnew(correctPlayerPos, SwarmDirection);
        SetSwarmDataPackage(swarmPackage);
        SwarmAtTarget = swarmPackage.SwarmAtTarget;
        if (SwarmAtTarget)
            StopSpeedUp();
        else
            MoveToPoint(Helpers.Vector2ToVector3(targetPoint));
    }

    /// <summary>Takes over the master's view of the swarm.</summary>
    public void SetSwarmDataPackage(SwarmPackage swarmPackage)
    {
        CurrentSubSwarmState = (SubSwarmState)swarmPackage.SubSwarmState;
        // The owner alone protects a newcomer, but the master has to know when that ends.
        if (IsInvincible() && invincibleTimer <= 0)
            SetInvincible(ParentGroup!.GetInvincibleTimeForRespawn());
        uncounted -= Math.Clamp(swarmPackage.BoidCount - boidCount, 0, uncounted);
        if (swarmPackage.BoidCount != boidCount)
            BoidCount = swarmPackage.BoidCount;
        if (swarmPackage.ShieldCount != shieldCount)
            ShieldCount = swarmPackage.ShieldCount;
        // Where most are missing, this peer must have seen something else than the master.
        CheckVisibleBoidCount(addBoids: boids.Count < SoldiersToDraw(boidCount) / 2);
    }
}

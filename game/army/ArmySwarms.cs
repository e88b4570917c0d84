namespace Skirmora.SwarmLogic;

/// <summary>The army's four swarms: each is either on the battlefield or in the pool.</summary>
public sealed class ArmySwarms
{
    public List<SwarmController> Active { get; } = [];
    public List<SwarmController> Pool { get; } = [];

    /// <summary>Makes all soldiers cheer.</summary>
    public Action Cheer => field ??= () => Active.ForEach(static swarm => swarm.Troop.Cheer());

    /// <summary>How many swarms were ever created for the army. Removed ones aren't replaced, because that would give a player unlimited lives.</summary>
    public int Made { get; private set; }

    /// <summary>Adds a new swarm to the pool.</summary>
    public void Take(SwarmController swarm)
    {
        Made++;
        Park(swarm);
    }

    public SwarmController? FindActive(int swarmID) => Find(Active, swarmID);

    public SwarmController? FindSpare(int swarmID) => Find(Pool, swarmID);

    static SwarmController? Find(List<SwarmController> among, int swarmID)
    {
        for (var i = 0; i < among.Count; i++)
            if (among[i].GetSwarmId() == swarmID)
                return among[i];
        return null;
    }

    /// <summary>Puts a swarm into the pool.</summary>
    public void Park(SwarmController swarm)
    {
        Active.Remove(swarm);
        Pool.Add(swarm);
        swarm.Object.IsActiveSelf = false;
        SwarmsController.Instance?.RemoveDestroyedSwarmFromStayAwayList(swarm);
    }

    /// <summary>Takes all swarms off the battlefield.</summary>
    public void ParkAll()
    {
        while (Active is [.., var last])
        {
            last.DeactivateSwarm();
            Park(last);
        }
    }

    /// <summary>Brings a swarm from the pool onto the battlefield.</summary>
    public void Deploy(SwarmController swarm)
    {
        Pool.Remove(swarm);
        Active.Add(swarm);
        swarm.Object.IsActiveSelf = true;
    }

    /// <summary>Brings a swarm from the pool onto the battlefield, with these initial values.</summary>
    public void Deploy(SwarmController swarm, UnitValues unitValues, bool hasHero)
    {
        Deploy(swarm);
        swarm.InitSwarm(unitValues);
        swarm.HasHero = hasHero;
    }

    /// <summary>Brings the oldest swarm of the pool onto the battlefield.</summary>
    public SwarmController? DeployNext(UnitValues unitValues, bool hasHero)
    {
        SwarmController? next = null;
        foreach (var spare in Pool)
            if (next == null || spare.GetSwarmId() < next.GetSwarmId())
                next = spare;
        if (next != null)
            Deploy(next, unitValues, hasHero);
        return next;
    }

    /// <summary>Removes a swarm whose object was destroyed. Otherwise it would stay on the battlefield, and nobody could fight it.</summary>
    public void Forget(SwarmController swarm)
    {
        Active.Remove(swarm);
        Pool.Remove(swarm);
    }

    public void Merge(int survivorID, int otherID)
    {
        if (FindActive(survivorID) is not { } survivor || FindActive(otherID) is not { } other)
            return;
        survivor.AddBoidsAfterMerge(other);
        other.StopAndDeactivateSwarm(true, SwarmController.HitByType.None);
    }

    public Vector3 GetCenter()
    {
        var sum = Vector3.Zero;
        for (var i = 0; i < Active.Count; i++)
            sum += Active[i].GetSwarmPosition();
        return sum / Math.Max(1, Active.Count);
    }

    /// <summary>The point just behind the rearmost swarm.</summary>
    public Vector3 GetPlaceBehind()
    {
        if (Active.Count == 0)
            return Vector3.Zero;
        var direction = Active[0].GetSwarmDirection();
        var last = Active[0];
        foreach (var swarm in Active)
            if (Vector3.Dot(swarm.GetSwarmPosition() - last.GetSwarmPosition(), direction) < 0)
                last = swarm;
        return last.GetSwarmPosition() - direction * last.GetRadius();
    }

    public float GetAverageSpeed()
    {
        var sum = 0f;
        for (var i = 0; i < Active.Count; i++)
            sum += Active[i].SwarmSpeedPerSecond;
        return sum / Math.Max(1, Active.Count);
    }

    public float GetWeakestStrength()
    {
        var weakest = float.PositiveInfinity;
        for (var i = 0; i < Active.Count; i++)
            weakest = Math.Min(weakest, Active[i].GetSwarmStrength());
        return weakest;
    }

    public float GetStrongestStrength()
    {
        var strongest = float.NegativeInfinity;
        for (var i = 0; i < Active.Count; i++)
            strongest = Math.Max(strongest, Active[i].GetSwarmStrength());
        return strongest;
    }

    public bool AreAllHiddenInTrees()
    {
        for (var i = 0; i < Active.Count; i++)
            if (!Active[i].IsHiddenInTrees)
                return false;
        return true;
    }
}

namespace Skirmora.SwarmLogic;

// Each of the army's four swarms is either on the battlefield or in the pool.
public sealed partial class SwarmGroupController
{
    /// <summary>A swarm waits in the pool, so the army can split.</summary>
    public bool HasSpareSwarm => swarmPool.Count > 0;

    /// <summary>Brings a swarm from the pool onto the battlefield; none when all are there.</summary>
    /// <param name="respawn">The army comes back from death: the swarm is protected for a while.</param>
    public SwarmController? AddSwarm(UnitValues unitValues, bool hasHero = false, bool respawn = false)
    {
        if (swarmPool.MinBy(spare => spare.GetSwarmId()) is not { } swarm)
            return null;
        RemoveSwarmFromGroupPool(swarm);
        swarm.InitSwarm(unitValues);
        swarm.HasHero = hasHero;
        if (respawn)
            swarm.SetInvincible(GetInvincibleTimeForRespawn());
        return swarm;
    }

    /// <summary>The swarm's object is gone. A player could end one alone, and nobody could fight it if it stayed on the battlefield.</summary>
    public void Forget(SwarmController swarm)
    {
        swarms.Remove(swarm);
        swarmPool.Remove(swarm);
    }

    void AddSwarmToGroupPool(SwarmController swarm)
    {
        swarms.Remove(swarm);
        swarmPool.Add(swarm);
        swarm.Object.IsActiveSelf = false;
        SwarmsController.Instance?.RemoveDestroyedSwarmFromStayAwayList(swarm);
    }

    void RemoveSwarmFromGroupPool(SwarmController swarm)
    {
        swarmPool.Remove(swarm);
        swarms.Add(swarm);
        swarm.Object.IsActiveSelf = true;
    }
}

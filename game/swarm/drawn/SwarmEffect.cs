using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.SwarmLogic;

/// <summary>An effect from the pool that accompanies a swarm. <see cref="SwarmFX"/> lends it.</summary>
public abstract class SwarmEffect : Component, IFrame
{
    IDrawnSwarm? swarm;

    public PoolType Kind { get; private set; }

    /// <summary>Whether nothing is left to see.</summary>
    public abstract bool IsOver { get; }

    /// <summary>The swarm's opacity, from 0 to 1.</summary>
    public float Alpha { get; set; } = 1;

    protected IDrawnSwarm Swarm => swarm!;

    internal void Join(IDrawnSwarm swarm, PoolType kind)
    {
        (this.swarm, Kind) = (swarm, kind);
        Begin();
    }

    protected virtual void Begin()
    {
    }

    /// <summary>Called in every frame while the effect belongs to a swarm.</summary>
    protected abstract void Live();

    /// <summary>Used in the gallery, where it is on its own.</summary>
    void IFrame.Frame()
    {
        if (swarm != null)
            Live();
    }
}

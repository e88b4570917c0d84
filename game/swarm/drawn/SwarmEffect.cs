using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.SwarmLogic;

/// <summary>An effect from the pool that goes with a swarm. <see cref="SwarmFX"/> lends it.</summary>
public abstract class SwarmEffect : Component, IFrame
{
    IDrawnSwarm? swarm;

    public PoolType Kind { get; private set; }

    /// <summary>Nothing is left to be seen.</summary>
    public abstract bool IsOver { get; }

    /// <summary>How well the swarm is seen, from 0 to 1.</summary>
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

    /// <summary>Lives through a frame.</summary>
    protected abstract void Live();

    /// <summary>In the gallery it stands alone.</summary>
    void IFrame.Frame()
    {
        if (swarm != null)
            Live();
    }
}

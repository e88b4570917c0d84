using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.SwarmLogic;

/// <summary>An effect that accompanies a swarm. <see cref="SwarmFX"/> takes it from the pool.</summary>
public abstract class SwarmEffect : Component, IFrame
{
    IDrawnSwarm? swarm;

    public PoolType Kind { get; private set; }

    /// <summary>Whether the effect has ended, and can go back to the pool.</summary>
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

    /// <summary>Without a swarm, as in the gallery, the effect stands still.</summary>
    void IFrame.Frame()
    {
        if (swarm != null)
            Live();
    }
}

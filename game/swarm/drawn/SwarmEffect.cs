using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.SwarmLogic;

/// <summary>An effect that accompanies a swarm. <see cref="SwarmFX"/> takes it from the pool.</summary>
public abstract class SwarmEffect : Component, IFrame
{
    const float SecondsToGrow = 0.2f;

    IDrawnSwarm? swarm;
    float age;

    public PoolType Kind { get; private set; }

    /// <summary>Whether the effect has ended, and can go back to the pool.</summary>
    public abstract bool IsOver { get; }

    /// <summary>The swarm's opacity, from 0 to 1.</summary>
    public float Alpha { get; set; } = 1;

    protected IDrawnSwarm Swarm => swarm!;

    internal void Join(IDrawnSwarm swarm, PoolType kind)
    {
        (this.swarm, Kind, age) = (swarm, kind, 0);
        Begin();
    }

    protected virtual void Begin()
    {
    }

    /// <summary>Called in every frame while the effect belongs to a swarm.</summary>
    protected abstract void Live();

    /// <summary>The size of an effect that grows when it appears, and shrinks in its last moments: from 0 to 1.</summary>
    protected float GetGrowth(float secondsLeft) => Math.Clamp(Math.Min(age, secondsLeft) / SecondsToGrow, 0, 1);

    /// <summary>Without a swarm, as in the gallery, the effect stands still.</summary>
    void IFrame.Frame()
    {
        if (swarm == null)
            return;
        age += Time.Delta;
        Live();
    }
}

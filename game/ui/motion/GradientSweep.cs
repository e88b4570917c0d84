namespace Skirmora.UI;

/// <summary>Sweeps a highlight across an element from time to time, to draw attention to it.</summary>
public abstract class GradientSweep : Component
{
    Tween? sweep;

    public float MinTime { get; init; } = 5;
    public float MaxTime { get; init; } = 7;
    public float Duration { get; init; } = 0.5f;

    /// <summary>If false, the highlight only appears when triggered.</summary>
    public bool AutoPlay { get; init; } = true;

    protected override void Activated() => AwaitNext();

    protected override void Deactivated()
    {
        CancelAll();
        sweep?.Stop();
        Show(-1);
    }

    void AwaitNext()
    {
        if (AutoPlay)
            After(Dice.Effects.Float(MinTime, MaxTime), Trigger);
    }

    /// <summary>Starts a sweep now.</summary>
    public void Trigger()
    {
        Cancel(Trigger);
        sweep?.Stop();
        sweep = Object.Tween(-0.5f, 1.5f, Duration, Show).Eased(Ease.Linear).OnEnd(AwaitNext);
    }

    /// <param name="place">The highlight's position, from the left end (0) to the right (1).</param>
    protected abstract void Show(float place);
}

namespace Skirmora.UI;

/// <summary>Sets a trigger of its object's animator from time to time, so that an idle object looks alive.</summary>
public sealed class UIAnimationTrigger(string triggerName) : Component
{
    public float MinTime { get; init; } = 5;
    public float MaxTime { get; init; } = 7;

    protected override void Activated() => AwaitNext();
    protected override void Deactivated() => CancelAll();

    void AwaitNext() => After(Dice.Effects.Float(MinTime, MaxTime), TriggerAnimation);

    void TriggerAnimation()
    {
        Object.Get<Animator>()?.Trigger(triggerName);
        AwaitNext();
    }
}

namespace Skirmora.Engine;

/// <summary>A call that waits for its time; those of one component form a chain.</summary>
sealed class DelayedCall
{
    public Component? Owner;
    public Action? Method;
    public double Due;
    public double? Interval;
    public int NotBefore;
    public DelayedCall? NextOfOwner;
}

namespace Skirmora.Engine;

/// <summary>A method call scheduled for later. The calls of one component form a linked list.</summary>
sealed class DelayedCall
{
    public Component? Owner;
    public Delegate? Method;

    /// <summary>Calls the method, which may have one of several delegate types.</summary>
    public Action<Component, Delegate> Run = null!;
    public double Due;
    public double? Interval;
    public int NotBefore;
    public DelayedCall? NextOfOwner;
}

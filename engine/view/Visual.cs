using System.Numerics;

namespace Skirmora.Engine;

/// <summary>Something that is shown at the place of its object.</summary>
public abstract class Visual : Component
{
    ViewArea area;

    /// <summary>Visuals with a higher order cover those with a lower one; within the same order, nearer ones cover those farther away.</summary>
    public short Order { get; set; }

    /// <summary>Whether it is flat on the ground, under everything that stands unless its order is above 0.</summary>
    public virtual bool Lies { get; set; }

    /// <summary>Whether any of it was in view at the end of the last frame. This is known even without a window.</summary>
    public bool IsInView { get; internal set; }

    /// <summary>Where it appeared when the last frame ended.</summary>
    public ref readonly ViewArea Area => ref area;

    /// <summary>Its place in the list of all visuals.</summary>
    internal int Index { get; set; }

    /// <summary>The part of the view that it fills if its object appears at that point.</summary>
    private protected abstract ViewArea Measure(Vector2 point);

    internal void Place(Vector2 point) => area = Measure(point);

    protected internal override void Activated() => Visuals.Add(this);
    protected internal override void Deactivated() => Visuals.Remove(this);
}

using System.Numerics;

namespace Skirmora.Engine;

/// <summary>Something that is seen at the place of its object.</summary>
public abstract class Visual : Component
{
    ViewArea area;

    /// <summary>A higher order is drawn over a lower one; of the same order, the nearer covers the farther.</summary>
    public short Order { get; set; }

    /// <summary>Flat on the ground, under everything that stands unless its order is above 0.</summary>
    public virtual bool Lies { get; set; }

    /// <summary>Whether the player saw any of it when the last frame ended, also when there is no window.</summary>
    public bool IsInView { get; internal set; }

    /// <summary>Where it appeared when the last frame ended.</summary>
    public ref readonly ViewArea Area => ref area;

    /// <summary>Its place in the list of all visuals.</summary>
    internal int Index { get; set; }

    /// <summary>The part of the view that it fills when its object's place appears at that point.</summary>
    private protected abstract ViewArea Measure(Vector2 point);

    internal void Place(Vector2 point) => area = Measure(point);

    protected internal override void Activated() => Visuals.Add(this);
    protected internal override void Deactivated() => Visuals.Remove(this);
}

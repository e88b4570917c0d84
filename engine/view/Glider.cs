using System.Numerics;

namespace Skirmora.Engine;

/// <summary>
/// Smooths the movement of an object that only moves in physics steps: each frame shows it, and its children, between its last two positions.
/// So the object's position is the true one during a step, and the displayed one during a frame.
/// </summary>
/// <remarks>A position that is set outside a step, or followed by <see cref="Jump"/>, is shown at once.</remarks>
public sealed class Glider : Component
{
    static readonly List<Glider> All = [];

    Vector3 from, to, shown;

    /// <summary>Shows the object at its current position at once, without smoothing.</summary>
    public void Jump() => from = to = shown = Object.LocalPosition;

    protected internal override void Activated()
    {
        All.Add(this);
        Jump();
    }

    protected internal override void Deactivated()
    {
        Object.LocalPosition = Target;
        All.Remove(this);
    }

    Vector3 Target => Object.LocalPosition == shown ? to : Object.LocalPosition;

    /// <summary>Before a step: puts all objects where the last step left them.</summary>
    internal static void BeginStep()
    {
        foreach (var glider in All)
            glider.from = glider.shown = glider.Object.LocalPosition = glider.Target;
    }

    /// <summary>After a step: remembers where the objects are now.</summary>
    internal static void EndStep()
    {
        foreach (var glider in All)
            glider.to = glider.shown = glider.Object.LocalPosition;
    }

    /// <summary>In a frame, after its steps: moves all objects to where this frame shows them.</summary>
    internal static void BeginFrame()
    {
        foreach (var glider in All)
            glider.Glide();
    }

    void Glide()
    {
        if (Object.LocalPosition != shown)
            Jump();
        else if (from != to)
            Object.LocalPosition = shown = Vector3.Lerp(from, to, Time.StepShare);
    }
}

using System.Numerics;

namespace Skirmora.Engine;

/// <summary>
/// Smooths the movement of an object that moves in physics steps: shows it, and everything below it, somewhere between its last two places.
/// During a step the object is where the last step left it; during a frame, where it appears.
/// </summary>
/// <remarks>A place that is set outside a step, or followed by <see cref="Jump"/>, applies at once.</remarks>
public sealed class Glider : Component
{
    static readonly List<Glider> All = [];

    Vector3 from, to, shown;

    /// <summary>Makes the object appear at its present place, without gliding there.</summary>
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

    /// <summary>In a frame, after its steps: puts all objects where they appear.</summary>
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

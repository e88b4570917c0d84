using System.Numerics;

namespace Skirmora.Engine;

/// <summary>
/// Lets an object that moves in physics steps be seen on the way between its last two places, with all that is below it.
/// In a step the object stands where the last step left it; in a frame, where it appears.
/// </summary>
/// <remarks>A place that is set outside of a step, or followed by <see cref="Jump"/>, is taken at once.</remarks>
public sealed class Glider : Component
{
    static readonly List<Glider> All = [];

    Vector3 from, to, shown;

    /// <summary>The object appears at its present place without a way there.</summary>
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

    /// <summary>Before a step: puts everything where the last step left it.</summary>
    internal static void BeginStep()
    {
        foreach (var glider in All)
            glider.from = glider.shown = glider.Object.LocalPosition = glider.Target;
    }

    /// <summary>After a step: remembers how far it led.</summary>
    internal static void EndStep()
    {
        foreach (var glider in All)
            glider.to = glider.shown = glider.Object.LocalPosition;
    }

    /// <summary>In a frame, after its steps: puts everything on its way.</summary>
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

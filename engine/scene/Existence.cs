using System.Diagnostics.CodeAnalysis;

namespace Skirmora.Engine;

/// <summary>The one way to ask whether something is there: <c>if (swarm.Exists())</c>.</summary>
public static class Existence
{
    /// <summary>Neither missing nor destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };

    /// <summary>Neither missing nor destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this SceneObject? item) => item is { IsDestroyed: false };

    /// <summary>The component, or none once it is destroyed: <c>static Instance => field.OrNone()</c>.</summary>
    public static T? OrNone<T>(this T? component) where T : Component => component is { IsDestroyed: false } ? component : null;
}

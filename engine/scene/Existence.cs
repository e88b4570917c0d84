namespace Skirmora.Engine;

/// <summary>How to hold on to a component that may be destroyed meanwhile.</summary>
public static class Existence
{
    /// <summary>The component, or none once it is destroyed: <c>static Instance => field.OrNone()</c>.</summary>
    public static T? OrNone<T>(this T? component) where T : Component => component is { IsDestroyed: false } ? component : null;
}

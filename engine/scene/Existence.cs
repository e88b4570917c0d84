namespace Skirmora.Engine;

/// <summary>How to hold on to a component that may be destroyed in the meantime.</summary>
public static class Existence
{
    /// <summary>The component, or null once it is destroyed: <c>static Instance => field.OrNone()</c>.</summary>
    public static T? OrNone<T>(this T? component) where T : Component => component is { IsDestroyed: false } ? component : null;
}

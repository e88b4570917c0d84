namespace Skirmora.Engine;

/// <summary>Handles references to components that may have been destroyed.</summary>
public static class Existence
{
    /// <summary>The component, or null once it is destroyed: <c>static Instance => field.OrNone()</c>.</summary>
    public static T? OrNone<T>(this T? component) where T : Component => component is { IsDestroyed: false } ? component : null;
}

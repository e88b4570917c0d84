using System.Numerics;

namespace Skirmora.Engine;

/// <summary>Functions, registered by name, that each build an object with its components and children.</summary>
public static class Templates
{
    static readonly Dictionary<string, Func<SceneObject>> Known = [];

    public static void Register(string name, Func<SceneObject> build) => Known[name] = build;

    public static bool IsKnown(string name) => Known.ContainsKey(name);

    /// <summary>All names, for tools and tests that look at every template.</summary>
    public static IEnumerable<string> Names => Known.Keys.Order(StringComparer.Ordinal);

    /// <summary>Builds an object that isn't in a scene yet.</summary>
    public static SceneObject Build(string name) =>
        Known.TryGetValue(name, out var build) ? build() : throw new ArgumentException($"No template is named '{name}'.", nameof(name));

    /// <summary>Builds an object and adds it to the scene at that place, relative to its parent.</summary>
    public static SceneObject Make(string name, Vector3 position = default, SceneObject? parent = null, float angle = 0)
    {
        var item = Build(name);
        item.LocalPosition = position;
        item.LocalAngle = angle;
        if (parent == null)
            Scenes.Current.Add(item);
        else
            parent.Children.Add(item);
        return item;
    }
}

namespace Skirmora.Engine;

// The methods that find components and other objects.
public partial class SceneObject
{
    /// <summary>The object itself if it is of that type, otherwise its first component that is.</summary>
    public T? Get<T>() where T : class
    {
        if (this is T self)
            return self;
        foreach (var component in Components)
            if (component is T found && !component.IsDestroyed)
                return found;
        return null;
    }

    /// <summary>The nearest component of that type on this object or above it, whether it is on or off.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var item = this; item != null; item = item.Parent)
            if (item.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The first component of that type on this object or below it, in the order of the tree.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !isActiveSelf)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in Children)
            if (child.GetInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>Adds to <paramref name="found"/> all objects and components of that type, from this object down.</summary>
    public void CollectInChildren<T>(List<T> found, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !isActiveSelf)
            return;
        if (this is T self)
            found.Add(self);
        foreach (var component in Components)
            if (component is T match && !component.IsDestroyed)
                found.Add(match);
        foreach (var child in Children)
            child.CollectInChildren(found, includeInactive);
    }

    /// <summary>The first active object with that tag.</summary>
    public static SceneObject? WithTag(string tag) => Tags.First(tag);

    /// <summary>All active objects with that tag, in the order in which they became active.</summary>
    public static IReadOnlyList<SceneObject> AllWithTag(string tag) => Tags.All(tag);

    /// <summary>The first active object with that name, in the order of the scenes and their trees.</summary>
    public static SceneObject? Find(string name)
    {
        foreach (var scene in Scenes.Loaded)
            foreach (var root in scene.Roots)
                if (root.FindBelow(name) is { } found)
                    return found;
        return null;
    }

    SceneObject? FindBelow(string name)
    {
        if (!IsActive)
            return null;
        if (Name == name)
            return this;
        foreach (var child in Children)
            if (child.FindBelow(name) is { } found)
                return found;
        return null;
    }
}

namespace Skirmora.Engine;

/// <summary>A named set of objects that come and go together.</summary>
public sealed class Scene
{
    internal Scene(string name) => Name = name;

    public string Name { get; }
    internal List<SceneObject> Roots { get; } = [];

    /// <summary>The objects at the top of the scene's trees.</summary>
    public IReadOnlyList<SceneObject> Objects => Roots;

    /// <summary>Lets a loose object enter the scene; its first hooks run before this returns.</summary>
    public SceneObject Add(SceneObject item)
    {
        Take(item);
        return item;
    }

    /// <summary>Takes an object without a parent, from wherever it is.</summary>
    internal void Take(SceneObject item)
    {
        if (item.Scene == this || item.IsEnding)
            return;
        item.Siblings?.Remove(item);
        Roots.Add(item);
        Life.Enter(item, this);
    }
}

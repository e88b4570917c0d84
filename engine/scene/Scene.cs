namespace Skirmora.Engine;

/// <summary>A named set of objects that are loaded and unloaded together.</summary>
public sealed class Scene
{
    internal Scene(string name) => Name = name;

    public string Name { get; }
    internal List<SceneObject> Roots { get; } = [];

    /// <summary>Adds an object to the scene, removing it from its previous scene or parent. Its first hooks run before this returns.</summary>
    public SceneObject Add(SceneObject item)
    {
        if (item.Parent != null)
            item.SetParent(null);
        if (item.Scene != this && !item.IsEnding)
        {
            item.Siblings?.Remove(item);
            Roots.Add(item);
            Life.Enter(item, this);
        }
        return item;
    }
}

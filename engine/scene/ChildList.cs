namespace Skirmora.Engine;

/// <summary>
/// The children of an object, in sibling order. Adding a child takes it from its old parent, but keeps its local position, angle and scale.
/// </summary>
public sealed class ChildList : IEnumerable<SceneObject>
{
    readonly SceneObject owner;

    internal ChildList(SceneObject owner) => this.owner = owner;

    internal List<SceneObject> Items { get; } = [];

    public int Count => Items.Count;
    public SceneObject this[int index] => Items[index];

    public void Add(SceneObject child) => child.SetParent(owner, keepWorldPlace: false);

    public List<SceneObject>.Enumerator GetEnumerator() => Items.GetEnumerator();
    IEnumerator<SceneObject> IEnumerable<SceneObject>.GetEnumerator() => Items.GetEnumerator();
    System.Collections.IEnumerator System.Collections.IEnumerable.GetEnumerator() => Items.GetEnumerator();
}

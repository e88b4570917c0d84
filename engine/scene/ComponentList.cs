namespace Skirmora.Engine;

/// <summary>The components of an object, in the order in which they were added.</summary>
public sealed class ComponentList : IEnumerable<Component>
{
    readonly SceneObject owner;

    internal ComponentList(SceneObject owner) => this.owner = owner;

    internal List<Component> Items { get; } = [];

    public int Count => Items.Count;
    public Component this[int index] => Items[index];

    public void Add(Component component)
    {
        if (component.HasObject)
            throw new InvalidOperationException($"{component.GetType().Name} belongs to '{component.Object.Name}' already.");
        component.Attach(owner);
        Items.Add(component);
        owner.HearsContactStay |= component is IContactStay;
        if (owner.IsActive)
            Life.Refresh(component);
    }

    /// <summary>Widgets can't be added here. Each has its own element; add it to another element's children instead.</summary>
    [Obsolete("A widget belongs to the children.", error: true)]
    public void Add(Widget widget) => throw new InvalidOperationException($"{widget.GetType().Name} belongs to the children.");

    internal void AddWidget(Widget widget) => Add((Component)widget);

    public List<Component>.Enumerator GetEnumerator() => Items.GetEnumerator();
    IEnumerator<Component> IEnumerable<Component>.GetEnumerator() => Items.GetEnumerator();
    System.Collections.IEnumerator System.Collections.IEnumerable.GetEnumerator() => Items.GetEnumerator();
}

using System.Numerics;

namespace Skirmora.Engine;

/// <summary>An object in a scene. It has a parent and children, a position in the world, and components that define what it does.</summary>
/// <remarks>
/// A new object is loose, that is, in no scene: no hooks run while it is being put together. They start when it enters a scene,
/// either through <see cref="Scene.Add"/> or as the child of an object that is already there.
/// </remarks>
public partial class SceneObject
{
    static int lastId;

    Placement world;
    bool worldIsKnown;
    bool isActiveSelf = true;
    string tag = "";

    public SceneObject(string name = "")
    {
        Name = name;
        Components = new ComponentList(this);
        Children = new ChildList(this);
    }

    /// <summary>Increases with every new object, which gives objects that are otherwise equal a fixed order.</summary>
    public int Id { get; } = ++lastId;
    public string Name { get; set; }

    /// <summary>The number of the object's layer (<see cref="Layers"/>).</summary>
    public int Layer { get; set; }

    /// <summary>A label by which other code can find the object; may be empty.</summary>
    public string Tag
    {
        get => tag;
        set
        {
            if (IsActive)
                Tags.Remove(this);
            tag = value;
            if (IsActive)
                Tags.Add(this);
        }
    }

    public ComponentList Components { get; }
    public ChildList Children { get; }
    public SceneObject? Parent { get; internal set; }

    /// <summary>The scene that the object has entered; null while it is loose and once it is destroyed.</summary>
    public Scene? Scene { get; internal set; }

    public bool IsDestroyed { get; internal set; }

    /// <summary>Whether the object is being destroyed, or already is. From then on, it can't be switched on or moved to another parent.</summary>
    internal bool IsEnding { get; set; }

    /// <summary>Whether this object itself is switched on, regardless of its parents.</summary>
    public bool IsActiveSelf
    {
        get => isActiveSelf;
        set
        {
            if (isActiveSelf == value || IsDestroyed)
                return;
            isActiveSelf = value;
            Life.Refresh(this);
        }
    }

    /// <summary>
    /// Whether any component is an <see cref="IContactStay"/>, which has to be called in every step of a contact. Most objects have none.
    /// </summary>
    internal bool HearsContactStay { get; set; }

    /// <summary>Whether it is in the scene and switched on, as are all its parents.</summary>
    public bool IsActive { get; internal set; }

    /// <summary>The index among the parent's children, or among the scene's objects.</summary>
    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings)
                return;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
        }
    }

    internal List<SceneObject>? Siblings => Parent?.Children.Items ?? Scene?.Roots;

    public Vector3 LocalPosition
    {
        get;
        set => Move(ref field, value);
    }

    /// <summary>In degrees, clockwise as seen from above; on a canvas, clockwise on the screen.</summary>
    public float LocalAngle
    {
        get;
        set => Move(ref field, value);
    }

    public Vector3 LocalScale
    {
        get;
        set => Move(ref field, value);
    } = Vector3.One;

    public Vector3 Position
    {
        get => World.Position;
        set => LocalPosition = Base.ToLocal(value);
    }

    public float Angle
    {
        get => World.Angle;
        set => LocalAngle = value - Base.Angle;
    }

    /// <summary>The scales of the object and all its parents, multiplied.</summary>
    public Vector3 Scale => World.Scale;

    /// <summary>The direction on the ground in which the object faces.</summary>
    public Vector3 Forward => World.Forward;

    /// <summary>Increases when the object may have moved in the world. Several moves count as one if its position isn't read in between.</summary>
    public int Moves { get; private set; }

    /// <summary>The placement that the object's own placement is relative to.</summary>
    private protected virtual Placement Base => Parent == null ? Placement.Origin : Parent.World;

    internal ref readonly Placement World
    {
        get
        {
            if (!worldIsKnown)
            {
                world = Base.Place(new(LocalPosition, LocalAngle, LocalScale));
                worldIsKnown = true;
            }
            return ref world;
        }
    }

    /// <summary>The point in the world that is at <paramref name="local"/> relative to this object.</summary>
    public Vector3 ToWorld(Vector3 local) => World.ToWorld(local);

    /// <summary>A point in the world, relative to this object.</summary>
    public Vector3 ToLocal(Vector3 point) => World.ToLocal(point);

    /// <summary>Moves the object under another one, or to the top level of its scene if <paramref name="parent"/> is null.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldPlace = true)
    {
        if (IsEnding || parent == Parent)
            return;
        if (parent != null && (parent.IsDestroyed || parent.IsInside(this)))
        {
            Log.Warning($"'{Name}' can't move under '{parent.Name}'.");
            return;
        }

        var (position, angle, scale) = (Position, Angle, Scale);
        Siblings?.Remove(this);
        Parent = parent;
        (parent?.Children.Items ?? Scene?.Roots)?.Add(this);
        MarkMoved();
        if (keepWorldPlace)
        {
            Position = position;
            Angle = angle;
            LocalScale = parent == null ? scale : scale / parent.Scale;
        }
        Life.Enter(this, parent == null ? Scene : parent.Scene);
    }

    /// <summary>Whether this object is <paramref name="other"/> or somewhere below it.</summary>
    public bool IsInside(SceneObject other)
    {
        for (var item = this; item != null; item = item.Parent)
            if (item == other)
                return true;
        return false;
    }

    /// <summary>Destroys the object and everything below it, at the end of the frame or after this many seconds of game time.</summary>
    public void Destroy(float afterSeconds = 0) => Life.Destroy(this, afterSeconds);

    /// <summary>Adds a component. If the object is alive, the component's first hooks run before this returns.</summary>
    public T Add<T>(T component) where T : Component
    {
        Components.Add(component);
        return component;
    }

    /// <summary>Sets a field that affects the object's position, angle or scale in the world.</summary>
    private protected void Move<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        MarkMoved();
    }

    /// <summary>
    /// Clears the cached world placement of this object and everything below it. If this object has none cached, neither have its children.
    /// </summary>
    internal void MarkMoved()
    {
        if (!worldIsKnown)
            return;
        worldIsKnown = false;
        Moves++;
        foreach (var child in Children)
            child.MarkMoved();
    }

    public override string ToString() => Name;
}

namespace Skirmora.Engine;

/// <summary>Adds objects and components to the scene, switches them on and off, destroys them, and calls their hooks in order.</summary>
static class Life
{
    // Hooks may change the tree, so the components are collected in a list before any hook is called. These lists are reused.
    static readonly Stack<List<Component>> SpareLists = new();
    static readonly List<(SceneObject Item, double Due)> Ending = [];
    static readonly List<Component> EndingComponents = [];
    static readonly Queue<Component> Unstarted = new();

    /// <summary>Puts an object and everything below it into a scene, or takes it out of its scene.</summary>
    public static void Enter(SceneObject item, Scene? scene)
    {
        SetScene(item, scene);
        Refresh(item);
    }

    /// <summary>Adds the objects of a new scene together: all are created before any of them acts, so that they can find each other.</summary>
    public static void Enter(List<SceneObject> items, Scene scene)
    {
        var components = TakeList();
        foreach (var item in items)
        {
            scene.Roots.Add(item);
            SetScene(item, scene);
            SwitchOn(item, components);
        }
        Refresh(components);
    }

    static void SetScene(SceneObject item, Scene? scene)
    {
        if (item.Scene == scene)
            return;
        item.Scene = scene;
        foreach (var child in item.Children)
            SetScene(child, scene);
    }

    /// <summary>Activates or deactivates an object and its descendants, depending on their own switches and whether their parents are active.</summary>
    public static void Refresh(SceneObject item)
    {
        var isActive = item is { Scene: not null, IsActiveSelf: true, IsEnding: false } && item.Parent is not { IsActive: false };
        if (!isActive && !item.IsActive)
            return;
        var components = TakeList();
        if (isActive)
            SwitchOn(item, components);
        else
            SwitchOff(item, components);
        Refresh(components);
    }

    static List<Component> TakeList() => SpareLists.TryPop(out var spare) ? spare : [];

    static void Refresh(List<Component> components)
    {
        foreach (var component in components)
            Create(component);
        foreach (var component in components)
            Refresh(component);
        components.Clear();
        SpareLists.Push(components);
    }

    static void SwitchOn(SceneObject item, List<Component> components)
    {
        if (!item.IsActiveSelf || item.IsEnding)
            return;
        if (!item.IsActive)
        {
            item.IsActive = true;
            Tags.Add(item);
        }
        components.AddRange(item.Components.Items);
        foreach (var child in item.Children)
            SwitchOn(child, components);
    }

    static void SwitchOff(SceneObject item, List<Component> components)
    {
        if (!item.IsActive)
            return;
        item.IsActive = false;
        Tags.Remove(item);
        components.AddRange(item.Components.Items);
        foreach (var child in item.Children)
            SwitchOff(child, components);
    }

    static void Create(Component component)
    {
        if (component.IsCreated || component.IsDestroyed || !component.Object.IsActive)
            return;
        component.IsCreated = true;
        Call(component, Hook.Created);
    }

    /// <summary>Activates or deactivates a component, depending on its own switch and whether its object is active.</summary>
    public static void Refresh(Component component)
    {
        if (component.Object.IsActive)
            Create(component);
        else
            Routines.Stop(component, null);

        var isOn = component is { IsEnabled: true, IsEnding: false, IsDestroyed: false } && component.Object.IsActive;
        if (isOn == component.IsOn)
            return;
        component.IsOn = isOn;
        if (isOn)
        {
            Loop.Enrol(component);
            if (!component.IsStarted)
                Unstarted.Enqueue(component);
            component.BeginHearing();
        }
        else
        {
            component.StopHearing(always: false);
        }
        Call(component, isOn ? Hook.Activated : Hook.Deactivated);
    }

    /// <summary>Calls the Started hook of components that have been switched on for the first time.</summary>
    public static void StartNew()
    {
        while (Unstarted.TryDequeue(out var component))
        {
            if (component.IsStarted || !component.IsOn)
                continue;
            component.IsStarted = true;
            Call(component, Hook.Started);
        }
    }

    public static void Destroy(SceneObject item, float afterSeconds)
    {
        if (!item.IsDestroyed)
            Ending.Add((item, afterSeconds > 0 ? Time.Now + afterSeconds : 0));
    }

    public static void Destroy(Component component) => EndingComponents.Add(component);

    /// <summary>At the end of the frame, removes everything for which Destroy was called, unless its delay isn't over yet.</summary>
    public static void EndDue()
    {
        // Hooks may destroy more things. Those are appended to the list and removed in the same pass.
        for (var i = 0; i < EndingComponents.Count; i++)
            End(EndingComponents[i]);
        EndingComponents.Clear();
        for (var i = 0; i < Ending.Count; i++)
        {
            var (item, due) = Ending[i];
            if (due > Time.Now && !item.IsDestroyed)
                continue;
            Ending.RemoveAt(i--);
            End(item);
        }
    }

    /// <summary>Destroys an object immediately.</summary>
    public static void End(SceneObject item)
    {
        if (item.IsDestroyed)
            return;
        var siblings = item.Siblings;
        item.IsEnding = true;
        item.IsActiveSelf = false;
        EndTree(item);
        siblings?.Remove(item);
        item.Parent = null;
    }

    static void EndTree(SceneObject item)
    {
        item.IsEnding = true;
        for (var i = 0; i < item.Components.Count; i++)
            EndHook(item.Components[i]);
        for (var i = 0; i < item.Children.Count; i++)
            EndTree(item.Children[i]);
        item.IsDestroyed = true;
        item.Scene = null;
    }

    static void End(Component component)
    {
        if (component.IsDestroyed)
            return;
        component.IsEnding = true;
        Refresh(component);
        Routines.Stop(component, null);
        EndHook(component);
        component.Object.Components.Items.Remove(component);
    }

    static void EndHook(Component component)
    {
        if (component.IsDestroyed)
            return;
        component.StopHearing(always: true);
        if (component.IsCreated)
            Call(component, Hook.Destroyed);
        component.CancelAll();
        component.IsDestroyed = true;
    }

    /// <summary>Calls a program-wide hook on every component that is switched on.</summary>
    public static void CallAll(Hook hook)
    {
        var components = new List<Component>();
        foreach (var scene in Scenes.Loaded)
            foreach (var root in scene.Roots)
                root.CollectInChildren(components);
        foreach (var component in components)
            if (component.IsOn)
                Call(component, hook);
    }

    /// <summary>Clears all lists of pending work, after all objects have been destroyed.</summary>
    public static void Reset()
    {
        Ending.Clear();
        EndingComponents.Clear();
        Unstarted.Clear();
    }

    static void Call(Component component, Hook hook)
    {
        try
        {
            switch (hook)
            {
                case Hook.Created: component.Created(); break;
                case Hook.Activated: component.Activated(); break;
                case Hook.Started: component.Started(); break;
                case Hook.Deactivated: component.Deactivated(); break;
                case Hook.Destroyed: component.Destroyed(); break;
                case Hook.AppPaused: component.AppPaused(); break;
                case Hook.AppResumed: component.AppResumed(); break;
                case Hook.AppQuit: component.AppQuit(); break;
            }
        }
        catch (Exception error)
        {
            Loop.Report(component, error);
        }
    }
}

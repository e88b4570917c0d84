namespace Skirmora.Engine;

/// <summary>A scene that is loading.</summary>
public sealed class SceneLoad : IAwaited
{
    readonly IEnumerator<SceneObject> source;
    readonly List<SceneObject> built = [];
    bool isBuilt;

    internal SceneLoad(string name, Func<IEnumerable<SceneObject>> content, bool alone, bool inSteps)
    {
        Name = name;
        source = Build(content).GetEnumerator();
        IsAlone = alone;
        IsInSteps = inSteps;
    }

    public string Name { get; }
    internal bool IsAlone { get; }
    internal bool IsInSteps { get; }

    /// <summary>Whether the scene was entered, or loading has failed or was cancelled.</summary>
    public bool IsOver { get; private set; }

    /// <summary>Whether the scene couldn't be built, or loading was cancelled. Then none of its objects were added.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>Cancels loading, unless the scene was already entered.</summary>
    public void Cancel()
    {
        if (!IsOver)
            (IsOver, HasFailed) = (true, true);
    }

    /// <summary>Calls the function only when building starts, because it may do a lot of work before it returns the first object.</summary>
    static IEnumerable<SceneObject> Build(Func<IEnumerable<SceneObject>> content)
    {
        foreach (var item in content())
            yield return item;
    }

    /// <summary>Builds the next object, or all remaining ones if the scene isn't loaded in steps. Returns true once the scene can be entered.</summary>
    internal bool Advance()
    {
        try
        {
            while (!isBuilt && !IsOver)
            {
                if (source.MoveNext())
                    built.Add(source.Current);
                else
                    isBuilt = true;
                if (IsInSteps)
                    break;
            }
        }
        catch (Exception error)
        {
            Log.Error($"The scene '{Name}' can't be built: {error}");
            Cancel();
        }
        return isBuilt && !IsOver;
    }

    internal void Enter(Scene scene)
    {
        Life.Enter(built, scene);
        IsOver = true;
    }
}

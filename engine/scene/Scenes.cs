using System.Diagnostics.CodeAnalysis;

namespace Skirmora.Engine;

/// <summary>Loads and unloads scenes, which are registered by name.</summary>
public static class Scenes
{
    static readonly Dictionary<string, Func<IEnumerable<SceneObject>>> Known = [];
    static readonly List<Scene> Open = [];
    static readonly List<Scene> Closing = [];
    static readonly List<SceneLoad> Loading = [];

    static Scenes() => Reset();

    /// <summary>Everything that outlives scene changes.</summary>
    public static Scene Lasting { get; private set; }

    /// <summary>The scene that new objects without a parent go to: the last one that replaced all others.</summary>
    public static Scene Current { get; private set; }

    public static IReadOnlyList<Scene> Loaded => Open;

    /// <summary>Registers a scene by name. The function builds its objects, one per frame if it is loaded in steps.</summary>
    public static void Register(string name, Func<IEnumerable<SceneObject>> content) => Known[name] = content;

    /// <summary>The names of all registered scenes, for tools that can open any scene.</summary>
    public static IEnumerable<string> Names => Known.Keys.Order(StringComparer.Ordinal);

    public static bool IsKnown(string name) => Known.ContainsKey(name);
    public static bool IsLoaded(string name) => Open.Exists(scene => scene.Name == name);

    /// <summary>At the end of the frame, replaces all scenes with this one. Null if no scene has that name.</summary>
    public static SceneLoad? Load(string name, bool inSteps = false) => Begin(name, true, inSteps);

    /// <summary>At the end of the frame, adds this scene to the loaded ones. Null if no scene has that name.</summary>
    public static SceneLoad? Add(string name, bool inSteps = false) => Begin(name, false, inSteps);

    static SceneLoad? Begin(string name, bool alone, bool inSteps)
    {
        if (!Known.TryGetValue(name, out var content))
        {
            Log.Error($"No scene is named '{name}'.");
            return null;
        }
        var load = new SceneLoad(name, content, alone, inSteps);
        Loading.Add(load);
        return load;
    }

    /// <summary>At the end of the frame, closes a scene and destroys all its objects.</summary>
    public static void Unload(string name) => Closing.AddRange(Open.Where(scene => scene.Name == name && scene != Lasting));

    /// <summary>At the end of the frame: first closes scenes, then opens new ones.</summary>
    internal static void EndFrame()
    {
        // The hooks of destroyed objects may unload another scene, which is then appended to this list.
        for (var i = 0; i < Closing.Count; i++)
            Close(Closing[i]);
        Closing.Clear();

        for (var i = 0; i < Loading.Count; i++)
        {
            var load = Loading[i];
            var mayEnter = load.Advance();
            if (!mayEnter && !load.IsOver)
                continue;
            Loading.RemoveAt(i--);
            if (mayEnter)
                Enter(load);
        }
    }

    static void Enter(SceneLoad load)
    {
        if (load.IsAlone)
            CloseAll(except: Lasting);
        var scene = new Scene(load.Name);
        Open.Add(scene);
        if (load.IsAlone)
            Current = scene;
        load.Enter(scene);
    }

    static void CloseAll(Scene? except)
    {
        for (var i = Open.Count - 1; i >= 0; i--)
            if (Open[i] != except)
                Close(Open[i]);
    }

    static void Close(Scene scene)
    {
        while (scene.Roots.Count > 0)
            Life.End(scene.Roots[^1]);
        Open.Remove(scene);
        if (scene == Current)
            Current = Open.LastOrDefault(Lasting);
    }

    [MemberNotNull(nameof(Lasting), nameof(Current))]
    internal static void Reset()
    {
        CloseAll(except: null);
        Closing.Clear();
        Loading.Clear();
        Lasting = Current = new Scene("Lasting");
        Open.Add(Lasting);
    }
}

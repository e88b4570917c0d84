namespace Skirmora.UI;

/// <summary>A panel with a scene of its own: it is on a canvas for as long as it is open.</summary>
/// <param name="scene">The scene with an object that has the tag and a <see cref="SceneChildActivator"/>.</param>
sealed class ScreenScene(string scene, string tag)
{
    SceneLoad? load;

    /// <summary>Null while it isn't open.</summary>
    public Widget? Panel { get; private set; }

    /// <summary>The scene that holds a panel until somebody opens it.</summary>
    public static IEnumerable<SceneObject> Build(string tag, Widget panel)
    {
        panel.IsShown = false;
        yield return new(tag) { Tag = tag, Components = { new SceneChildActivator(panel) }, Children = { panel } };
    }

    /// <summary>A routine that loads the scene and puts its panel below all others on the canvas.</summary>
    public IEnumerator<Wait> Open(SceneObject canvas)
    {
        load = Scenes.Add(scene, inSteps: true);
        if (load == null)
            yield break;
        yield return Wait.For(load);
        if (SceneObject.WithTag(tag)?.Get<SceneChildActivator>() is not { } activator)
        {
            Close();
            yield break;
        }
        Panel = activator.GetChildObject();
        Panel.Element.SetParent(canvas, keepWorldPlace: false);
        Panel.Element.SiblingIndex = 0;
        Panel.IsShown = true;
    }

    /// <summary>Ends the panel with its scene, even while that is still loading.</summary>
    public void Close()
    {
        if (load == null)
            return;
        load.Cancel();
        load = null;
        Panel?.Element.Destroy();
        Panel = null;
        Scenes.Unload(scene);
    }
}

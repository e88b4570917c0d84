namespace Skirmora.UI;

/// <summary>A panel that is loaded from its own scene when it opens, and unloaded when it closes.</summary>
/// <param name="scene">The scene's name. It must contain an object with the tag and a <see cref="SceneChildActivator"/>.</param>
sealed class ScreenScene(string scene, string tag)
{
    SceneLoad? load;

    /// <summary>The panel; null while it isn't open.</summary>
    public Widget? Panel { get; private set; }

    /// <summary>Creates the objects of such a scene, with the panel hidden.</summary>
    public static IEnumerable<SceneObject> Build(string tag, Widget panel)
    {
        panel.IsShown = false;
        yield return new(tag) { Tag = tag, Components = { new SceneChildActivator(panel) }, Children = { panel } };
    }

    /// <summary>Loads the scene, and shows its panel on the canvas, behind everything else.</summary>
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

    /// <summary>Removes the panel and unloads its scene, or cancels loading it.</summary>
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

namespace Skirmora;

/// <summary>Gives access to the panel in a screen's scene. This component is on the scene's first object, which has the screen's tag.</summary>
public sealed class SceneChildActivator(Widget childObject) : Component
{
    public Widget GetChildObject() => childObject;
}

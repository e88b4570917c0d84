namespace Skirmora;

/// <summary>Holds the panel of a screen's scene. It is on the scene's first object, which has the screen's tag.</summary>
public sealed class SceneChildActivator(Widget childObject) : Component
{
    public Widget GetChildObject() => childObject;
}

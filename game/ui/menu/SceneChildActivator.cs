namespace Skirmora;

/// <summary>Belongs to the first object of a screen's scene, which has the screen's tag, and hands over the panel.</summary>
public sealed class SceneChildActivator(Widget childObject) : Component
{
    public Widget GetChildObject() => childObject;
}

namespace Skirmora.FX;

/// <summary>Lets a picture live its life each time its object is switched on.</summary>
/// <param name="alkemiFX">Builds the picture; without it the object itself is one.</param>
public sealed class AlkemiFXAnimation(Func<SceneObject>? alkemiFX = null, bool isLooping = false, float timeScale = 1) : Component, IFrame
{
    QuadTransitionFX? quadFx;

    protected override void Activated()
    {
        var quad = alkemiFX?.Invoke();
        if (quad != null)
            Object.Children.Add(quad);
        quadFx = new(quad ?? Object, isLooping, timeScale);
    }

    void IFrame.Frame()
    {
        if (quadFx?.Update() == true && !isLooping)
            quadFx = null;
    }
}

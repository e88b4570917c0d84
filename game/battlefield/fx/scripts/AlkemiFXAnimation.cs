namespace Skirmora.FX;

/// <summary>Plays the animation of a picture whenever its object is switched on.</summary>
/// <param name="alkemiFX">Builds the picture; if left out, the object itself is the picture.</param>
public sealed class AlkemiFXAnimation(Func<SceneObject>? alkemiFX = null, bool isLooping = false, float timeScale = 1) : Component, IFrame
{
    QuadTransitionFX? quadFx;
    bool isOver;

    protected override void Activated()
    {
        isOver = false;
        if (alkemiFX?.Invoke() is { } quad)
        {
            Object.Children.Add(quad);
            quadFx = new(quad, isLooping, timeScale);
        }
        else
            (quadFx ??= new(Object, isLooping, timeScale)).LifeTime = 0;
    }

    void IFrame.Frame() => isOver = isOver || quadFx!.Update() && !isLooping;
}

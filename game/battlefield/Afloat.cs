namespace Skirmora;

/// <summary>Lets its object's sprite rise, sink and rock on the water.</summary>
public sealed class Afloat : Component, IFrame
{
    const float Rise = 0.25f, Roll = 1.6f;

    float level;

    protected override void Created() => level = Object.LocalPosition.Y;

    void IFrame.Frame()
    {
        var time = (float)Time.Now;
        Object.LocalPosition = Object.LocalPosition with { Y = level + Rise * MathF.Sin(time * 1.3f) };
        Object.Get<Sprite>()!.Roll = Roll * MathF.Sin(time * 0.9f);
    }
}

namespace Skirmora;

/// <summary>Makes its object's sprite rise, sink and rock on the water.</summary>
public sealed class Afloat : Component, IFrame
{
    const float Rise = 0.25f, Roll = 1.6f;

    float level;

    protected override void Created() => level = Object.LocalPosition.Y;

    void IFrame.Frame()
    {
        Object.LocalPosition = Object.LocalPosition with { Y = level + Rise * Time.Wave(Time.Now, 1.3f) };
        Object.Get<Sprite>()!.Roll = Roll * Time.Wave(Time.Now, 0.9f);
    }
}

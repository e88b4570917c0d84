namespace Skirmora.Environments;

/// <summary>Makes its object's sprite drift back and forth over the water, and slowly fade in and out.</summary>
public sealed class Mist : Component, IFrame
{
    const float Drift = 9;

    Vector3 home;

    protected override void Created() => home = Object.LocalPosition;

    void IFrame.Frame()
    {
        var time = Time.Now + home.X;
        Object.LocalPosition = home + Vector3.UnitX * (Drift * Time.Wave(time, 0.11f));
        Object.Get<Sprite>()!.Alpha = 0.7f + 0.3f * Time.Wave(time, 0.4f);
    }
}

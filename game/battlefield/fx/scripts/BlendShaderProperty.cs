namespace Skirmora.FX;

/// <summary>Blends from one value to another when its object is switched on, and optionally back again.</summary>
/// <param name="apply">Applies the blended value, such as the strength of a flash.</param>
public sealed class BlendShaderProperty(Action<float> apply) : Component
{
    public float StartValue { get; init; }
    public float EndValue { get; init; } = 1;

    // In seconds.
    public float Duration { get; init; } = 1;
    public float StartDelay { get; init; }
    public float BlendBackDelay { get; init; }
    public bool BlendBack { get; init; }

    protected override void Created() => apply(StartValue);

    protected override void Activated()
    {
        Object.Tween(StartValue, EndValue, Duration, apply).After(StartDelay).Eased(Ease.Linear);
        if (BlendBack)
            Object.Tween(EndValue, StartValue, Duration, apply).After(StartDelay + Duration + BlendBackDelay).Eased(Ease.Linear);
    }
}

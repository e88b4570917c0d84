namespace Skirmora.FX;

/// <summary>Makes the light of a glowing picture fade or flicker, optionally after a delay.</summary>
/// <param name="light">The sprite whose alpha is the brightness of the light.</param>
public sealed class Lighting(Sprite light) : Component, IFrame
{
    float change;
    bool isFlashing, isHeld, isGoingDown;
    float keepLeft, intensity;

    /// <summary>How much the brightness changes per second.</summary>
    public float Change { get; init; } = 1;

    /// <summary>How many seconds the light is off at first.</summary>
    public float FlashTimer { get; init; }

    // In seconds: when a fading light starts to brighten again and when its brightness freezes (0 for never), and for how long it freezes (0 for ever).
    public float RevOnTime { get; init; }
    public float KeepOnTime { get; init; }
    public float KeepTime { get; init; }

    /// <summary>Whether the light flickers between a minimum and a maximum brightness.</summary>
    public bool Flashes { get; init; }
    public float MinLight { get; init; }
    public float MaxLight { get; init; } = 1;

    /// <summary>
    /// How many seconds the light flickers before it fades (0 for ever). The next two values are the speed of the fade and the brightness at which it
    /// starts. If that speed is 0, the light fades from its current brightness, at the speed of <see cref="Change"/>.
    /// </summary>
    public float FlashingOff { get; init; }
    public float FlashingOffPower { get; init; }
    public float FlashingOffIntensity { get; init; } = 1;

    protected override void Activated()
    {
        (change, isFlashing, isHeld, isGoingDown, keepLeft, intensity) = (Change, Flashes, false, false, KeepTime, MaxLight);
        light.IsEnabled = FlashTimer <= 0;
        DoAfter(FlashTimer, TurnOn);
        DoAfter(RevOnTime, TurnRound);
        DoAfter(KeepOnTime, Hold);
        DoAfter(FlashingOff, Calm);
    }

    Action TurnOn => field ??= () => light.IsEnabled = true;
    Action TurnRound => field ??= () => change = -change;
    Action Hold => field ??= () => isHeld = true;
    Action Calm => field ??= StopFlashing;

    void DoAfter(float seconds, Action deed)
    {
        if (seconds > 0)
            After(seconds, deed);
    }

    void StopFlashing()
    {
        isFlashing = false;
        if (FlashingOffPower > 0)
            (intensity, change) = (FlashingOffIntensity, FlashingOffPower);
    }

    void IFrame.Frame()
    {
        if (isFlashing)
            Swing();
        else if (intensity > 0 && light.IsEnabled && !isHeld)
            intensity -= change * Time.Delta;
        if (isHeld && keepLeft > 0 && (keepLeft -= Time.Delta) <= 0)
            isHeld = false;
        light.Alpha = Math.Clamp(intensity, 0, 1);
    }

    void Swing()
    {
        intensity += (isGoingDown ? -change : change) * Time.Delta;
        if (isGoingDown ? intensity <= MinLight : intensity > MaxLight)
            isGoingDown = !isGoingDown;
    }
}

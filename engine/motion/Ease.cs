namespace Skirmora.Engine;

/// <summary>The curves that a tween can follow. They map elapsed time to progress, both from 0 to 1.</summary>
public static class Ease
{
    // Makes Back overshoot by a tenth of the distance.
    const float Pull = 1.70158f;

    public static readonly Func<float, float> Linear = share => share;

    public static readonly Func<float, float> InSine = share => 1 - MathF.Cos(share * MathF.PI / 2);
    public static readonly Func<float, float> OutSine = Out(InSine);
    public static readonly Func<float, float> InOutSine = InOut(InSine);

    public static readonly Func<float, float> InQuad = share => share * share;
    public static readonly Func<float, float> OutQuad = Out(InQuad);
    public static readonly Func<float, float> InOutQuad = InOut(InQuad);

    public static readonly Func<float, float> InQuint = share => share * share * share * share * share;
    public static readonly Func<float, float> OutQuint = Out(InQuint);
    public static readonly Func<float, float> InOutQuint = InOut(InQuint);

    public static readonly Func<float, float> InExpo = share => share <= 0 ? 0 : MathF.Pow(2, 10 * (share - 1));
    public static readonly Func<float, float> OutExpo = Out(InExpo);
    public static readonly Func<float, float> InOutExpo = InOut(InExpo);

    /// <summary>Pulls back before it sets off.</summary>
    public static readonly Func<float, float> InBack = Back(Pull);

    /// <summary>Overshoots its end and settles.</summary>
    public static readonly Func<float, float> OutBack = Out(InBack);

    // Each half covers half the distance, so it needs a stronger pull to look the same.
    public static readonly Func<float, float> InOutBack = InOut(Back(Pull * 1.525f));

    public static readonly Func<float, float> OutBounce = Bounce;
    public static readonly Func<float, float> InBounce = Out(Bounce);
    public static readonly Func<float, float> InOutBounce = InOut(InBounce);

    /// <summary>The curve of tweens that don't set one.</summary>
    public static readonly Func<float, float> Default = OutQuad;

    /// <summary>Reverses a curve: one that started slowly now ends slowly.</summary>
    static Func<float, float> Out(Func<float, float> course) => share => 1 - course(1 - share);

    static Func<float, float> InOut(Func<float, float> course) =>
        share => share < 0.5f ? course(2 * share) / 2 : 1 - course(2 - 2 * share) / 2;

    static Func<float, float> Back(float pull) => share => share * share * (share + pull * (share - 1));

    /// <summary>Falls and bounces three times, each bounce half as long as the last.</summary>
    static float Bounce(float share) => share switch
    {
        < 4 / 11f => Fall(share),
        < 8 / 11f => Fall(share - 6 / 11f) + 3 / 4f,
        < 10 / 11f => Fall(share - 9 / 11f) + 15 / 16f,
        _ => Fall(share - 21 / 22f) + 63 / 64f,
    };

    static float Fall(float share) => share * share * (121 / 16f);
}

using System.Numerics;

namespace Skirmora.Art;

/// <summary>How feet move in a run, so that they don't slide over the ground.</summary>
static class Gait
{
    public const int Frames = 8;

    const float StandingPart = .25f;

    /// <summary>How far one cycle carries the figure if its feet reach that far to the front and to the back.</summary>
    public static float Stride(float reach) => 2 * reach / StandingPart;

    /// <summary>A foot's place, measured from where it rests: it moves back with the ground, then kicks up and swings forwards.</summary>
    public static Vector3 Foot(float phase, float reach, float lift)
    {
        phase -= MathF.Floor(phase);
        if (phase <= StandingPart)
            return new(0, 0, reach * (1 - 2 * phase / StandingPart));
        var flight = (phase - StandingPart) / (1 - StandingPart);
        return new(0, lift * MathF.Sin(MathF.PI * MathF.Pow(flight, .7f)), -1.1f * reach * MathF.Cos(MathF.PI * flight));
    }
}

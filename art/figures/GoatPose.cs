using System.Numerics;

namespace Skirmora.Art;

/// <summary>How a goat stands in one frame: the phase of its gallop, null while it stands, and how far its head is lowered.</summary>
sealed record GoatPose(float? Gallop = null, float HeadLow = 0, float Lift = 0, float Forwards = 0, float Sparkle = 0)
{
    const float Reach = 15;

    public static readonly float Stride = Gait.Stride(Reach);

    public static readonly Move<GoatPose>[] All =
    [
        new("idle",
        [
            new(),
            new(HeadLow: .25f, Lift: -1, Sparkle: .4f),
            new(HeadLow: .5f, Lift: -2, Sparkle: .8f),
            new(HeadLow: .6f, Lift: -2, Sparkle: 1),
            new(HeadLow: .5f, Lift: -1, Sparkle: .7f),
            new(HeadLow: .2f, Sparkle: .3f),
        ]),
        new("run", [.. Enumerable.Range(0, Gait.Frames).Select(Run)]),
        new("attack",
        [
            new(HeadLow: -.3f, Forwards: -5),
            new(HeadLow: .2f, Forwards: -8, Lift: 5),
            new(HeadLow: 1, Forwards: 6, Lift: 4),
            new(HeadLow: 1.1f, Forwards: 15, Lift: -2),
            new(HeadLow: .9f, Forwards: 10, Lift: -1),
            new(HeadLow: .3f, Forwards: 2),
        ]),
    ];

    static GoatPose Run(int frame)
    {
        var phase = frame / (float)Gait.Frames;
        return new(phase, HeadLow: .2f, Lift: 4 - 4 * MathF.Cos(2 * MathF.Tau * (phase - .1f)), Sparkle: .3f + .15f * (frame % 4));
    }

    /// <summary>Where a foot is, measured from where it rests: the hind feet follow the front feet, and the right ones the left.</summary>
    public Vector3 Foot(bool front, int side) =>
        Gallop is { } phase ? Gait.Foot(phase + (front ? 0 : .45f) + (side > 0 ? .1f : 0), Reach, lift: 12) : Vector3.Zero;
}

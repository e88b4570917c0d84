namespace Skirmora.Art;

/// <summary>How the dragon flies in one frame: the phase of its wing beat and the size of its flame.</summary>
sealed record DragonPose(float Beat, float Flame = 0, float Lean = 0)
{
    const int Frames = 8;

    // The fire bursts out in the third frame and dies down in the last.
    static readonly float[] Flames = [0, 0, .35f, .7f, 1, 1, .8f, .4f];

    static readonly DragonPose[] Flight = [.. Beats().Select(beat => new DragonPose(beat, Lean: .1f))];

    public static readonly Move<DragonPose>[] All =
    [
        new("idle", Flight),
        new("run", Flight),
        new("shoot", [.. Beats().Zip(Flames, (beat, flame) => new DragonPose(beat, flame, Lean: .1f))]),
    ];

    static IEnumerable<float> Beats() => Enumerable.Range(0, Frames).Select(frame => frame / (float)Frames);
}

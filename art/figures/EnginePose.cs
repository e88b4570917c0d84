namespace Skirmora.Art;

/// <summary>How a siege engine stands in one frame.</summary>
/// <param name="Turn">The rotation of the wheels, in radians.</param>
/// <param name="Drawn">1 when ready to shoot, 0 after the shot.</param>
sealed record EnginePose(float Turn = 0, float Drawn = 1, bool Loaded = true, float Recoil = 0)
{
    const int Frames = 4;

    public const float WheelRadius = 17;

    // Four spokes look the same after a quarter turn.
    public const float Stride = MathF.PI / 2 * WheelRadius;

    /// <summary>It shoots in the fourth frame.</summary>
    public static readonly Move<EnginePose>[] All =
    [
        new("idle", [new()]),
        new("run", [.. Enumerable.Range(0, Frames).Select(frame => new EnginePose(MathF.PI / 2 * frame / Frames, Recoil: frame % 2))]),
        new("shoot",
        [
            new(),
            new(Drawn: 1.1f),
            new(Drawn: 1.15f),
            new(Drawn: .25f, Loaded: false, Recoil: 3),
            new(Drawn: -.1f, Loaded: false, Recoil: 4),
            new(Drawn: .05f, Loaded: false, Recoil: 2),
            new(Drawn: .4f, Loaded: false),
            new(Drawn: .8f, Loaded: false),
        ]),
    ];
}

namespace Skirmora;

/// <summary>Moves the water around an island: swells roll in from the open sea, and small waves run to the beach.</summary>
public sealed class Sea(string island, Coast coast, Color water) : Component, IFrame
{
    const int SwellCount = 3, WaveCount = 60;

    /// <summary>The initial size of a swell relative to the island, and how many seconds it takes to reach the island.</summary>
    const float SwellStart = 1.09f, SwellSeconds = 12;

    const float WaveFramesPerSecond = 5, WaveSpeed = 1.3f, SurfSpeed = 1.9f;

    /// <summary>The smallest distance between small waves and the coast, and the distance from which they roll towards a beach as surf.</summary>
    const float Reach = 3.5f, SurfReach = 9;

    /// <summary>The colour that is mixed with the water's colour to make swells brighter.</summary>
    static readonly Color Surf = Color.Of(0xA8EAFF);

    struct Wave
    {
        public Sprite Sprite;
        public Picture[] Frames;
        public FlipBook Book;
        public Vector3 Velocity;
        public float Rest;
    }

    readonly Picture[] waveFrames = Pictures.Frames("water/wave"), surfFrames = Pictures.Frames("water/surf");
    readonly Sprite[] swells = new Sprite[(int)MathF.Ceiling(SwellCount * OptionController.DrawnShare)];
    readonly Wave[] waves = new Wave[WaveCount];

    protected override void Created()
    {
        // Swells are drawn below the shallow water in the island's picture, and small waves above it.
        foreach (ref var swell in swells.AsSpan())
            swell = Add(new Sprite(island) { Order = -20, Flash = Color.Lerp(water, Surf, 0.2f) });
        foreach (ref var wave in waves.AsSpan())
            wave.Sprite = Add(new Sprite { Order = -9 });
    }

    Sprite Add(Sprite sprite)
    {
        sprite.Lies = true;
        Object.Children.Add(new SceneObject { Components = { sprite } });
        return sprite;
    }

    void IFrame.Frame()
    {
        if (Camera.Main is not { } camera)
            return;
        camera.Background = water;
        // Swells are as large as the island. Drawing them while only land is in view would waste most of the frame's time.
        var isSeen = coast.IsSeenBy(camera, Object) || !coast.Surrounds(Helpers.Vector3ToVector2(Object.ToLocal(camera.Center)));
        for (var i = 0; i < swells.Length; i++)
        {
            var way = (float)((Time.Now / SwellSeconds + (double)i / swells.Length) % 1);
            swells[i].IsEnabled = isSeen;
            swells[i].Object.LocalScale = new(float.Lerp(SwellStart, 1, way));
            swells[i].Alpha = Math.Min(1, way * 3) * 0.55f;
        }
        for (var i = 0; i < WaveCount; i++)
            Advance(ref waves[i]);
    }

    void Advance(ref Wave wave)
    {
        wave.Rest -= Time.Delta;
        if (wave.Rest <= 0 && wave.Book.HasEnded)
            Begin(ref wave);
        wave.Book.Advance(Time.Delta);
        wave.Sprite.Picture = wave.Book.HasEnded ? null : wave.Frames[wave.Book.Frame];
        wave.Sprite.Object.LocalPosition += wave.Velocity * Time.Delta;
    }

    /// <summary>
    /// Starts a wave at a random point in the view. If that point isn't water, no wave appears until the next try. This spreads waves evenly over the
    /// water.
    /// </summary>
    void Begin(ref Wave wave)
    {
        wave.Rest = Dice.Effects.Float(0.2f, 1.5f);
        if (Camera.Main is not { } camera)
            return;
        var place = camera.ToGround(new(Dice.Effects.Float(0, Screen.Width), Dice.Effects.Float(0, Screen.Height)));
        var point = Helpers.Vector3ToVector2(Object.ToLocal(place));
        if (!coast.IsWater(point, Reach))
            return;
        var toBeach = Helpers.Vector2ToVector3(coast.NearestTo(point) - point);
        var isSurf = toBeach.Length() < SurfReach && !coast.IsSteep;
        wave.Velocity = toBeach.Direction() * (isSurf ? SurfSpeed : WaveSpeed);
        wave.Sprite.Object.Position = place;
        wave.Sprite.Object.LocalAngle = isSurf ? toBeach.Angle() : 0;
        wave.Frames = isSurf ? surfFrames : waveFrames;
        wave.Book = new(0, 0, wave.Frames.Length, WaveFramesPerSecond * Dice.Effects.Float(0.7f, 1.3f), loops: false);
    }
}

namespace Skirmora;

/// <summary>Moves the water around an island: swells roll in to its beach, and small waves come and go where the camera looks.</summary>
public sealed class Sea(string island, Coast coast) : Component, IFrame
{
    /// <summary>Under the island, so that a swell ends at its shallow water.</summary>
    const short SwellOrder = -20;

    const int SwellCount = 3, WaveCount = 26;

    /// <summary>How much wider than the island a swell begins, and how long it takes to reach it.</summary>
    const float SwellStart = 1.09f, SwellSeconds = 12;

    const float WaveFramesPerSecond = 5;

    /// <summary>Small waves keep so far away from the coast.</summary>
    const float ShallowWidth = 15;

    struct Wave
    {
        public Sprite Sprite;
        public FlipBook Book;
        public float Rest;
    }

    readonly Picture[] waveFrames = Pictures.Frames("water/wave");
    readonly Sprite[] swells = new Sprite[SwellCount];
    readonly Wave[] waves = new Wave[WaveCount];

    protected override void Created()
    {
        foreach (ref var swell in swells.AsSpan())
            swell = Add(new Sprite(island) { Order = SwellOrder, Flash = Color.Of(0x49AFD6) });
        foreach (ref var wave in waves.AsSpan())
            wave.Sprite = Add(new Sprite { Order = SwellOrder + 1 });
    }

    Sprite Add(Sprite sprite)
    {
        sprite.Lies = true;
        Object.Children.Add(new SceneObject { Components = { sprite } });
        return sprite;
    }

    public void Frame()
    {
        for (var i = 0; i < SwellCount; i++)
        {
            var way = (float)(Time.Now / SwellSeconds + (float)i / SwellCount) % 1;
            swells[i].Object.LocalScale = new(float.Lerp(SwellStart, 1, way));
            swells[i].Alpha = Math.Min(1, way * 3) * 0.55f;
        }
        for (var i = 0; i < WaveCount; i++)
            Advance(ref waves[i]);
    }

    void Advance(ref Wave wave)
    {
        wave.Rest -= Time.Delta;
        wave.Book.Advance(Time.Delta);
        if (wave.Book.HasEnded && wave.Rest <= 0)
            Move(ref wave);
        wave.Sprite.Picture = wave.Book.HasEnded ? null : waveFrames[wave.Book.Frame];
    }

    /// <summary>Lets the wave begin again somewhere in the view. Where that is no open water, it rests, so that all water has equally many.</summary>
    void Move(ref Wave wave)
    {
        wave.Rest = Dice.Effects.Float(0.5f, 2.5f);
        if (Camera.Main is not { } camera)
            return;
        var place = camera.ToGround(new(Dice.Effects.Float(0, Screen.Width), Dice.Effects.Float(0, Screen.Height)));
        if (coast.DepthAt(new(place.X, place.Z)) < ShallowWidth)
            return;
        wave.Sprite.Object.Position = place;
        wave.Book = new(0, 0, waveFrames.Length, WaveFramesPerSecond * Dice.Effects.Float(0.7f, 1.3f), loops: false);
    }
}

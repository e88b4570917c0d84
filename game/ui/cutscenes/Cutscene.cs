namespace Skirmora.UI;

/// <summary>A short scene that fills the screen between two black bars.</summary>
abstract class Cutscene : Element
{
    const float BarHeight = 84;

    const float SecondsOfFade = 0.5f;

    readonly Image[] bars = [Bar(Spot.Top), Bar(Spot.Bottom)];

    Voice? music;

    /// <summary>Holds everything between the bars.</summary>
    protected Element Stage { get; } = new TallStage(1.5f) { Stretch = Vector2.One };

    protected Cutscene()
    {
        Stretch = Vector2.One;
        TakesPresses = true;
    }

    static Image Bar(Vector2 side) => new() { Anchor = side, Stretch = Vector2.UnitX, Size = new(0, BarHeight), Color = Color.Black };

    /// <summary>Puts the stage on top of a background that fills the screen.</summary>
    protected void Build(params Element[] background)
    {
        foreach (var part in background)
            Children.Add(part);
        Children.Add(Stage);
        foreach (var bar in bars)
            Children.Add(bar);
    }

    public void Begin()
    {
        IsActiveSelf = true;
        Alpha = 0;
        this.FadeTo(1, 0.2f);
        music = AudioLocator.GetAudio().CreateLoop(SoundId.CutsceneBGM);
        music?.Play();
        AudioLocator.GetAudio().HoldBackMusic(true);
        Play();
    }

    public void End()
    {
        this.StopTweens();
        IsActiveSelf = false;
        AudioLocator.GetAudio().HoldBackMusic(false);
        // The parent fades the music out, because this element is no longer active.
        if (music is { } fading)
            Parent?.Tween(fading.Volume, 0, SecondsOfFade, volume => fading.Volume = volume).OnEnd(fading.Stop);
    }

    /// <summary>Starts the scene from the beginning. All its animations must belong to this element, so that they end with it.</summary>
    protected abstract void Play();
}

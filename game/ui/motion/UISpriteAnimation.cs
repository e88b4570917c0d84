namespace Skirmora.UI;

/// <summary>Plays an animation on its image whenever the image is shown, and can repeat it after a pause.</summary>
public sealed class UISpriteAnimation(string animation, float framesPerSecond) : Component
{
    readonly Picture[] sprites = Pictures.Frames(animation);
    Tween? playing;

    /// <summary>Seconds until the animation first plays.</summary>
    public float Delay { get; init; } = 0.5f;

    /// <summary>Seconds until it plays again; null to play it once.</summary>
    public float? LoopDelay { get; init; }

    /// <summary>Called each time the animation ends.</summary>
    public Action? OnComplete { get; init; }

    protected override void Activated()
    {
        ((Image)Object).Picture = sprites[0];
        After(Delay, Play);
    }

    protected override void Deactivated()
    {
        CancelAll();
        playing?.Stop();
    }

    void Play() => playing = ((Image)Object).Play(sprites, framesPerSecond).OnEnd(() =>
    {
        OnComplete?.Invoke();
        if (LoopDelay is { } pause)
            After(pause, Play);
    });
}

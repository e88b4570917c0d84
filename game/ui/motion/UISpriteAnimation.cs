namespace Skirmora.UI;

/// <summary>Plays the pictures of an animation on its image whenever that is shown, and again after a pause.</summary>
public sealed class UISpriteAnimation(string animation, float framesPerSecond) : Component
{
    readonly Picture[] sprites = Pictures.Frames(animation);
    Tween? playing;

    /// <summary>Seconds before the first round.</summary>
    public float Delay { get; init; } = 0.5f;

    /// <summary>Seconds between two rounds; null to play once.</summary>
    public float? LoopDelay { get; init; }

    /// <summary>Called after each round, so that something else can follow.</summary>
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

namespace Skirmora.FX;

/// <summary>Lets a sprite play the frames of a picture, over and over or once.</summary>
public sealed class MeshAnime(Sprite sprite, string pictures) : Component, IFrame
{
    readonly Picture[] frames = Pictures.Frames(pictures);
    float timer;

    /// <summary>Frames a second.</summary>
    public float AnimeSpeed { get; init; } = 30;

    /// <summary>Rests on the last frame.</summary>
    public bool IsOnce { get; init; }

    /// <summary>Seconds before it begins.</summary>
    public float Delay { get; init; }

    /// <summary>Seconds for which nothing is seen between two plays.</summary>
    public float Pause { get; init; }

    protected override void Activated() => (timer, sprite.Picture) = (-Delay, null);

    void IFrame.Frame()
    {
        timer += Time.Delta;
        var length = frames.Length / AnimeSpeed;
        if (timer >= length && !IsOnce)
            timer -= length + Pause;
        sprite.Picture = timer < 0 ? null : frames[Math.Min((int)(timer * AnimeSpeed), frames.Length - 1)];
    }
}

namespace Skirmora.FX;

/// <summary>Makes a sprite play the frames of a picture, over and over or once.</summary>
public sealed class MeshAnime(Sprite sprite, string pictures) : Component, IFrame
{
    readonly Picture[] frames = Pictures.Frames(pictures);
    float timer;

    /// <summary>In frames per second.</summary>
    public float AnimeSpeed { get; init; } = 30;

    /// <summary>Whether it stops at the last frame.</summary>
    public bool IsOnce { get; init; }

    /// <summary>How many seconds it waits before it begins.</summary>
    public float Delay { get; init; }

    /// <summary>How many seconds it is invisible between two plays.</summary>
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

namespace Skirmora.Engine;

/// <summary>A source that plays one clip at a time. The engine keeps track of its position; the window makes it audible.</summary>
public sealed class Voice(Channel channel)
{
    float position;

    public Channel Channel { get; internal set; } = channel;

    /// <summary>Set for a voice that is reused for other sounds once it has ended.</summary>
    internal bool IsLent { get; init; }

    /// <summary>The clip that it plays; a new one starts from the beginning.</summary>
    public Clip? Clip
    {
        get;
        set
        {
            field = value;
            Position = 0;
        }
    }

    /// <summary>The volume as a factor: 1 is as loud as the recording.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>A factor for the speed, and so for the pitch.</summary>
    public float Pitch { get; set; } = 1;

    public bool IsLooping { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds since the start of the clip.</summary>
    public float Position
    {
        get => position;
        set
        {
            position = value;
            Cue++;
        }
    }

    /// <summary>A number that changes whenever playback jumps to another position, so that the window notices.</summary>
    public int Cue { get; private set; }

    /// <summary>Plays the clip from the current position on.</summary>
    public void Play()
    {
        if (IsPlaying || Clip == null)
            return;
        IsPlaying = true;
        Sounds.Playing.Add(this);
    }

    /// <summary>Stops playing, and returns to the start of the clip.</summary>
    public void Stop()
    {
        IsPlaying = false;
        Position = 0;
        if (Sounds.Playing.Remove(this) && IsLent)
            Sounds.Spare.Push(this);
    }

    internal void Advance(float seconds)
    {
        position += seconds * Pitch;
        var length = Clip?.Length ?? 0;
        if (position < length)
            return;
        if (IsLooping && length > 0)
            position %= length;
        else
            Stop();
    }
}

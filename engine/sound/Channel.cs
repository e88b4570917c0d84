namespace Skirmora.Engine;

/// <summary>A group of sounds with its own volume, mixed into its parent.</summary>
public sealed class Channel(string name, Channel? parent = null)
{
    /// <summary>At or below this volume, nothing can be heard.</summary>
    public const float Silence = -80;

    public string Name => name;
    public Channel? Parent => parent;

    /// <summary>In decibels; 0 leaves the sounds as loud as they are.</summary>
    public float Volume { get; set; }

    /// <summary>How much of the low frequencies is cut off, from 0 to 1.</summary>
    public float HighPass { get; set; }

    /// <summary>Silences the channel without changing its volume.</summary>
    public bool IsMuted { get; set; }

    /// <summary>The factor by which the channel and its parents change a sound's volume.</summary>
    public float Gain => IsMuted || Volume <= Silence ? 0 : MathF.Pow(10, Volume / 20) * (parent?.Gain ?? 1);
}

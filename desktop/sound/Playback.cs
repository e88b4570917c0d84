using Microsoft.Xna.Framework.Audio;

namespace Skirmora.Desktop;

/// <summary>Plays one of the engine's voices on the sound device.</summary>
class Playback : IDisposable
{
    /// <summary>The device is slightly behind the engine's clock: a clip that ended by itself keeps playing for this many seconds.</summary>
    const float Delay = 0.15f;

    float secondsLeft;
    bool hasBegun;

    /// <summary>Null as long as there is nothing to hear yet.</summary>
    public SoundEffectInstance? Output { get; set; }

    /// <summary>Called once a frame: applies the voice's volume and pitch.</summary>
    public virtual void Follow(Voice voice)
    {
        secondsLeft = voice.IsLooping ? float.PositiveInfinity : voice.Clip!.Length - voice.Position;
        if (Output == null)
            return;
        Output.Volume = Math.Clamp(voice.Volume * voice.Channel.Gain, 0, 1);
        Output.Pitch = Math.Clamp(MathF.Log2(voice.Pitch), -1, 1);
        if (!hasBegun)
            Output.Play();
        hasBegun = true;
    }

    /// <summary>
    /// Whether the sound can be disposed now that its voice has ended. If the voice was stopped early, that's right away; otherwise, once the device
    /// has played the rest.
    /// </summary>
    public bool HasRungOut() => secondsLeft > Delay || IsSilent;

    protected virtual bool IsSilent => Output is not { State: not SoundState.Stopped };

    public virtual void Dispose() => Output?.Dispose();
}

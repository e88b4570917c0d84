namespace Skirmora.Quillfen.Sound;

/// <summary>Plays the music of either the menu or the battle: repeats one piece until it crossfades to another.</summary>
/// <param name="owner">The object that runs the fades, which stop if it is destroyed.</param>
/// <param name="onVolume">The volume, in decibels, while this music is the one being heard.</param>
sealed class MusicPlayer(SceneObject owner, Channel parent, string name, float onVolume)
{
    /// <summary>How many seconds a crossfade at speed 1 takes to fade in the new piece, and to fade out the old one.</summary>
    const float SecondsIn = 1 / 2f, SecondsOut = 1 / 0.9f;

    readonly Channel channel = new(name, parent) { Volume = Channel.Silence };

    /// <summary>Silent until there is a first piece.</summary>
    Voice voice = new(parent);
    Tween turn, fade;

    /// <summary>Fades this music in, from the start of its piece.</summary>
    public void BeginTurn(float speed)
    {
        Restart();
        voice.Play();
        BlendChannel(onVolume, SecondsIn / speed);
    }

    public void EndTurn(float speed) => BlendChannel(Channel.Silence, SecondsOut / speed).OnEnd(() => voice.Stop());

    Tween BlendChannel(float decibels, float seconds)
    {
        turn.Stop();
        return turn = owner.Tween(channel, channel.Volume, decibels, seconds, static (channel, value) => channel.Volume = value).Eased(Ease.Linear);
    }

    public void Restart() => voice.Position = 0;

    /// <summary>Plays a piece at once. If it is already playing and no position is given, only its volume changes.</summary>
    public void Play(Clip clip, float volume, float position)
    {
        if (!IsPlaying(clip) || position > 0)
        {
            voice.Stop();
            voice = Start(clip, position);
        }
        Fade(volume, seconds: 0);
    }

    /// <summary>Crossfades to a piece.</summary>
    public void BlendTo(Clip clip, float volume, float position, float speed)
    {
        if (!voice.IsPlaying)
        {
            Play(clip, volume, position);
            return;
        }
        if (!IsPlaying(clip))
        {
            fade.Stop();
            Lead(voice, 0, SecondsOut / speed).OnEnd(voice.Stop);
            voice = Start(clip, position);
        }
        Fade(volume, SecondsIn / speed);
    }

    /// <summary>Fades the piece to another volume.</summary>
    public void Fade(float volume, float seconds)
    {
        fade.Stop();
        if (seconds > 0 && voice.IsPlaying)
            fade = Lead(voice, volume, seconds);
        else
            voice.Volume = volume;
    }

    Tween Lead(Voice voice, float volume, float seconds) =>
        owner.Tween(voice, voice.Volume, volume, seconds, static (voice, value) => voice.Volume = value).Eased(Ease.Linear);

    bool IsPlaying(Clip clip) => voice.IsPlaying && voice.Clip == clip;

    Voice Start(Clip clip, float position)
    {
        var started = new Voice(channel) { Clip = clip, Position = position, Volume = 0, IsLooping = true };
        started.Play();
        return started;
    }
}

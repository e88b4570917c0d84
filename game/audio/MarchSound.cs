namespace Skirmora.Quillfen.Sound;

/// <summary>The sound of an army's steps. It begins when the army walks, and fades when the army stops, falls or is far away.</summary>
sealed class MarchSound
{
    /// <summary>Seconds for fading in or out, and for changing between the pitches of a whole and a split army.</summary>
    const float BlendSeconds = 0.5f;

    readonly SwarmGroupController army;
    readonly Voice steps;
    readonly float fullVolume;

    /// <summary>A random factor for the pitch, so that no two armies sound the same.</summary>
    readonly float tone = Dice.Effects.Float(0.94f, 1.06f);
    float volume, pitch = 1;

    /// <param name="steps">The looping sound of the army's steps.</param>
    public MarchSound(SwarmGroupController army, Voice steps) => (this.army, this.steps, fullVolume) = (army, steps, steps.Volume);

    public void Frame(float seconds)
    {
        var isWalking = army.IsAlive() && army.GetAverangeSwarmSpeed() > 0;
        volume = Blend(volume, isWalking ? 1 : 0, seconds);
        pitch = Blend(pitch, army.IsSplitActive ? Balancing.Instance.SplitWalkSoundPitch : 1, seconds);
        steps.Volume = fullVolume * volume * Nearness();
        steps.Pitch = tone * pitch;
        if (steps.Volume > 0)
            steps.Play();
        else
            Stop();
    }

    public void Stop()
    {
        if (steps.IsPlaying)
            steps.Stop();
    }

    static float Blend(float value, float target, float seconds) =>
        value + Math.Clamp(target - value, -seconds / BlendSeconds, seconds / BlendSeconds);

    /// <summary>1 for the player's own army; other armies are quieter the farther they are from it.</summary>
    float Nearness() => SwarmGroupController.Instance is { } own && own != army
        ? Math.Max(0, 1 - Vector3.Distance(own.GetLastKnownPlace(), army.GetLastKnownPlace()) / Balancing.Instance.ArmySoundCutoffDistance)
        : 1;
}

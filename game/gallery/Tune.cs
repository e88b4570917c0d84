namespace Skirmora;

/// <summary>Plays a piece of music over and over while it is on.</summary>
public sealed class Tune(string file) : Component
{
    readonly Voice voice = new(Sounds.Music) { Clip = Sounds.Find(file), IsLooping = true };

    protected override void Activated() => voice.Play();
    protected override void Deactivated() => voice.Stop();
}

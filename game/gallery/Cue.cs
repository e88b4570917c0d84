namespace Skirmora;

/// <summary>Runs an action after a delay, which gives everything that it needs time to load.</summary>
sealed class Cue(float seconds, Action begin) : Component
{
    protected override void Started() => After(seconds, begin);
}

namespace Skirmora;

/// <summary>Starts a piece of the gallery once everything that it needs is there.</summary>
sealed class Cue(float seconds, Action begin) : Component
{
    protected override void Started() => After(seconds, begin);
}

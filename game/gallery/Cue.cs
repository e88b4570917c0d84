namespace Skirmora;

/// <summary>Runs an action after a delay, when everything that it needs is loaded.</summary>
sealed class Cue(float seconds, Action begin) : Component
{
    protected override void Started() => After(seconds, begin);
}

namespace Skirmora;

/// <summary>Runs an action after a delay, so that everything it needs can load first.</summary>
sealed class Cue(float seconds, Action begin) : Component
{
    protected override void Started() => After(seconds, begin);
}

namespace Skirmora;

/// <summary>Lets a piece of the gallery begin once all that it needs is there.</summary>
sealed class Cue(float seconds, Action begin) : Component
{
    protected override void Started() => After(seconds, begin);
}

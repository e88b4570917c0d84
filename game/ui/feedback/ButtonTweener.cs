namespace Skirmora.UI.Feedback;

/// <summary>When an enemy approaches from behind, shakes the button that splits the army, because splitting would help.</summary>
public sealed class ButtonTweener(IngameButtonType type) : Component
{
    /// <summary>The minimum number of seconds from one shake to the next. One shake takes slightly less.</summary>
    const float ReplayTime = 1.1f;

    double replayEnd;

    protected override void Activated()
    {
        if (type == IngameButtonType.Split)
            Hear(SetSwarmIndicator.OnFocusStarted, HandleOnFocusStarted);
    }

    void HandleOnFocusStarted()
    {
        if (Time.Now < replayEnd)
            return;
        replayEnd = Time.Now + ReplayTime;
        Object.CompleteTweens();
        Object.PunchScale(0.25f, 1, vibrato: 6);
    }
}

namespace Skirmora.UI.Feedback;

/// <summary>Shakes the button that would help now: the one for splitting, when an enemy comes from behind.</summary>
public sealed class ButtonTweener(IngameButtonType type) : Component
{
    /// <summary>Seconds until it may shake again, which is longer than the shaking itself.</summary>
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

namespace Skirmora;

/// <summary>Checks during a match whether this machine and its connection are fast enough for the role of master.</summary>
public sealed class PerformanceMonitorController : Component
{
    const int FirstMinFramesPerSec = 30, FirstMaxPing = 250;

    int violations;
    int lastFrame;
    double lastTime;

    /// <summary>Raised when too many samples in a row were bad.</summary>
    public static Signal OnPerformanceViolation { get; } = new();

    /// <summary>Seconds between two samples.</summary>
    public float Frequency { get; init; } = 1;

    public int TargetMinFramesPerSec { get; private set; } = FirstMinFramesPerSec;

    /// <summary>The highest ping that counts as good, in milliseconds.</summary>
    public int TargetMaxPing { get; private set; } = FirstMaxPing;

    /// <summary>How many bad samples in a row are too many.</summary>
    public int MaxViolations { get; init; } = 10;

    public int FramesPerSec { get; private set; }
    public int CurrentPing { get; private set; }

    protected override void Activated() => Hear(TimeController.OnTimeIsRunning, HandleOnTimeIsRunning);

    protected override void Deactivated()
    {
        Cancel(TakeSample);
    }

    void HandleOnTimeIsRunning(bool isRunning)
    {
        violations = 0;
        // Measurements from the menu or an earlier battle don't apply to this match.
        if (isRunning)
            (TargetMinFramesPerSec, TargetMaxPing) = (FirstMinFramesPerSec, FirstMaxPing);
        Remember();
        Cancel(TakeSample);
        Every(Frequency, TakeSample, firstAfter: Frequency);
    }

    void Remember() => (lastFrame, lastTime) = (Time.FrameCount, Time.Real);

    void TakeSample()
    {
        CurrentPing = Multiplayer.Client.Ping;
        FramesPerSec = (int)Math.Round((Time.FrameCount - lastFrame) / (Time.Real - lastTime));
        Remember();
        var isBad = FramesPerSec < TargetMinFramesPerSec || CurrentPing > TargetMaxPing;
        violations = isBad ? violations + 1 : 0;
        if (violations < MaxViolations)
            return;
        OnPerformanceViolation.Raise();
        violations = 0;
        // Be less strict next time, in case nobody else is faster.
        TargetMinFramesPerSec -= 5;
        TargetMaxPing += 50;
    }
}

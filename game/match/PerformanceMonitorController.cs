namespace Skirmora;

/// <summary>Watches in a match whether this machine and its connection are fast enough to decide for everybody.</summary>
public sealed class PerformanceMonitorController : Component
{
    const int FirstMinFramesPerSec = 30, FirstMaxPing = 250;

    int violations;
    int lastFrame;
    double lastTime;

    /// <summary>Raised when all samples of some seconds were bad.</summary>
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
        // A slow menu, or a slow battle before, says nothing about this one.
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
        // If nobody else can do better, there is no point in asking again so soon.
        TargetMinFramesPerSec -= 5;
        TargetMaxPing += 50;
    }
}

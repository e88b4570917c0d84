namespace Skirmora;

// Adjusts the graphics quality to the machine: first to its hardware, then to how fast it draws a match.
public sealed partial class OptionController
{
    const int FewCores = 2;
    const int LowFps = 30;
    const int HighFps = 50;
    const int LeastSamples = 20;
    const int MostSamples = 150;

    readonly List<float> measuredFps = [];

    public bool IsRunningPerformanceTest { get; private set; }

    static bool DidInitialPerformanceCheck
    {
        get => Settings.Int("DidInitialPerformanceCheck") > 0;
        set => Settings.SetInt("DidInitialPerformanceCheck", value ? 1 : 0);
    }

    /// <summary>Whether the frame rate has been measured in a match other than the tutorial.</summary>
    static bool DidRealMatchPerformanceCheck
    {
        get => Settings.Int("DidRealMatchPerformanceCheck") > 0;
        set => Settings.SetInt("DidRealMatchPerformanceCheck", value ? 1 : 0);
    }

    /// <summary>The fraction of all soldiers and effects that is drawn at the current quality.</summary>
    public static float DrawnShare => Instance?.CurrentQuality switch
    {
        Enums.Quality.Medium => 0.5f,
        Enums.Quality.Low => 0.25f,
        _ => 1,
    };

    /// <summary>
    /// Chooses the quality when the game is started for the first time. Later, only the player or the frame rate of a match changes it.
    /// </summary>
    void CheckDevice()
    {
        if (Settings.Has(QualityKey))
            return;
        Log.Debug($"SystemInfo.systemMemorySize = {Machine.MemoryInMegabytes}");
        CurrentQuality = Machine.Cores <= FewCores ? Enums.Quality.Low : Enums.Quality.Medium;
    }

    /// <summary>Called when the player has chosen another quality. If it is higher, the next match measures the frame rate again.</summary>
    public void ReportUserChangedQualitySettings(int oldQualitySettings)
    {
        if ((int)CurrentQuality < oldQualitySettings)
            DidRealMatchPerformanceCheck = false;
    }

    void HandleOnMatchStated()
    {
        if (DidInitialPerformanceCheck && (TutorialController.IsInTutorial || DidRealMatchPerformanceCheck))
            return;
        if (IsSaveEnergyMode)
        {
            Log.Debug("Unable to start Performance Test during SaveEnergyMode!");
            return;
        }
        CurrentQuality = Enums.Quality.Medium;
        IsRunningPerformanceTest = true;
        measuredFps.Clear();
        Log.Debug("Starting Performance test now!");
        Cancel(MeasureFps);
        Every(1, MeasureFps, firstAfter: 1);
    }

    void MeasureFps()
    {
        // Frames that are delayed on purpose say nothing about the machine.
        if (!IsSaveEnergyMode && measuredFps.Count < MostSamples)
            measuredFps.Add(1 / Time.UsualFrame);
    }

    void HandleOnMatchEnded()
    {
        if (!IsRunningPerformanceTest)
            return;
        IsRunningPerformanceTest = false;
        Cancel(MeasureFps);
        if (measuredFps.Count >= LeastSamples)
            Judge(measuredFps.Average());
        else
            Log.Debug("Performance test ended to early. More than 20 Samples are required for a valid test!");
    }

    void Judge(float fps)
    {
        Log.Debug($"Performance-Test result is an average of {fps} FPS calculated out of {measuredFps.Count} samples");
        if (fps < LowFps)
        {
            Log.Debug($"FPS below {LowFps}, lower Quality now!");
            LowerQualitySettings();
        }
        else if (fps >= HighFps)
        {
            Log.Debug($"FPS over {HighFps}, increase Quality now");
            IncreaseQualitySettings();
        }
        else
            Log.Debug($"FPS within optimal area of {LowFps + 1} and {HighFps}, stay at {CurrentQuality} Quality!");

        DidInitialPerformanceCheck = true;
        if (!TutorialController.IsInTutorial)
            DidRealMatchPerformanceCheck = true;
    }

    // The larger the number, the lower the quality.
    public void LowerQualitySettings() => CurrentQuality = (Enums.Quality)Math.Min((int)CurrentQuality + 1, (int)Enums.Quality.Low);

    public void IncreaseQualitySettings() => CurrentQuality = (Enums.Quality)Math.Max((int)CurrentQuality - 1, (int)Enums.Quality.High);
}

namespace Skirmora.UI;

// Loads the remaining scenes at startup.
public sealed partial class LogoAnimationCanvas
{
    const float SecondsBeforeLoad = 3.5f, SecondsAfterLoad = 1.5f, SecondsAfterLoadInTutorial = 5;

    /// <summary>The scenes to load, each with the loading bar's progress after it. Scenes that don't exist are skipped.</summary>
    static readonly (string Name, float Progress)[] MenuScenes =
            [("Additional", 0.4f), ("FeedbackPanels_Scene", 0.8f), ("Dialog_Scene", 1)],
        TutorialScenes = [("Additional", 0.5f), ("FeedbackPanels_Scene", 0.65f), ("Dialog_Scene", 0.8f), ("InGamePools_Scene", 1)];

    /// <summary>Raised a moment after all scenes needed at startup are loaded.</summary>
    public static Signal OnStartScenesLoadCompleted { get; } = new();

    void HandleOnBalancingUpdated() => Run(LoadAdditionalScene());

    IEnumerator<Wait> LoadAdditionalScene()
    {
        yield return Wait.Seconds(SecondsBeforeLoad);
        foreach (var (name, progress) in TutorialController.IsInTutorial ? TutorialScenes : MenuScenes)
        {
            var start = loadingFillBarImage.Fill;
            var load = Scenes.IsKnown(name) ? Scenes.Add(name, inSteps: true) : null;
            while (load is { IsOver: false })
            {
                loadingFillBarImage.Fill = float.Lerp(start, progress, load.Progress);
                yield return Wait.Frame;
            }
            loadingFillBarImage.Fill = progress;
        }
        // Hide the bar at once, because the main screen may already be visible.
        loadingBar.IsActiveSelf = false;
        After(TutorialController.IsInTutorial ? SecondsAfterLoadInTutorial : SecondsAfterLoad, ResetAppLoadingAnimation);
    }

    static void ResetAppLoadingAnimation() => OnStartScenesLoadCompleted.Raise();
}

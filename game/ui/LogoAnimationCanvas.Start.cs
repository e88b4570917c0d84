namespace Skirmora.UI;

// The start of the program: the scenes that come after the first picture.
public sealed partial class LogoAnimationCanvas
{
    const float SecondsBeforeLoad = 3.5f, SecondsAfterLoad = 1.5f, SecondsAfterLoadInTutorial = 5;

    /// <summary>With how far the bar has come when each is there. Those that nobody has built are left out.</summary>
    static readonly (string Name, float Progress)[] MenuScenes = [("Additional", 0.5f), ("FeedbackPanels_Scene", 1)],
        TutorialScenes = [("Additional", 0.5f), ("FeedbackPanels_Scene", 0.65f), ("VazodDialog_Scene", 0.8f), ("InGamePools_Scene", 1)];

    bool isStarting;
    int loadedScenes;
    SceneLoad? async;

    /// <summary>Raised when all scenes of the start are there.</summary>
    public static event Action? OnStartScenesLoadCompleted;

    void HandleOnBalancingUpdated()
    {
        isStarting = true;
        Run(LoadAdditionalScene());
    }

    /// <summary>After a break it goes on where it was.</summary>
    IEnumerator<Wait> LoadAdditionalScene()
    {
        yield return Wait.Seconds(SecondsBeforeLoad);
        var scenes = TutorialController.IsInTutorial ? TutorialScenes : MenuScenes;
        for (; loadedScenes < scenes.Length; loadedScenes++)
            yield return Wait.For(Run(Load(scenes[loadedScenes])));
        isStarting = false;
        After(TutorialController.IsInTutorial ? SecondsAfterLoadInTutorial : SecondsAfterLoad, ResetAppLoadingAnimation);
    }

    IEnumerator<Wait> Load((string Name, float Progress) scene)
    {
        var start = LoadingFillBarImage.Fill;
        if (Scenes.IsKnown(scene.Name))
            async ??= Scenes.Add(scene.Name, inSteps: true);
        while (async is { IsOver: false })
        {
            LoadingFillBarImage.Fill = float.Lerp(start, scene.Progress, async.Progress);
            yield return Wait.Frame;
        }
        async = null;
        LoadingFillBarImage.Fill = scene.Progress;
    }

    void ResetAppLoadingAnimation()
    {
        OnStartScenesLoadCompleted?.Invoke();
        LoadingBar.IsActiveSelf = false;
    }

    protected override void AppPaused() => StopAll();

    protected override void AppResumed()
    {
        if (isStarting)
            Run(LoadAdditionalScene());
    }
}

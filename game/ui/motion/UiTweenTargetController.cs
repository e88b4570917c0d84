namespace Skirmora.UI;

/// <summary>Knows where on the screen flying rewards can land.</summary>
public static class UiTweenTargetController
{
    static UiTweenTargetController() => App.OnRestart(TweenTargets.Clear);

    public static List<UiTweenTarget> TweenTargets { get; } = [];

    /// <summary>The first target of that type; none while none is on the screen.</summary>
    public static UiTweenTarget? Find(TweenTargetType tweenTargetType) =>
        TweenTargets.Find(target => target.CurrentTweenTargetType == tweenTargetType);

    /// <summary>Where it lies on its canvas; the middle while there is none.</summary>
    public static Vector3 GetTweenTargetPosition(TweenTargetType tweenTargetType) => Find(tweenTargetType)?.Object.Position ?? Vector3.Zero;
}

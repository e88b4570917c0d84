namespace Skirmora.UI;

/// <summary>Keeps a list of the places on the screen where flying rewards can land.</summary>
public static class UiTweenTargetController
{
    static UiTweenTargetController() => App.OnRestart(TweenTargets.Clear);

    public static List<UiTweenTarget> TweenTargets { get; } = [];

    /// <summary>The first target of this type; null while there is none on the screen.</summary>
    public static UiTweenTarget? Find(TweenTargetType tweenTargetType) =>
        TweenTargets.Find(target => target.CurrentTweenTargetType == tweenTargetType);

    /// <summary>The target's place on its canvas; the middle if there is none.</summary>
    [Unused] public static Vector3 GetTweenTargetPosition(TweenTargetType tweenTargetType) => Find(tweenTargetType)?.Object.Position ?? Vector3.Zero;
}

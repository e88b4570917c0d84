namespace Skirmora.UI;

/// <summary>Makes rewards of this type fly to its element, for as long as that is on the screen.</summary>
public sealed class UiTweenTarget(TweenTargetType currentTweenTargetType) : Component
{
    public TweenTargetType CurrentTweenTargetType => currentTweenTargetType;

    protected override void Activated() => UiTweenTargetController.TweenTargets.Add(this);
    protected override void Deactivated() => UiTweenTargetController.TweenTargets.Remove(this);
}

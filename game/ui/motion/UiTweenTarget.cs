namespace Skirmora.UI;

/// <summary>Makes its element the target for flying rewards of this type while it is on the screen.</summary>
public sealed class UiTweenTarget(TweenTargetType currentTweenTargetType) : Component
{
    public TweenTargetType CurrentTweenTargetType => currentTweenTargetType;

    protected override void Activated() => UiTweenTargetController.TweenTargets.Add(this);
    protected override void Deactivated() => UiTweenTargetController.TweenTargets.Remove(this);
}

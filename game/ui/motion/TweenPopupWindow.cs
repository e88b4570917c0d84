/*
 * Each activation sets the scale to 0.05 and grows it to 1; both closing methods share the way
 * back, then deactivate or destroy the object.
 */
namespace Skirmora.UI;

/// <summary>Makes its element grow when it is shown, and shrink before it is hidden.</summary>
public sealed class TweenPopupWindow : Component
{
    const float InvisibleScale = 0.05f;

    public float TimeForTweening { get; init; } = 0.4f;

    protected override void Activated()
    {
        Object.LocalScale = new(InvisibleScale);
        Object.ScaleTo(1, TimeForTweening).Eased(Ease.OutBack);
    }

    [Unused] public void ScaleDialogNoInvisibleScale() => Shrink().OnEnd(() => Object.IsActiveSelf = false);

    public void ScaleDialogToInvisibleAndRemove() => Shrink().OnEnd(() => Object.Destroy());

    Tween Shrink()
    {
        // Ends a growth that is still running, which would otherwise work against the shrinking.
        Object.StopTweens();
        return Object.ScaleTo(InvisibleScale, TimeForTweening).Eased(Ease.InBack);
    }
}

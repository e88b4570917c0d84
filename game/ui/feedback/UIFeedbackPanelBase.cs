namespace Skirmora.UI;

/// <summary>A small window above a screen: it pops up when its object is activated.</summary>
public abstract class UIFeedbackPanelBase : Component
{
    public const float DelayOpen = 0.4f;

    /// <summary>What grows.</summary>
    public required SceneObject GoWindow { get; init; }

    protected override void Activated() => StartOpenAnimation();

    protected override void Deactivated()
    {
        GoWindow.StopTweens();
        GoWindow.LocalScale = Vector3.Zero;
    }

    protected virtual void StartOpenAnimation()
    {
        GoWindow.LocalScale = Vector3.Zero;
        GoWindow.ScaleTo(1, DelayOpen).Eased(Ease.OutBack);
    }

    public virtual void ActionClose() => UIFeedbackController.Instance?.CloseFeedbackScreen(Object);
}

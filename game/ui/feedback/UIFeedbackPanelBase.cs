namespace Skirmora.UI;

/// <summary>A small window above a screen, on a veil that keeps presses from what lies below: it pops up when it is shown.</summary>
public abstract class UIFeedbackPanelBase : Widget
{
    public const float DelayOpen = 0.4f;

    /// <summary>The window itself, which grows.</summary>
    public Element GoWindow => field ??= ComposeWindow();

    protected abstract Element ComposeWindow();

    /// <summary>By how much it grows at most where the window is tall.</summary>
    protected virtual float MostGrowth => 1.5f;

    /// <summary>What lies over the screen behind the window.</summary>
    protected virtual Color Veil => Tone.Veil;

    protected sealed override Element Compose() => new Image
    {
        Stretch = Vector2.One,
        Color = Veil,
        TakesPresses = true,
        Children = { new TallStage(MostGrowth) { Stretch = Vector2.One, Children = { GoWindow } } },
    };

    /// <summary>Takes what the window is opened for. False when that isn't what it needs: then it stays closed.</summary>
    public virtual bool InitScreen(object? param, object? param2) => true;

    protected override void Activated()
    {
        // It may have been opened from another window.
        Element.SiblingIndex = int.MaxValue;
        StartOpenAnimation();
    }

    protected override void Deactivated()
    {
        GoWindow.StopTweens();
        GoWindow.LocalScale = Vector3.Zero;
    }

    /// <summary>In a window without any size nobody could be heard who types at once.</summary>
    protected virtual void StartOpenAnimation()
    {
        GoWindow.LocalScale = new(0.01f);
        GoWindow.ScaleTo(1, DelayOpen).Eased(Ease.OutBack);
    }

    /// <summary>Gives way to the window that tells what is missing to buy something here.</summary>
    protected void MakeRoom(FeedbackScreen next)
    {
        if (next == FeedbackScreen.NotEnoughCurrency)
            IsShown = false;
    }

    /// <summary>The back key mostly does what closes the window, too.</summary>
    public virtual void ActionBack() => ActionClose();

    public virtual void ActionClose() => UIFeedbackController.Instance?.CloseFeedbackScreen(this);
}

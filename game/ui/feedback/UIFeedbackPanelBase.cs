namespace Skirmora.UI;

/// <summary>A small window above a screen, on a veil that blocks presses on anything below. It pops up when it is shown.</summary>
public abstract class UIFeedbackPanelBase : Widget
{
    public const float DelayOpen = 0.4f;

    /// <summary>The window itself, which grows.</summary>
    public Element GoWindow => field ??= ComposeWindow();

    protected abstract Element ComposeWindow();

    /// <summary>The largest scale if the game's window is tall.</summary>
    protected virtual float MostGrowth => 1.5f;

    /// <summary>The colour that covers the screen behind the window.</summary>
    protected virtual Color Veil => Tone.Veil;

    protected sealed override Element Compose() => new Image
    {
        Stretch = Vector2.One,
        Color = Veil,
        TakesPresses = true,
        Children = { new TallStage(MostGrowth) { Stretch = Vector2.One, Children = { GoWindow } } },
    };

    /// <summary>Takes the window's parameters. False if they aren't what it needs: then it stays closed.</summary>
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

    /// <summary>The window starts with some size: without any, it couldn't hear a player who types at once.</summary>
    protected virtual void StartOpenAnimation()
    {
        GoWindow.LocalScale = new(0.01f);
        GoWindow.ScaleTo(1, DelayOpen).Eased(Ease.OutBack);
    }

    /// <summary>Closes when a window opens that shows what is missing for a purchase here.</summary>
    protected void MakeRoom(FeedbackScreen next)
    {
        if (next == FeedbackScreen.NotEnoughCurrency)
            IsShown = false;
    }

    /// <summary>The back key usually does the same as closing the window.</summary>
    public virtual void ActionBack() => ActionClose();

    public virtual void ActionClose() => UIFeedbackController.Instance?.CloseFeedbackScreen(this);
}

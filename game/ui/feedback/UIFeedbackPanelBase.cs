namespace Skirmora.UI;

/// <summary>A pop-up window. Behind it, a dark layer covers the screen and blocks presses on anything below.</summary>
public abstract class UIFeedbackPanelBase : Widget
{
    public const float DelayOpen = 0.4f;

    /// <summary>The window itself, without the dark layer.</summary>
    public Element GoWindow => field ??= ComposeWindow();

    protected abstract Element ComposeWindow();

    /// <summary>The part of the window that has to fit on the screen when it is enlarged.</summary>
    protected virtual Element Frame => GoWindow;

    /// <summary>The colour that covers the screen behind the window.</summary>
    protected virtual Color Veil => Tone.Veil;

    protected sealed override Element Compose() => new Image
    {
        Stretch = Vector2.One,
        Color = Veil,
        TakesPresses = true,
        Children = { new TallStage(1.5f, Frame) { Stretch = Vector2.One, Children = { GoWindow } } },
    };

    /// <summary>Takes the parameters. Returns false if they are wrong or missing; the window then stays closed.</summary>
    public virtual bool InitScreen(object? param, object? param2) => true;

    protected override void Activated()
    {
        // Moves it in front of all other windows, because one of them may have opened it.
        Element.SiblingIndex = int.MaxValue;
        StartOpenAnimation();
    }

    protected override void Deactivated()
    {
        GoWindow.StopTweens();
        GoWindow.LocalScale = Vector3.Zero;
    }

    /// <summary>Makes the window grow. It doesn't start at size 0, because then its text field would miss the first key presses.</summary>
    protected virtual void StartOpenAnimation()
    {
        GoWindow.LocalScale = new(0.01f);
        GoWindow.ScaleTo(1, DelayOpen).Eased(Ease.OutBack);
    }

    /// <summary>Closes this window when another one opens to say that the player can't afford something.</summary>
    protected void MakeRoom(FeedbackScreen next)
    {
        if (next == FeedbackScreen.NotEnoughCurrency)
            IsShown = false;
    }

    /// <summary>The back key usually does the same as closing the window.</summary>
    public virtual void ActionBack() => ActionClose();

    public virtual void ActionClose() => UIFeedbackController.Instance?.CloseFeedbackScreen(this);
}

namespace Skirmora.UI.Feedback;

/// <summary>Shows a message that the server's operator has sent to all players.</summary>
public sealed class UIServerMessage : UIFeedbackPanelBase
{
    readonly Question window = new("Panel.Message", new Image("sign/envelope") { Size = new(190, 190) });
    Action? onClosed;

    protected override Element ComposeWindow()
    {
        window.Text.IsPlain = true;
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }

    /// <param name="then">Called when the player closes the message.</param>
    public void Open(string text, Action then)
    {
        (window.Text.Text, onClosed) = (text, then);
        IsShown = true;
    }

    public override void ActionClose()
    {
        base.ActionClose();
        var then = onClosed;
        onClosed = null;
        then?.Invoke();
    }
}

namespace Skirmora.UI;

/// <summary>Shows what the player has just received for watching a video and paying gold.</summary>
public sealed class UIRentalReady : UIFeedbackPanelBase
{
    readonly Image sign = new() { Place = new(0, 4), Size = new(140, 140) };
    Question? window;

    protected override Element ComposeWindow()
    {
        window = new("Panel.ShopBought", new Image("round/blue/normal") { Size = new(220, 220), Children = { sign } });
        window.Offer("green", "Button.Continue", ActionClose);
        return window;
    }

    /// <param name="thing">What the player has received and, if it is only for one battle, that it is.</param>
    public void Open(string thing, Picture? picture)
    {
        sign.Picture = picture;
        IsShown = true;
        window!.Text.Text = $"{thing}\n{Texts.Get("Film.Ready")}";
    }
}

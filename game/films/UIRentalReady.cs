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

    /// <param name="term">A text that says how long it lasts.</param>
    public void Open(string name, string term, Picture? picture)
    {
        sign.Picture = picture;
        IsShown = true;
        window!.Text.Text = $"{name}\n{Texts.Get("Film.Ready", term)}";
    }
}

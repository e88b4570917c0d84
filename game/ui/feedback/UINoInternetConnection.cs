namespace Skirmora.UI.Feedback;

/// <summary>Tells the player that no server can be reached.</summary>
public sealed class UINoInternetConnection : UIFeedbackPanelBase
{
    readonly Question window = new("Panel.NoInternet", "sign/cloud-with-lightning");

    protected override Element ComposeWindow()
    {
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }

    public override bool InitScreen(object? param, object? param2)
    {
        window.Title.Says(param2 as string ?? "Panel.NoInternet");
        window.Text.Says(param as string ?? "Panel.NoInternet.Text");
        return true;
    }
}

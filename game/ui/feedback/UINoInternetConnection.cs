namespace Skirmora.UI.Feedback;

/// <summary>Tells that nothing answers from outside.</summary>
public sealed class UINoInternetConnection : UIFeedbackPanelBase
{
    readonly Question window = new("Panel.NoInternet", "icon/cloud-with-lightning");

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

    /// <summary>It waits for an answer.</summary>
    public override void ActionBack()
    {
    }
}

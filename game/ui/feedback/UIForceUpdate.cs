namespace Skirmora.UI.Feedback;

/// <summary>Locks out players whose version is too old to play with others, and offers the new version.</summary>
public sealed class UIForceUpdate : UIFeedbackPanelBase
{
    Button? buttonUpdate;

    /// <summary>Whether the player's server, which has to be there, demands a newer version. Without a server, any version can fight bots.</summary>
    public static bool IsDue => Balancing.Instance.ForceUpdate && (Multiplayer.Client.Line != Line.Alone || Multiplayer.IsOtherVersion);

    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.ForceUpdate", "portrait/soldier/happy");
        window.Offer("red", "Button.Exit", ExitController.QuitGame);
        buttonUpdate = window.Offer("green", "Button.Update", ActionForceUpdate);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        Servers.NoteDemand();
        Hear(Multiplayer.OnLineChanged, CloseIfOver);
        buttonUpdate!.IsActiveSelf = WebPage.IsPage(Balancing.Instance.UrlNewsPage);
    }

    void CloseIfOver()
    {
        if (!IsDue)
            ActionClose();
    }

    public void ActionForceUpdate()
    {
        if (WebPage.Open(Balancing.Instance.UrlNewsPage))
            ExitController.QuitGame();
    }

    /// <summary>Does nothing: this window needs an answer.</summary>
    public override void ActionBack()
    {
    }
}

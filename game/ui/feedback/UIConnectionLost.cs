namespace Skirmora.UI;

/// <summary>Tells the player during a battle that the connection is lost.</summary>
public sealed class UIConnectionLost : UIFeedbackPanelBase, IFrame
{
    Button? buttonReconnect;

    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.ConnectionLost", "icon/cloud-with-lightning");
        window.Offer("red", "Button.Leave", ActionLeaveBattle);
        buttonReconnect = window.Offer("green", "Button.Reconnect", ActionTryToReconnect);
        return window;
    }

    /// <summary>Reconnecting is possible as soon as a server answers.</summary>
    void IFrame.Frame() => buttonReconnect!.IsUsable = NetworkController.Line == Line.Found;

    public void ActionTryToReconnect()
    {
        ActionClose();
        NetworkController.Instance?.TryToReconnect();
    }

    public void ActionLeaveBattle()
    {
        GameController.Instance?.CancelGame(forceCancel: true, skipWaitingTime: false);
        ActionClose();
    }

    /// <summary>Does nothing: this window needs an answer.</summary>
    public override void ActionBack()
    {
    }
}

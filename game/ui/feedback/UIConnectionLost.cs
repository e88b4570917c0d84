namespace Skirmora.UI;

/// <summary>Tells the player in a battle that the others are out of reach.</summary>
public sealed class UIConnectionLost : UIFeedbackPanelBase, IFrame
{
    public Button? ButtonReconnect { get; set; }

    /// <summary>There is a way back as soon as a server answers.</summary>
    void IFrame.Frame() => ButtonReconnect?.IsUsable = NetworkController.MayPlayOnline;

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
}

namespace Skirmora.UI;

/// <summary>Tells the player in a battle that the others are out of reach.</summary>
public sealed class UIConnectionLost : UIFeedbackPanelBase
{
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

using Skirmora.UI;

namespace Skirmora;

/// <summary>Asks whether to leave the running battle.</summary>
public sealed class UILeaveLiveGame : UIFeedbackPanelBase
{
    /// <summary>Goes on with the battle.</summary>
    public override void ActionClose()
    {
        base.ActionClose();
        GameController.Instance?.GameCanceled = false;
        GUIController.Instance?.ActionContinueGame();
    }

    public void ActionLeaveGame()
    {
        ActionClose();
        GameController.Instance?.CancelGame(forceCancel: true, skipWaitingTime: false);
        MainUIController.Instance?.CheckRepairAtSkillCardMenu = true;
        AnalyticsController.Instance?.LogEvent("LeaveMatchWithButton");
    }
}

namespace Skirmora.UI.Feedback;

/// <summary>Tells that the same player has gone online on another machine, and offers to come back.</summary>
public sealed class UIPlaysElsewhere : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.PlaysElsewhere", "icon/machine");
        window.Offer("blue", "Panel.PlaysElsewhere.Stay", ActionClose);
        window.Offer("green", "Panel.PlaysElsewhere.Back", ActionTakeOver);
        return window;
    }

    void ActionTakeOver()
    {
        ActionClose();
        NetworkController.Instance?.TakeOver();
    }
}

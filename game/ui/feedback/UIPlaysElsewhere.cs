namespace Skirmora.UI.Feedback;

/// <summary>Tells the player that they are now online on another machine, and offers to go back online on this one.</summary>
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

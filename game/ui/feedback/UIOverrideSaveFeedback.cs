namespace Skirmora.UI.Feedback;

/// <summary>Asks which state to go on with when the player has played elsewhere as well.</summary>
public sealed class UIOverrideSaveFeedback : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.OverrideSave", "icon/scroll");
        window.Offer("blue", "Button.KeepThis", ActionCancelOverride);
        window.Offer("green", "Button.TakeOther", ActionOverrideSave);
        return window;
    }

    public void ActionOverrideSave() => Close(doOverride: true);

    public void ActionCancelOverride() => Close(doOverride: false);

    static void Close(bool doOverride)
    {
        SaveController.Instance?.OverrideLocalSaveWithCloud(doOverride);
        UIFeedbackController.Instance?.CloseAllFeedbackScreens();
    }
}

namespace Skirmora.UI;

/// <summary>Asks whether to skip the tutorial. If not, the last dialog is repeated.</summary>
public sealed class UISkipTutorial : UIFeedbackPanelBase
{
    Question? window;

    protected override Element ComposeWindow()
    {
        window = new("Panel.SkipTutorial", "portrait/soldier/worried");
        window.Offer("red", "Button.Tutorial.Skip", ActionSkip);
        window.Offer("green", "Button.PlayOn", ActionClose);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        window!.Text.Says(
            !TutorialController.IsInTutorial ? "Panel.SkipTutorial.Hero"
            : TutorialController.IsAtHome ? "Panel.SkipTutorial.Home"
            : "Panel.SkipTutorial.Text");
    }

    void ActionSkip()
    {
        // Also closes any windows that the tutorial has opened.
        UIFeedbackController.Instance?.CloseAllFeedbackScreens();
        TutorialController.Instance?.SkipTutorial();
    }

    public override void ActionClose()
    {
        base.ActionClose();
        CharacterDialog.Instance?.Repeat();
    }
}

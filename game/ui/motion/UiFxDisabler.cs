namespace Skirmora.UI;

/// <summary>Hides decorations while a dialog or a pop-up window covers them.</summary>
public sealed class UiFxDisabler(params SceneObject[] fxs) : Component, IFrame
{
    void IFrame.Frame()
    {
        var isCovered = CharacterDialog.Instance is { IsDialogOpen: true } || UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: true };
        foreach (var fx in fxs)
            fx.IsActiveSelf = !isCovered;
    }
}

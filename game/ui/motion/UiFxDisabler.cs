namespace Skirmora.UI;

/// <summary>Hides decoration while a dialog or a small window lies over it.</summary>
public sealed class UiFxDisabler(params SceneObject[] fxs) : Component, IFrame
{
    void IFrame.Frame()
    {
        var isCovered = CharacterDialog.Instance is { IsDialogOpen: true } || UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: true };
        foreach (var fx in fxs)
            fx.IsActiveSelf = !isCovered;
    }
}

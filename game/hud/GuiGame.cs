namespace Skirmora.UI;

/// <summary>The buttons of the battle, and what else stands at the edges of the screen.</summary>
public sealed class GuiGame : Component
{
    public static GuiGame? Instance => null;

    public bool InGameButtonsAvailable { get; set; }

    public void InitButtons(bool afterRespawn)
    {
    }

    public void SetButtonActivity(bool afterRespawn)
    {
    }

    public void ShowPlayerFeedbackText(string feedbackText)
    {
    }
}

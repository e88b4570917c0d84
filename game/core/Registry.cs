using Skirmora.UI;

namespace Skirmora;

/// <summary>Names the scenes and templates that the game is made of.</summary>
public static class Registry
{
    public static void Fill()
    {
        Scenes.Register(Opening.Name, Opening.Build);
        Scenes.Register("Empty", Opening.Build);
        Scenes.Register("Upgrade_Scene", MatchResult.BuildScene);
        Scenes.Register("FeedbackPanels_Scene", FeedbackPanels.Build);
        Scenes.Register("GameUI_Scene", MenuScreens.BuildControls);
        Templates.Register("Forge panel", ForgePanel.Build);
        ScreenGallery.Fill();
    }
}

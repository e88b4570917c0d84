namespace Skirmora.UI;

/// <summary>The scenes that hold screens. Menu screens are listed in <see cref="Screens"/>, pop-up windows in <see cref="FeedbackPanels"/>.</summary>
static class UiRegistry
{
    public static void Fill()
    {
        foreach (var (_, scene, tag, make) in Screens.All)
            Scenes.Register(scene, () => ScreenScene.Build(tag, make()));
        Scenes.Register("GameUI_Scene", GuiGame.BuildScene);
    }
}

namespace Skirmora;

/// <summary>Registers the scene behind the menu, and everything that <c>./play --show</c> can show besides the game's own scenes.</summary>
static class GalleryRegistry
{
    public static void Fill()
    {
        Scenes.Register(Opening.Name, Opening.Build);
        Scenes.Register(NetworkController.EmptyScene, Opening.Build);
        Scenes.Register(Skirmish.Name, Skirmish.BuildWithSkills);
        PieceGallery.Fill();
        ScreenGallery.Fill();
        BattleGallery.Fill();
        TutorialGallery.Fill();
        EffectGallery.Fill();
        CrowdGallery.Fill();
    }
}

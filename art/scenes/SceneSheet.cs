namespace Skirmora.Art;

/// <summary>What is seen large before the player: who speaks and stands on the screens, the cutscenes, and a chest that opens.</summary>
static class SceneSheet
{
    public static void Draw(Atlas atlas)
    {
        Cast.Add(atlas);
        BigChest.Gift.Add(atlas, "gift");
        Smithy.Add(atlas);
        Summit.Add(atlas);
    }
}

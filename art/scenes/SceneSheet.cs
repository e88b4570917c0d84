namespace Skirmora.Art;

/// <summary>Everything that the player sees up close: the characters who speak and stand on screens, the cutscenes, and a chest that opens.</summary>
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

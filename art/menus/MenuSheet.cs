namespace Skirmora.Art;

/// <summary>What the menus show beside their controls: signs, badges, the frames of cards, faces.</summary>
static class MenuSheet
{
    public static void Draw(Atlas atlas)
    {
        Signs.Add(atlas);
        Treasure.Add(atlas);
        Ranks.Add(atlas);
        CardFrames.Add(atlas);
        Faces.Add(atlas);
    }
}

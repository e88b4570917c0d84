namespace Skirmora.Art;

/// <summary>What stands and lies on the battlefield besides the armies, 16 pixels a unit.</summary>
static class WorldSheet
{
    public static void Draw(Atlas atlas)
    {
        atlas.Room = 8;
        Trees.Add(atlas);
        Plants.Add(atlas);
        Stones.Add(atlas);
        Camps.Add(atlas);
        Treasures.Add(atlas);
        Longship.Add(atlas);
        Effects.Add(atlas);
        GroundMarks.Add(atlas);
        Waves.Add(atlas);
        Birds.Add(atlas);
        Weather.Add(atlas);
    }

    /// <summary>Adds a thing that stands with its foot at (0, 0).</summary>
    public static void AddStanding(this Atlas atlas, string name, float outline, Action<Brush> draw) =>
        atlas.Add(name, new(-110, -210, 110, 50), outline, draw);

    /// <summary>Adds a small thing with its centre at (0, 0).</summary>
    public static void AddCentred(this Atlas atlas, string name, float outline, Action<Brush> draw) =>
        atlas.Add(name, new(-64, -64, 64, 64), outline, draw);
}

using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The things that give each island its own character. An obstacle's pivot is the middle of the ground that it covers.</summary>
static class IslandThings
{
    static readonly SKRectI Bounds = new(-300, -420, 300, 180);

    public static void Draw(Atlas atlas)
    {
        atlas.Room = 8;
        VolcanicThings.Add(atlas);
        EnchantedThings.Add(atlas);
        StormyThings.Add(atlas);
        TrainingThings.Add(atlas);
    }

    public static void AddLandmark(this Atlas atlas, string name, float outline, Action<Brush> draw) =>
        atlas.Add(name, Bounds, outline, draw);

    /// <summary>A pool with a rim of stones, as the camera sees it.</summary>
    /// <param name="radius">The radius of the ground that it covers, in pixels.</param>
    public static void DrawPool(Brush brush, float radius, SKColor stone, SKColor liquid, Action<Brush> surface)
    {
        const float rise = .72f;
        var random = new Random((int)radius);
        var count = (int)(radius / 5.2f);
        var stones = Enumerable.Range(0, count).Select(i =>
        {
            var at = Shapes.Polar(i * 360f / count - 90, radius - 11);
            return (X: at.X, Y: at.Y * rise, Size: 12 + 5 * random.NextSingle());
        }).OrderBy(at => at.Y).ToArray();
        brush.Shadow(new(4, 6), radius * 1.06f, radius * rise * 1.06f);
        foreach (var (x, y, size) in stones.Where(at => at.Y < 0))
            DrawStone(brush, x, y, size, stone);
        using (var pool = Shapes.Oval(0, 2, radius - 11, (radius - 11) * rise))
        {
            brush.Shape(pool, liquid, 0);
            brush.Inside(pool, () => surface(brush));
        }
        foreach (var (x, y, size) in stones.Where(at => at.Y >= 0))
            DrawStone(brush, x, y, size, stone);
    }

    static void DrawStone(Brush brush, float x, float y, float size, SKColor colour)
    {
        brush.Shape($"""
            M{x - size},{y + 3} Q{x - size},{y - size * .8f} {x - size * .2f},{y - size * .9f}
            Q{x + size},{y - size * .8f} {x + size},{y + 3} Q{x},{y + size * .7f} {x - size},{y + 3} Z
            """, colour, 4);
        brush.Oval(new(x - size * .3f, y - size * .45f), size * .32f, size * .2f, colour.Mixed(SKColors.White, .25f));
    }
}
